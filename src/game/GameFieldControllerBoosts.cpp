#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "game/BoostTarget.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/CellMouseController.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/gameObjects/GameColorObject.h"
#include "global/gameEvents/GameEventController.h"
#include "gui/hud/boostsPanel/BoostsPanel.h"
#include "gui/windows/BoostAddWindowOffer2.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

// Boosts that are used while a level is played.

namespace quenbrook {

void GameFieldController::onBoostStartUse(Item& item, Callback<> onUsed)
{
    if (!isMoveAwaited())
        return;
    pass(LevelPhase::AIMING);
    onBoostUseCallback = std::move(onUsed);
    canvas->getMouseController().onBoostStartUse(item);
    if (BoostsPanel* panel = boostsPanel(); panel && getCurrentBoost() == &item)
        panel->showBoostUse(item);
}

void GameFieldController::onBoostBuy(Item& item, Callback<> onBought)
{
    if (isMoveAwaited() && !exitWindow.alive())
        boostShop = BoostAddWindowOffer2::of(item, std::move(onBought));
}

void GameFieldController::onBoostApplyUse()
{
    canvas->getMouseController().onBoostApplyUse();
}

void GameFieldController::onBoostCancelUse()
{
    putBoostBack();
    if (state.is(LevelPhase::AIMING))
        pass(LevelPhase::IDLE);
}

void GameFieldController::putBoostBack()
{
    SoundController* sounds = Game::getSoundController();
    if (Item* boost = getCurrentBoost(); boost && sounds)
        sounds->boostCancelUse(*boost);
    canvas->getMouseController().onBoostCancelUse();
    if (BoostsPanel* panel = boostsPanel())
        panel->hideBoostUse();
}

Item* GameFieldController::getCurrentBoost() const
{
    return canvas->getMouseController().getCurrentBoost();
}

void GameFieldController::onBoostUsed(Item& item, const BoostTarget& target)
{
    const bool isApplied = applyBoost(item, target);
    Game::getSoundController()->boostApply(item);
    if (BoostsPanel* panel = boostsPanel())
        panel->hideBoostUse();
    if (!isApplied)
        return;
    // At once: the level may be reported before the server has answered.
    stats->onBoostUse(item);
    Queries::itemUse(item, 1, Callback(this, [this, item = Ref(&item)](const Value&) { onItemUsed(*item); }));
}

bool GameFieldController::applyBoost(Item& item, const BoostTarget& target)
{
    if (!pass(LevelPhase::MOVING))
        return false;
    if (useOnBoard(item, target))
        return true;
    pass(LevelPhase::IDLE);
    return false;
}

bool GameFieldController::useOnBoard(Item& item, const BoostTarget& target)
{
    const Items& items = *Game::getStaticData()->getItems();
    const bool isForWholeBoard = &item == items.getBoostShuffle() ||
                                 &item == items.getBoostDestroyAllBombs() ||
                                 &item == items.getBoostExtraBombMoves();
    if (isForWholeBoard || &item == items.getBoostSwapper())
        return canvas->boostUse(item, target.objects, {});
    const Combinations combinations = getBoostCombinations(item, target);
    return !combinations.empty() && canvas->boostUse(item, target.objects, combinations);
}

Combinations GameFieldController::getBoostCombinations(const Item& item, const BoostTarget& target) const
{
    const Items& items = *Game::getStaticData()->getItems();
    const GameFieldMatrix& matrix = *canvas->getMatrix();
    Random::Use use(canvas->getRandom());
    if (&item == items.getBoostFiveObjectsRemove())
        return CombinationBuilder::getBoostFiveObjectsRemove(matrix, target.objects);
    if (!target.cell)
        return {};
    const Position& position = target.cell->getPosition();
    if (&item == items.getBoostColumn())
        return CombinationBuilder::getBoostColumn(matrix, position);
    if (&item == items.getBoostRow())
        return CombinationBuilder::getBoostRow(matrix, position);
    if (&item == items.getBoostOneObjectRemove())
        return CombinationBuilder::getBoostOneObjectRemove(matrix, position);
    auto* colored = dynamic_cast<GameColorObject*>(target.cell->getObject());
    if (&item == items.getBoostColorRemove() && colored)
        return CombinationBuilder::getBoostRemoveByColor(matrix, colored->getColor());
    return {};
}

void GameFieldController::onItemUsed(Item& item)
{
    Game::getGameEventController()->onBoostUsed(&item, level.get());
    fireOnce(onBoostUseCallback);
}

void GameFieldController::updateBoostsPanel()
{
    if (BoostsPanel* panel = boostsPanel())
        panel->update();
}

}
