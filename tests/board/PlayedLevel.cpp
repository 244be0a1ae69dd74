#include "tests/board/PlayedLevel.h"

#include "core/Game.h"
#include "game/BoostTarget.h"
#include "game/FieldChange.h"
#include "game/canvas/CellMouseController.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/gameObjects/GameColorObject.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

namespace quenbrook {

PlayedLevel::PlayedLevel(Ref<Level> level, DisplayObjectContainer& parent)
    : level(std::move(level)), parent(parent), stats(make<GameStats>(*this->level))
{
}

PlayedLevel::~PlayedLevel() = default;

void PlayedLevel::onMade()
{
    GameFieldController::onMade();
    canvas = make<GameFieldCanvas>(*this);
    parent.addChild(canvas);
    canvas->lock();
}

void PlayedLevel::dispose()
{
    GameFieldController::dispose();
    canvas->free();
}

void PlayedLevel::start()
{
    canvas->start();
}

bool PlayedLevel::isAllTargetsCompleted() const
{
    return stats->isTargetsCompleteWithCollecting(canvas->getCollectingCount());
}

void PlayedLevel::onUserMove(const FieldChange& change)
{
    canvas->lock();
    canvas->userMove(change.getSwaped());
}

void PlayedLevel::onTurnStart()
{
    moving = true;
    stats->onMoveStart();
}

void PlayedLevel::onTurnFinish()
{
    canvas->setDestroyedComboCount(0);
    if (isMegaBoomAnimation || finished)
        return;
    moving = false;
    if (!isAllTargetsCompleted() && stats->getMovesLeft() > 0)
        canvas->unlock();
    else if (canvas->getCollectingCount().empty())
        checkFinish();
    else
        delayFinish(false);
}

void PlayedLevel::checkFinish()
{
    if (moving || finished)
        return;
    if (stats->isTargetsComplete()) {
        finished = true;
        if (stats->getMovesLeft() == 0)
            return end(GameStats::RESULT_WIN);
        canvas->megaBoomInit(Callback(this, &PlayedLevel::onWinCollectComplete));
    } else if (stats->getMovesLeft() == 0)
        end(GameStats::RESULT_LOSE_MOVES);
}

void PlayedLevel::delayFinish(bool isMegaBoom)
{
    canvas->lock();
    after(0.4, Callback(this, [=, this] {
              if (!canvas->getCollectingCount().empty())
                  return delayFinish(isMegaBoom);
              isMegaBoom ? onWinCollectComplete() : checkFinish();
          }));
}

void PlayedLevel::onBombBoom()
{
    end(GameStats::RESULT_LOSE_BOMBS);
}

void PlayedLevel::onLose(bool, bool)
{
    end(stats->getResult());
}

void PlayedLevel::end(int result)
{
    stats->setResult(result);
    finished = true;
    ended = true;
    canvas->lock();
}

void PlayedLevel::onCollect(GameObject& object)
{
    stats->onCollect(object);
}

void PlayedLevel::onBoostCancelUse()
{
    canvas->getMouseController().onBoostCancelUse();
}

Item* PlayedLevel::getCurrentBoost() const
{
    return canvas->getMouseController().getCurrentBoost();
}

void PlayedLevel::onBoostUsed(Item& item, const BoostTarget& target)
{
    const Items& items = *Game::getStaticData()->getItems();
    GameFieldMatrix& matrix = *canvas->getMatrix();
    Combinations combinations;
    if (target.cell) {
        const Position& position = target.cell->getPosition();
        auto* colored = dynamic_cast<GameColorObject*>(target.cell->getObject());
        Random::Use use(canvas->getRandom());
        if (&item == items.getBoostColorRemove() && colored)
            combinations = CombinationBuilder::getBoostRemoveByColor(matrix, colored->getColor());
        else if (&item == items.getBoostColumn())
            combinations = CombinationBuilder::getBoostColumn(matrix, position);
        else if (&item == items.getBoostRow())
            combinations = CombinationBuilder::getBoostRow(matrix, position);
        else if (&item == items.getBoostOneObjectRemove())
            combinations = CombinationBuilder::getBoostOneObjectRemove(matrix, position);
    } else if (&item == items.getBoostFiveObjectsRemove())
        combinations = CombinationBuilder::getBoostFiveObjectsRemove(matrix, target.objects);
    const bool isBuilt = !target.cell && &item != items.getBoostFiveObjectsRemove();
    if ((isBuilt || !combinations.empty()) && canvas->boostUse(item, target.objects, combinations))
        ++boostsUsed;
}

}
