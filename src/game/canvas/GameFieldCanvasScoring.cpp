// Scores, pieces on their way to the targets panel, and hints.

#include "game/GameConst.h"
#include "game/GameFieldController.h"
#include "game/canvas/GameFieldCanvasParts.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectColorLineBomb.h"
#include "game/gameObjects/GameObjectType.h"
#include "otherutils/Utils.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/levels/Level.h"

namespace quenbrook {

namespace {

// Seconds between two hints, and between the pieces of one.
constexpr int HINT_PERIOD = 5;
constexpr double HINT_STEP = 0.1;

int scoreOf(const GameObject& object, const Combination& combination, int koef)
{
    const int type = combination.getType();
    if (type == CombinationType::MONSTER_CHANGE || type == CombinationType::MONSTER_DESTROY_ON_TOP)
        return 0;
    const int base = GameConst::getScoreByObject(object);
    if (combination.getMainObject() != &object || !CombinationType::isMatchCombination(type))
        return base;
    const int count = static_cast<int>(combination.getObjects().size());
    return (base * koef + GameConst::getAddScore(count)) * count;
}

}

ObjectDestroyInfo GameFieldCanvas::getObjectDestroyInfo(GameObject& object, Combination& combination,
                                                        const GameObjects& swaped)
{
    ObjectDestroyInfo info{Ref(&object), Ref(&combination), swaped};
    info.setScore(scoreOf(object, combination, parts->destroyKoef));
    return info;
}

void GameFieldCanvas::incDestroyKoef()
{
    ++parts->destroyKoef;
}

bool GameFieldCanvas::isObjectNeeded(const ObjectDestroyInfo& info) const
{
    const GameObject& piece = *info.getGameObject();
    if (dynamic_cast<const GameObjectColorLineBomb*>(&piece) &&
        CombinationType::turnsPiecesIntoBombs(info.getCombination()->getType()))
        return false;
    if (GameObjectType::isCommon(piece.getType()) && static_cast<const GameColorObject&>(piece).isBroken())
        return false;
    return controller.getLevel()->getTargets().isObjectNeeded(piece.getType());
}

std::map<int, int>& GameFieldCanvas::getCollectingCount()
{
    return parts->collectingCount;
}

int GameFieldCanvas::getCollectingCountById(int id) const
{
    auto found = parts->collectingCount.find(id);
    return found == parts->collectingCount.end() ? 0 : found->second;
}

GameObjects GameFieldCanvas::getRandomObjectsToGenerate(int, int count, const GameObjects* excludeGenerated,
                                                        bool)
{
    GameObjects candidates;
    for (const Ref<GameCell>& cell : parts->matrix->getCells()) {
        Ref<GameObject> piece(cell->getObject());
        const bool isExcluded = excludeGenerated && Utils::contains(*excludeGenerated, piece);
        if (dynamic_cast<GameColorObject*>(piece.get()) && !isExcluded)
            candidates.push_back(std::move(piece));
    }
    Random::current().shuffle(candidates);
    if (static_cast<int>(candidates.size()) > count)
        candidates.resize(static_cast<size_t>(count));
    return candidates;
}

void GameFieldCanvas::onGameTimer()
{
    ++parts->gameTime;
    if (!isLocked() && parts->gameTime % HINT_PERIOD == 0 && !controller.getCurrentBoost())
        showHint();
}

void GameFieldCanvas::showHint()
{
    // The search may draw colours. It leaves the board's own chance alone, or thinking long would change the
    // pieces to come.
    const std::optional<CombinationCandidate> candidate = parts->matrix->findCandidate();
    if (!candidate)
        return;
    double delay = 0;
    for (const Ref<GameObject>& piece : candidate->getLine()) {
        after(delay, Callback(piece.get(), &GameObject::playHint));
        delay += HINT_STEP;
    }
}

}
