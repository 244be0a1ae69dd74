/*
 * Lets milk spread by one piece at a time, once until updated is cleared. run() first asks
 * feedFromGenerator() for pieces that a generator can reach and falls back on besideMilk() if
 * there are none. It picks one of them, and eat() puts milk in its place. What was destroyed and
 * added, and the generator that took part, stay recorded until onTurnFinish().
 */
#include "game/logic/LogicOperationUpdateMilk.h"

#include "game/GameConst.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectFog.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObjectDisplayCase.h"
#include "otherutils/Utils.h"
#include "platform/base/Random.h"

namespace quenbrook {

namespace {

// The turns before generators take part.
constexpr int FIRST_TURNS = 2;

// Judged by the type of the piece alone. Something on top of it does not protect it; eat() deals
// with the cover.
bool isEdible(const GameObject* piece)
{
    const int type = piece ? piece->getType() : 0;
    return GameObjectType::isCommon(type) || GameObjectType::isBomb(type) ||
           GameObjectType::isLineBomb(type) || GameObjectType::isBombX(type) ||
           GameObjectType::isRainbow(type) || GameObjectType::isCheeseCake(type);
}

// Positions where the matrix has no object are left out, so visit always gets a real piece.
template <typename Visit>
void forEachNeighbour(const GameFieldMatrix& matrix, const GameObject& piece, Visit visit)
{
    for (const GameConst::Step& step : GameConst::NEAR_DIRECTIONS)
        if (GameObject* next = matrix.getObject(piece.getPosition()->getGameX() + step.x,
                                                piece.getPosition()->getGameY() + step.y))
            visit(*next);
}

}

LogicOperationResult LogicOperationUpdateMilk::run()
{
    if (std::exchange(updated, true))
        return finish(false);
    GameObjects candidates = feedFromGenerator();
    if (candidates.empty())
        candidates = besideMilk();
    if (candidates.empty())
        return finish(false);
    eat(*Random::current().pick(candidates));
    return finish(true);
}

// Returns the pieces one picked generator can reach, or none in the first two turns.
GameObjects LogicOperationUpdateMilk::feedFromGenerator()
{
    std::vector<std::pair<Ref<GameObject>, GameObjects>> frontiers;
    if (turnFinished >= FIRST_TURNS)
        for (const Ref<GameObject>& generator : gameField.getMatrix()->getAllMilkGenerator())
            if (GameObjects frontier = frontierOf(*generator); !frontier.empty())
                frontiers.push_back({generator, std::move(frontier)});
    // Without frontiers the pair is empty: movedGenerator becomes null and run() goes on to
    // besideMilk().
    const auto [generator, frontier] = Random::current().pick(frontiers);
    movedGenerator = Ref(static_cast<GameObjectFogGenerator*>(generator.get()));
    return frontier;
}

// What touches the generator or the milk that is connected with it.
GameObjects LogicOperationUpdateMilk::frontierOf(const GameObject& generator) const
{
    GameObjects frontier;
    std::vector<const GameObject*> region = {&generator};
    // region grows while it is walked, hence the index, which stays valid when the vector
    // reallocates. Each drop is added once, so the walk ends. With generator, drop, drop, piece in
    // a row, the piece is found from index 2.
    for (size_t i = 0; i < region.size(); ++i)
        forEachNeighbour(*gameField.getMatrix(), *region[i], [&](GameObject& next) {
            if (dynamic_cast<GameObjectFog*>(&next))
                Utils::addIfNotExists(region, static_cast<const GameObject*>(&next));
            else if (isEdible(&next))
                Utils::addIfNotExists(frontier, Ref(&next));
        });
    return frontier;
}

// A piece between two drops stands there twice and is eaten more often.
GameObjects LogicOperationUpdateMilk::besideMilk() const
{
    GameObjects pieces;
    for (const Ref<GameObject>& milk : gameField.getMatrix()->getAllMilk())
        forEachNeighbour(*gameField.getMatrix(), *milk, [&](GameObject& next) {
            // Milk cut off from the generators counts here too, as connection is not asked for.
            if (isEdible(&next))
                pieces.push_back(Ref(&next));
        });
    return pieces;
}

void LogicOperationUpdateMilk::eat(GameObject& victim)
{
    GameCell& cell = *gameField.getMatrix()->getCellOnPosition(victim.getPosition());
    Ref<Combination> meal =
        make<Combination>(GameObjects{Ref(&victim)}, Ref(&victim), CombinationType::CHANGE_MILK);
    // Taken while the victim is still in its cell, before milk replaces it.
    destroyed.push_back(gameField.getObjectDestroyInfo(victim, *meal));
    // A display case stays over the milk; any other cover is destroyed along with the piece.
    if (cell.getTopObject() && !dynamic_cast<GameTopObjectDisplayCase*>(cell.getTopObject())) {
        destroyed.push_back(gameField.getObjectDestroyInfo(*cell.getTopObject(), *meal));
        cell.setTopObject(nullptr);
    }
    Ref<GameObjectFog> milk = make<GameObjectFog>();
    milk->redraw();
    milk->setPosition(cell.getPosition());
    cell.setObject(milk);
    addedObjects.push_back(milk);
}

void LogicOperationUpdateMilk::onTurnFinish()
{
    TurnOperation::onTurnFinish();
    addedObjects.clear();
    destroyed.clear();
    // Otherwise the next turn would still show this generator as active if it ended before
    // feeding.
    movedGenerator = nullptr;
    // Never reset here, so after the first two turns generators may take part in each turn.
    ++turnFinished;
}

}
