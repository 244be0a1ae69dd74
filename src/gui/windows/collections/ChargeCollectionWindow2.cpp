/*
 * Presents the item won by completing a collection, as a timed sequence, and may share the event
 * when the window closes. onMade builds the parts transparent and the animations waiting,
 * onStageResize places them, and onShow starts showParts once the shades are there. Closing passes
 * through realHide, which shares first if the player left the mark on, then informs the offers and
 * lets the base class finish.
 */
#include "gui/windows/collections/ChargeCollectionWindow2.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/Settings.h"
#include "global/viral/Viral.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/Upright.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/base/Numbers.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/offers/UserOffers.h"

#include <algorithm>

namespace quenbrook {

namespace {

// In the content's units.
constexpr double CIRCLE_Y = 710;
constexpr double RIBBON_Y = 300;
constexpr double TEXT_BELOW_CIRCLE = 300;
constexpr double SHARE_TO_BOTTOM = 100;

}

Ref<ChargeCollectionWindow2> ChargeCollectionWindow2::of(const Collection& collection, Callback<> callback)
{
    auto window = make<ChargeCollectionWindow2>(collection);
    window->setOnCloseCallback(std::move(callback));
    window->show(true, 0);
    return window;
}

ChargeCollectionWindow2::ChargeCollectionWindow2(const Collection& collection)
    : ShadeWindow($clip("collection_complete_content_new")), collection(&collection)
{
}

ChargeCollectionWindow2::~ChargeCollectionWindow2() = default;

void ChargeCollectionWindow2::onMade()
{
    ShadeWindow::onMade();
    item->addChild(collection->getResultItem()->getIcon(3));
    description->setShrinkingText($("on_new_collection"));
    drawRibbon();
    sparks = sparksHolder->addChild(AnimHelper::waitingAnim("lvl_up", {"open", "idle"}, 1));
    // The sparks are scaled to the whole area and would otherwise catch touches meant for the
    // controls.
    sparksHolder->setTouchable(false);
    circle = circleHolder->addChild(AnimHelper::waitingAnim("un_circle_anim", {"in", "idle"}, 2.7));
    drawShare();
    // These parts start transparent so that showParts can bring them in one after another.
    for (const Ref<DisplayObject>& later : Objects{ribbonHolder, description, okButton, item, share})
        later->setAlpha(0);
    okButton->setOnClickCallback(Callback(this, [this] { hide(); }));
}

void ChargeCollectionWindow2::drawRibbon()
{
    title->setShrinkingText(collection->getName());
    ribbon = ribbonHolder->addChild(AnimHelper::waitingRibbon("universal_offer_up", "text-offer", *title, 2));
}

void ChargeCollectionWindow2::drawShare()
{
    part<ClipText>("share_container.share_text")->setShrinkingText($("share"));
    share->setVisible(Game::getUser()->isViralAvailable());
    // The mark starts set below the threshold level and unset from that level on.
    shareMark->setVisible(Game::getUser()->getLevel() < Settings::firstViralLevels);
    part<Clip>("share_container.checker")->setOnClickCallback(Callback(this, [this] {
        // The mark's visibility is itself the stored choice; realHide reads it.
        shareMark->setVisible(!shareMark->visible());
    }));
}

void ChargeCollectionWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    const double middle = cut(area.x / 2);
    sparksHolder->moveTo({middle, double(cut(area.y / 2))});
    // The larger ratio makes the sparks cover both directions: an area of 1800 by 650 gives 2 and
    // 1, so the scale is 2.
    sparks->setScale(std::max(area.x / 900, area.y / 650));
    // One offset goes to circle, item, text and ribbon, which keeps their spacing. The share row
    // is instead measured from the lower edge.
    const double lower = loweredMiddle(area);
    circleHolder->moveTo({middle, CIRCLE_Y + lower});
    item->moveTo({middle, CIRCLE_Y + lower});
    description->setY(CIRCLE_Y + TEXT_BELOW_CIRCLE + lower);
    ribbonHolder->moveTo({middle, RIBBON_Y + lower});
    share->moveTo({middle, area.y - share->height() / 2 - SHARE_TO_BOTTOM});
    arrangeOkBtn(*okButton);
}

void ChargeCollectionWindow2::onShow()
{
    showShades().then(Callback(this, &ChargeCollectionWindow2::showParts));
}

// Ribbon and button come at once, circle, sound and item after 0.2, the sparks after 0.3 and the
// share row after 0.5.
void ChargeCollectionWindow2::showParts()
{
    ribbonHolder->setAlpha(1);
    ribbon->play();
    showClip(*okButton);
    after(0.2, Callback(this, [this] {
              Game::getSoundController()->playCollectionRewardWindow();
              circle->play();
              bumpItems({item});
          }));
    after(0.3, Callback(this, [this] {
              showAlpha();
              sparks->play();
          }));
    // Only the alpha changes here, so a share row that drawShare made invisible stays hidden.
    after(0.5, Callback(this, [this] { showAlpha(share.get()); }));
}

void ChargeCollectionWindow2::realHide(bool sound)
{
    if (Game::getMainContainer()->getWindowContainer()->isClosingAll()) {
        // Prizes that come now would not be seen.
        setOnCloseCallback({});
        return ShadeWindow::realHide(sound);
    }
    // Sharing may take a while, and a second click during it would start the closing again.
    setTouchable(false);
    // It has to go, whoever holds it meanwhile.
    Callback<> goOn = Callback([self = Ref(this), sound] {
        Game::getUser()->getOffers()->onCollectionCharge();
        // The base version is named explicitly, because a plain call would enter this override
        // again and repeat the sharing step.
        self->ShadeWindow::realHide(sound);
    });
    // Both have to be visible: the mark can be set for a low level while the whole row is hidden.
    // When sharing, the window stays until goOn is called.
    if (share->visible() && shareMark->visible())
        Viral::collection(*collection, goOn);
    else
        goOn();
}

}
