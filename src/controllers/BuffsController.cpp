/*
 * Looks up running charms, uses or buys further ones, and shows an item flying to its place on the
 * screen. onBuffBuy asks first when a charm of the same type is running. animate works out both
 * ends of the flight and, for energy, lets flash follow once the flight's promise is fulfilled. No
 * state is kept between calls, so what is running is read afresh from the user's data.
 */
#include "controllers/BuffsController.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/ItemFlight.h"
#include "gui/containers/DropContainer.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/buffs/BuffsWindow.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Stage.h"
#include "platform/tween/Tween.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/buffs/UserBuffs.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Serves both as the distance of the rise and as the room kept above it. A label 40 high at y 30
// starts at max(30, 50 + 20) = 70 and ends at 20, half its height below the top.
constexpr double RISE = 50;

void flash(const Item& item, Point place)
{
    Stage& stage = *Game::getStage();
    if (Ref<ClipAnim> lightning = $anim("ligthning", {}, "expl")) {
        lightning->setScale(2);
        lightning->setWidth(370);
        lightning->setTouchable(false);
        SpriteUtils::playAndRemove(lightning.get(), &stage, place);
    }
    Ref<Clip> gain = stage.addChild($clip("second_tap_to_continue"));
    gain->setTouchable(false);
    // It rises, but not out of sight.
    gain->moveTo({place.x + 100, std::max(place.y, RISE + gain->height() / 2)});
    const std::string unit = item.getIsRelativeValue() ? "%" : "";
    gain->need<ClipText>("text").setShrinkingText("+" + std::to_string(item.getValue()) + unit);
    tween(gain, 1)
        .y(gain->y() - RISE)
        .alpha(0.3)
        .onComplete(Callback(gain.get(), [gain = gain.get()] { gain->removeFromParent(true); }))
        .start();
    Game::getSoundController()->playSound("boost_kub_molnii_vybor");
    Game::getSoundController()->playPvpGoodMove();
}

}

std::vector<UserBuff*> BuffsController::getActiveBuffs()
{
    // The list of kinds fixes the order of the result; a kind that isn't running leaves no gap.
    std::vector<UserBuff*> active;
    for (const char* kind : {"money2_bonus", "level_start_boost", "item_talisman_turns"})
        if (UserBuff* buff = Game::getUser()->getBuffs()->getBuffByType(kind))
            active.push_back(buff);
    return active;
}

void BuffsController::showWindow(const std::string& type)
{
    BuffsWindow::of(type);
}

void BuffsController::onBuffBuy(Item& item, Callback<> callback)
{
    // The item is held by Ref because the player may answer the question after this call has
    // returned.
    auto use = [item = Ref(&item), callback] { Game::getUser()->getItems()->useOrBuy(*item, callback); };
    if (Game::getUser()->getBuffs()->getBuffByType(item.getType()))
        InfoWindow::ask($("attention"), $("buffText"), Callback(use));
    else
        use();
}

void BuffsController::animate(Item& item, const Clip* card, bool isEnergy, std::optional<Point> target)
{
    const Stage& stage = *Game::getStage();
    // The card may be gone by now.
    const DisplayObject* start = card ? card->find("icon") : nullptr;
    // On a stage of 800 by 600 without a card the flight starts at (400, 300).
    const Point from =
        start ? start->localToGlobal({}) : Point{stage.stageWidth() / 2.0, stage.stageHeight() / 2.0};
    Item& energy = *Game::getStaticData()->getItems()->getEnergyItem();
    const Point to = target ? *target : DropContainer::getTargetPointToDropOut(energy);
    Promise<> landed = flyItem(item, from, to + Point{100, 0}, to);
    if (isEnergy)
        landed.then(Callback(Game::getStage(), [item = Ref(&item), to] { flash(*item, to); }));
}

}
