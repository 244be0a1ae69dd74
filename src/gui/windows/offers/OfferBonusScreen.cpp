/*
 * Lays out and reveals a screen that sells one pack with its old price beside it. onMade fills the
 * parts and makes them transparent, onStageResize places them around the middle clip, and
 * showParts starts the reveal. A subclass brings in the middle clip in showCentre and has to call
 * showPrice itself, or the button, amount and old price don't come. The gems variant does so with
 * an animated heap and a short delay.
 */
#include "gui/windows/offers/OfferBonusScreen.h"

#include "customDisplayObjects/ClipAnim.h"
#include "gui/windows/offers/PackView.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/base/Numbers.h"
#include "platform/tween/DelayedCalls.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOffer.h"

#include <algorithm>

namespace quenbrook {

OfferBonusScreen::OfferBonusScreen(UserOffer& offer, const DiscountedPack& sold, const Look& look,
                                   OfferBuy buy)
    : OfferPackScreen(look.symbol, offer, *sold.get(), look.ribbon, std::move(buy)), look(look), sold(sold)
{
    // Symbols differ in what they call the middle clip and the amount. Both are used later without
    // a check, so a symbol needs one name of each pair.
    for (const char* name : {"bag", "anim"})
        if (auto* found = getContent().find<Clip>(name))
            centre = Ref(found);
    for (const char* name : {"diamonds_count", "bf_count"})
        if (auto* found = getContent().find<Clip>(name))
            amount = Ref(found);
}

OfferBonusScreen::~OfferBonusScreen() = default;

void OfferBonusScreen::onMade()
{
    OfferPackScreen::onMade();
    drawCharacter(look.character);
    drawBuyButton(2);
    drawAmount();
    drawTag();
    oldPrice->setScale(1.5);
    PackView::showPrice(oldPrice->need<ClipText>("txt_old_price"), oldPrice->need<Clip>("old_price_icon"),
                        sold.getWasLabel(), 1.5);
    // showPrice brings back all of these but centre, which is left to showCentre.
    for (const Ref<Clip>& later : {centre, amount, tag, oldPrice})
        later->setAlpha(0);
    const bool isOff = sold.getPercentText() > 0;
    tag->setVisible(isOff);
    oldPrice->setVisible(isOff);
}

void OfferBonusScreen::drawAmount()
{
    ClipText& count = amount->need<ClipText>("txt.count");
    count.setShrinkingText(std::to_string(pack->getFullMoney()));
    auto& icon = amount->need("money_icon");
    // The icon's left edge meets the end of the text if its origin is in its middle: text at 10,
    // 120 wide, with an icon of 40 gives 10 + 120 + 20 = 150.
    icon.setX(count.x() + count.textBounds().width + icon.width() / 2);
}

void OfferBonusScreen::drawTag()
{
    Ref<Clip> seal = tag->addChild($clip("offer_tag_normal"));
    seal->setScale(look.tagScale);
    seal->need<ClipText>("txt").setShrinkingText($("sale_off", sold.getPercentText()));
}

void OfferBonusScreen::onStageResize()
{
    OfferPackScreen::onStageResize();
    const Point area = contentArea();
    const int middleX = cut(area.x / 2), middleY = cut(area.y / 2);
    pers->moveTo(
        {std::clamp(middleX / 2 + look.persShift, look.persLeast, look.persMost), area.y + persLowered()});
    // The amount, button and tag are offset from centre, so it has to be moved first.
    centre->moveTo({middleX + look.centre.x, middleY + look.centre.y});
    const Point from{centre->x(), centre->y()};
    amount->moveTo(from + look.amount);
    buyHolder->moveTo(from + look.button);
    tag->moveTo(from + look.tag);
    // Needs the button's new place. A button at 800 that is 200 wide and an old price of 150 give
    // 800 - 100 - 150 - 10 = 540.
    oldPrice->moveTo({buyHolder->x() - buyHolder->width() / 2 - oldPrice->width() - 10,
                      buyHolder->y() - oldPrice->height() / 2});
}

void OfferBonusScreen::showParts()
{
    OfferPackScreen::showParts();
    showCentre();
}

void OfferBonusScreen::showPrice()
{
    showBuyButton();
    showClip(*amount);
    showClip(*tag);
    after(0.3, Callback(this, [this] { showAlpha(oldPrice.get()); }));
}

// With gems

OfferGemsScreen::OfferGemsScreen(UserOffer& offer, const DiscountedPack& sold, const Look& look,
                                 double heapScale, OfferBuy buy)
    : OfferBonusScreen(offer, sold, look, std::move(buy)), heapScale(heapScale)
{
}

OfferGemsScreen::~OfferGemsScreen() = default;

void OfferGemsScreen::onMade()
{
    OfferBonusScreen::onMade();
    // The heap is a child of centre, so it moves and fades with it.
    heap = centre->addChild(AnimHelper::waitingAnim("black_friday_diamond", {"open", "idle"}, heapScale));
}

void OfferGemsScreen::showCentre()
{
    centre->setAlpha(1);
    heap->play();
    // The price follows half a second after the heap starts, without waiting for its animation to
    // end.
    after(0.5, Callback(this, [this] { showPrice(); }));
}

}
