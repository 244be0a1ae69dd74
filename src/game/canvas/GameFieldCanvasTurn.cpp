// The chain of one turn: each step's animation calls the next step.

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "game/GameConst.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldAnimationBoostRandomShake.h"
#include "game/canvas/GameFieldAnimationSwap.h"
#include "game/canvas/GameFieldAnimationUpdateTimerBombs.h"
#include "game/canvas/GameFieldCanvasParts.h"
#include "game/canvas/GameFieldDestroy.h"
#include "game/logic/LogicOperationAddNewObjects.h"
#include "game/logic/LogicOperationDestroy.h"
#include "game/logic/LogicOperationMoveDown.h"
#include "game/logic/LogicOperationSwap.h"
#include "game/logic/LogicOperationUpdateTimerBombs.h"
#include "game/logic/LogicRandomShake.h"
#include "global/logs/Log.h"

namespace quenbrook {

namespace {

constexpr int MAX_SETTLE_PASSES = 10000;
constexpr int MAX_SHAKES = 20;

// Where the pieces stand, to bring them back when no shuffle gives a possible move.
class PiecePlaces {
public:
    explicit PiecePlaces(const GameFieldMatrix& matrix)
    {
        for (const Ref<GameCell>& cell : matrix.getCells())
            if (GameObject* piece = cell->getObject())
                places.push_back({cell, Ref(piece), *piece->getPosition()});
    }

