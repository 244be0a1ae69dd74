/*
 * Shows a multiplier of 2 or 3 with its icon and picture, and a button that runs the callback
 * given by the caller. The multiplier is read from the offer once, in the constructor, and onMade
 * picks the artwork by it. The button's callback does not hide this window.
 */
#include "gui/windows/offers/OfferXNWindow.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOfferSales.h"

namespace quenbrook {

void OfferXNWindow::of(UserOfferXN& offer, Callback<> toBank, bool inQueue)
{
    make<OfferXNWindow>($clip("offer_xn_content"), offer, std::move(toBank))->show(inQueue);
}

// content is copied into the base, not moved, because scaleToFit reads it in the same argument
// list and the order of evaluation there is not fixed.
OfferXNWindow::OfferXNWindow(Ref<Clip> content, UserOfferXN& offer, Callback<> toBank)
    : OfferWindow(content, offer, BUILD_PHONE ? scaleToFit(*content, 50) : 0.5),
      mult(offer.getMult()),
      toBank(std::move(toBank))
{
}

void OfferXNWindow::onMade()
{
    OfferWindow::onMade();
    // For a multiplier of 3, "icon_x3" is shown and "icon_x2" hidden; any other value than these
    // two hides both.
    for (int shown : {2, 3})
        part("icon_x" + std::to_string(shown))->setVisible(shown == mult);
    addPicture("back_img", "img/offers/st/bg.png", 3.73);
    addPicture("img", "img/offers/x2/x" + std::to_string(mult) + ".png", 2);
    Ref<ClipAnim> chest = part<Clip>("chest")->addChild($anim("Sale_crystal", {}, "idle", false));
    chest->setScale(2.5);

    // The bank opens above.
    Ref<CommonButton> button =
        CommonButton::text($("to_bank"), CommonButtonType::GREEN, Callback([toBank = toBank] { toBank(); }));
    button->replaceClip(getContent(), "btn");
    button->setScale(1.28);
}

}
