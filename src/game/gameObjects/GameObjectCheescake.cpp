/*
 * Fires a ray in one of eight directions, with `state` choosing both the ray and the turn of the
 * art. `incState` changes only the number, so `updateState` has to follow it for the art to catch
 * up.
 */
#include "game/gameObjects/GameObjectCheescake.h"

#include "game/combinations/BlastSets.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"
#include "platform/tween/Tween.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

// Clockwise from up in steps of 45 degrees, the same order that `getRotation` counts in. A
// negative y is up.
constexpr GameConst::Step DIRECTIONS[] = {{0, -1}, {1, -1}, {1, 0},  {1, 1},
                                          {0, 1},  {-1, 1}, {-1, 0}, {-1, -1}};

constexpr double TURN_TIME = 0.1;

}

GameObjectCheescake::GameObjectCheescake(int color, int state)
    : GameObjectColorLineBomb(color, GameObjectType::CHEESECAKE, "triangle")
{
    this->state = state > 0 ? state : MathExt::getRandom(1, DIRECTIONS_COUNT);
}

GameObjects GameObjectCheescake::getDestroyObjects(const GameFieldMatrix& matrix,
                                                   const Position& position) const
{
    GameObjects pieces;
    // `state` must lie from 1 to 8. 3 takes {1, 0}, a ray to the right, which matches a rotation
    // of 90 degrees.
    BlastSets::addRay(pieces, matrix, position, DIRECTIONS[state - 1], getCombinationType());
    return pieces;
}

double GameObjectCheescake::getRotation() const
{
    return MathExt::getRadians(45 * (state - 1));
}

void GameObjectCheescake::updateState()
{
    if (content)
        tween(content, TURN_TIME).rotation(getRotation()).start();
}

Ref<Clip> GameObjectCheescake::getContent()
{
    Ref<ClipAnim> clip =
        PieceArt::holding(PieceArt::fromRandomFrame("triangle"),
                          "gameobject_" + std::to_string(GameObjectType::CHEESECAKE + getColor()));
    if (clip)
        clip->setRotation(getRotation());
    return clip;
}

}