    void restore() const
    {
        for (const Place& place : places) {
            place.cell->moveObject(place.piece);
            place.piece->setPosition(place.position);
        }
    }

private:
    struct Place {
        Ref<GameCell> cell;
        Ref<GameObject> piece;
        Position position;
    };
    std::vector<Place> places;
};

}

void GameFieldCanvas::start()
{
    setUpdated();
    destroyObjects();
}

void GameFieldCanvas::userMove(const GameObjects& swaped)
{
    parts->wasUserMove = true;
    parts->bucketObjects.clear();
    Ref<LogicOperationSwap> swap = make<LogicOperationSwap>(*this, swaped);
    const LogicOperationResult result = run(*swap);
    if (result == LogicOperationResult::NONE)
        return onTurnFinish(true);

    const bool isGood = result == LogicOperationResult::SUCCESS;
    isGood ? Game::getSoundController()->playSoundObjectMove()
           : Game::getSoundController()->playSoundObjectMoveWrong();
    GameFieldAnimationSwap(*this).run(*swap, Callback(this, [=, this] {
        if (!isGood)
            return onTurnFinish(true);
        controller.onTurnStart();
        destroyObjects(&swaped);
    }));
}

void GameFieldCanvas::destroyObjects(const GameObjects* swaped, Item* boost, const Combinations* combinations)
{
    if (swaped || boost)
        parts->destroyKoef = 1;
    Ref<LogicOperationDestroy> wave =
        boost && combinations ? LogicOperationDestroy::ofBoost(*this, *boost, *combinations)
                              : make<LogicOperationDestroy>(*this, swaped ? *swaped : GameObjects());
    run(*wave);
    if (wave->isDestroyedDropDown())
        parts->steps->refill->onDropDownDestroy();
    make<GameFieldDestroy>(*this, Callback(&controller, &GameFieldController::checkFinish))
        ->run(*wave, Callback(this, [this] { moveAndAddNewObjects(); }));
}

void GameFieldCanvas::moveAndAddNewObjects(Callback<> onComplete)
{
    if (!parts->matrix)
        return;
    if (onComplete)
        parts->megaBoom->setPending(std::move(onComplete));
    if (settle())
        return;
    // Cracked chips, for one, leave whole ones of their colour.
    if (hasCombination())
        return destroyObjects();
    // The bonus blast goes on by itself, without the mechanics of turns and without their end.
    if (controller.getPhase() == LevelPhase::BLAST)
        return parts->megaBoom->onBoardAtRest();
    // What a skipped blast has left
    if (controller.getPhase() == LevelPhase::OVER)
        return;
    if (parts->steps->runMechanics())
        return;
    // A level that is won needs no further move, and a shuffle would run into its bonus blast.
    if (!controller.isAllTargetsCompleted() && !hasMove() && !randomShakeMatrix(true) &&
        !controller.isFinished()) {
        controller.getStats()->setResult(GameStats::RESULT_NO_GEMS_TO_MOVE);
        return controller.onLose(false, false);
    }
    onTurnFinish();
}

// Falls and refills in turns. When neither does anything more, one piece slides to the left, or else to the
// right, and then pieces fall straight again.
bool GameFieldCanvas::settle()
{
    LogicOperationAddNewObjects& refill = *parts->steps->refill;
    refill.resetAdded();
    // One step for all passes, so that it records the whole way of each piece.
    Ref<LogicOperationMoveDown> fall = make<LogicOperationMoveDown>(*this);
    bool hasChanged = false;
    size_t direction = 0;
    for (int pass = 0; pass < MAX_SETTLE_PASSES && direction < GameConst::MOVE_DOWN_DIRECTIONS.size();
         ++pass) {
        fall->setDirection(GameConst::MOVE_DOWN_DIRECTIONS[direction]);
        bool changes = run(*fall) == LogicOperationResult::SUCCESS;
        if (!changes && run(refill) == LogicOperationResult::SUCCESS) {
            fall->getMovedInfo().addAdded(refill.getAdded());
            changes = true;
        }
        hasChanged |= changes;
        direction = changes ? 0 : direction + 1;
    }
    if (!hasChanged)
        return false;
    applyAddNewObjects(fall->getMovedInfo(), refill.getAdded());
    applyMoveObjects(&fall->getMovedInfo(), &refill.getAdded(), Callback(this, [this] { destroyObjects(); }));
    return true;
}

LogicOperationResult GameFieldCanvas::run(ILogicOperation& step)
{
    Random::Use use(parts->random);
    return step.run();
}

bool GameFieldCanvas::hasCombination()
{
    Random::Use use(parts->random);
    return !parts->matrix->findCombinations(nullptr, true).empty();
}

bool GameFieldCanvas::hasMove()
{
    Random::Use use(parts->random);
    return parts->matrix->findCandidate().has_value();
}

Ref<LogicRandomShake> GameFieldCanvas::randomShakeMatrix(bool forced, bool applyMove)
{
    const PiecePlaces before(*parts->matrix);
    Ref<LogicRandomShake> shake;
    bool canMove = false;
    for (int tries = 0; tries < MAX_SHAKES && !canMove; ++tries) {
        log("shake matrix");
        parts->steps->onShake();
        shake = make<LogicRandomShake>(*this, std::exchange(forced, false));
        run(*shake);
        canMove = hasMove();
    }
    if (!canMove) {
        before.restore();
        return nullptr;
    }
    if (applyMove)
        showShake(*shake);
    return shake;
}

// The mechanics of a turn may be done while its shuffle is still shown. The turn that follows ends both, and
// until then touches stay off.
void GameFieldCanvas::showShake(LogicRandomShake& shake)
{
    parts->shakeHold = hold();
    GameFieldAnimationBoostRandomShake(*this).run(shake, Callback(this, [this] {
                                                      parts->shakenTurnHold = std::move(parts->shakeHold);
                                                      updateBoxes();
                                                  }));
}

void GameFieldCanvas::updateBoxes()
{
    Ref<LogicOperationDestroy> wave = make<LogicOperationDestroy>(*this);
    run(*wave);
    make<GameFieldDestroy>(*this)->run(*wave, Callback(this, [this] { moveAndAddNewObjects(); }));
}

void GameFieldCanvas::setUpdated()
{
    parts->steps->setUpdated();
}

void GameFieldCanvas::onTurnFinish(bool badMove)
{
    if (!badMove && !controller.isAllTargetsCompleted() && !countDownTimerBombs())
        return controller.onBombBoom();
    parts->steps->onTurnFinish();
    // The turn that follows a shuffle may bring the last target, or a bomb to zero.
    if (parts->shakeHold.isHeld())
        return;
    parts->shakenTurnHold.release();
    controller.onTurnFinish();
}

// False when one has gone off.
bool GameFieldCanvas::countDownTimerBombs()
{
    if (parts->matrix->getAllTimeBombs().empty())
        return true;
    LogicOperationUpdateTimerBombs& countdown = *parts->steps->timerBombs;
    if (run(countdown) == LogicOperationResult::SUCCESS)
        GameFieldAnimationUpdateTimerBombs(*this).run(countdown);
    return !countdown.wasBooom();
}

}
