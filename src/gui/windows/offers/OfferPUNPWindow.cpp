/*
 * Sells one pack in a frame decorated with a map, a knight and a portal. `onMade` puts the
 * pictures in first, then the amount, both prices, the discount tag and the button, all from the
 * same pack. The animation on top is made there too, but it is kept in `top` and waits until
 * `onShow` plays it.
 */
#include "gui/windows/offers/OfferPUNPWindow.h"

#include "customDisplayObjects/ClipAnim.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/offers/PackView.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/SpriteUtils.h"
#include "swfParser/Builders.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferSales.h"

namespace quenbrook {

namespace {

// Of the picture's own pixels, beyond the frame.
constexpr double CUT_OFF = 75;

// Runs when the background has loaded and cuts a strip off its picture. The content can be without
// a child, and then nothing is cut.
void crop(ClipLoader& loaded)
{
    if (loaded.getContent()->numChildren() > 0)
        SpriteUtils::cropImage(dynamic_cast<Image*>(loaded.getContent()->getChildAt(0)), 0, CUT_OFF, 0, 0);
}

}

void OfferPUNPWindow::of(UserOfferPUNP& offer, OfferBuy buy)
{
    make<OfferPUNPWindow>(offer, buy)->show(buy.inQueue);
}

OfferPUNPWindow::OfferPUNPWindow(UserOfferPUNP& offer, OfferBuy buy)
    : OfferSaleWindow($clip("offer_np_content"), offer, 0.45, std::move(buy)), pack(offer.getBankItem())
{
}

OfferPUNPWindow::~OfferPUNPWindow() = default;

void OfferPUNPWindow::onMade()
{
    OfferSaleWindow::onMade();
    // The picture arrives later than the rest of `onMade`, so the cropping has to hang on its
    // loading.
    part<Clip>("back_img")->addChild(ClipLoader::of("img/maps/map_21.png", 2.35, {.onLoad = Callback(crop)}));
    addPicture("man", "img/offers/np/special_knight.png", 1.25);
    addPicture("portal", "img/offers/np/special_portal.png", 4);

    part<ClipText>("txt_count")->setShrinkingText(std::to_string(pack->getFullMoney()));
    part<Clip>("icon")->addChild(pack->getIcon(1.8));
    drawPrices();
    Ref<Clip> tag = part<Clip>("tag")->addChild($clip("offer_tag"));
    // The minus sign is added here: a sale of 30 reads "-30%".
    tag->need<ClipText>("txt_clip.txt").setShrinkingText("-" + std::to_string(pack->getSalePrc()) + "%");

    top = part<Clip>("top_anim")
              ->addChild(AnimHelper::waitingAnim("special_offer_up", {"idle", "idle_stop"}, 1.4));
    // The click hands the window and the pack to `buy.onBuy`; nothing here closes the window, so
    // that is left to the callback.
    Ref<CommonButton> button = CommonButton::text($("buy"), CommonButtonType::GREEN,
                                                  Callback(this, [this] { buy.onBuy(*this, *pack); }));
    button->replaceClip(getContent(), "btn");
    button->setScale(1.28);
}

void OfferPUNPWindow::drawPrices()
{
    PackView::showPrice(*part<ClipText>("txt_price"), *part<Clip>("price_icon"), pack->getLabel(), 2);
    // The old price takes its icon at 1.8 instead of 2, a little smaller than the price that
    // counts.
    PackView::showPrice(*part<ClipText>("txt_old_price"), *part<Clip>("old_price_icon"), pack->getWasLabel(),
                        1.8);
}

void OfferPUNPWindow::onShow()
{
    // `top` is set in `onMade`, which therefore has to run before this.
    top->play();
}

}
