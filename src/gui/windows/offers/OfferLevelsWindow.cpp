/*
 * Shows a strip of numbered levels with a button that leads to the map, and a percentage of the
 * series done. If the player has moved on since the last showing, onMade lays the former strip
 * over the current one, and onShow fades it out to reveal the progress. The former level is then
 * reset in the offer.
 */
#include "gui/windows/offers/OfferLevelsWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/CommonButton.h"
#include "localization/Localization.h"
#include "platform/tween/Tween.h"
#include "staticData/gameOffers/OfferLevels.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"
#include "userData/maps/UserMap.h"
#include "userData/offers/UserOfferLevels.h"

namespace quenbrook {

void OfferLevelsWindow::of(UserOfferLevels& offer, bool inQueue)
{
    make<OfferLevelsWindow>(offer)->show(inQueue, 0.7);
}

OfferLevelsWindow::OfferLevelsWindow(UserOfferLevels& offer)
    : OfferWindow("offer_levels_content", offer, 0.55), series(&offer)
{
}

OfferLevelsWindow::~OfferLevelsWindow() = default;

void OfferLevelsWindow::onMade()
{
    OfferWindow::onMade();
    part("frame")->setTouchable(false);
    drawPictures();

    const int current = series->getCurrentLevel(), former = series->getWasLevel();
    Ref<Clip> strip = addStrip(current);
    // The window stays up until the map starts to show, and only then hides.
    auto play = [this] {
        Game::getMainController()->toMap(*series->getUserMap(), nullptr, nullptr,
                                         {.onStartShow = Callback(this, [this] { hide(); })});
    };
    CommonButton::text($("play"), "btn_green", Callback(this, play))->replaceClip(*strip, "btn_play");
    // A former level of 0 means there is nothing to compare with. The former strip is added last
    // and so covers the current one; without its button and touches, it leaves the button below
    // within reach.
    if (former > 0 && former != current) {
        formerStrip = addStrip(former);
        formerStrip->need("btn_play").setVisible(false);
        formerStrip->setTouchable(false);
    }
    // The current level is still to be played, so only those before it count: at level 3 of 5 this
    // gives 2 * 100 / 5 = 40. Fractions are dropped, and an empty series gives 0.
    drawPercent(series->getLevelsCount() > 0 ? (current - 1) * 100 / series->getLevelsCount() : 0);
}

void OfferLevelsWindow::drawPictures()
{
    const OfferLevels& pictures = series->getOfferLevels();
    part<Clip>("map_img")->addChild(series->getUserMap()->getMap()->getMapMovie(1.216));
    part<Clip>("mnstr_1")->addChild(pictures.getImg1(2));
    Ref<Clip> second = part<Clip>("mnstr_2");
    second->addChild(pictures.getImg2(2));
    // Mirrors the second monster and keeps its size.
    second->setScaleX(-second->scaleX());
    Ref<Clip> chest = part<Clip>("chest");
    chest->addChild($anim("chest_3_1", {}, "idle"));
    chest->setScale(1.9);
}

Ref<Clip> OfferLevelsWindow::addStrip(int current)
{
    // Each position in the series has a clip of its own, such as offer_levels_3.
    Ref<Clip> strip = part<Clip>("levels")->addChild($clip("offer_levels_" + std::to_string(current)));
    strip->need<ClipText>("text").setShrinkingText($("level_offer_desc1"));
    for (int level = 1; level <= series->getLevelsCount(); ++level)
        strip->need<ClipText>("level_" + std::to_string(level)).setText(std::to_string(level));
    return strip;
}

void OfferLevelsWindow::onShow()
{
    // The exchange empties the field, so a repeated onShow finds nothing to fade. The strip is
    // removed when its fade ends.
    if (Ref<Clip> former = std::exchange(formerStrip, nullptr))
        tween(former, 0.5)
            .alpha(0)
            .onComplete(Callback(former.get(), [former = former.get()] { former->removeFromParent(true); }))
            .start();
    series->resetWasLevel();
}

}
