/*
 * Builds a generator from three layers, a back, the piece on show and a front, and shows its hits
 * on the front alone. That layer is kept as a member because onChangeState needs it after
 * getContent has made it.
 */
#include "game/gameObjects/GameObjectGenerator.h"

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double SHOWN_SCALE = 0.75;

}

GameObjectGenerator::GameObjectGenerator(Ref<GameObject> generatedGameObject,
                                         Ref<LevelObject> generatedLevelObject)
    : GameObject(GameObjectType::OBJECT_GENERATOR),
      generatedGameObject(std::move(generatedGameObject)),
      generatedLevelObject(std::move(generatedLevelObject))
{
}

void GameObjectGenerator::onChangeState(int value)
{
    // State 1 leads from 0 to 1 and state 3 from 2 to 3, the highest end.
    PieceArt::showLevel(front.get(), std::max(0, value - 1), std::min(value, getMaxState()));
}

Ref<Clip> GameObjectGenerator::getContent()
{
    Ref<Clip> clip = make<Clip>();
    if (Ref<ClipAnim> back = PieceArt::playing("complex_10_back", "st_0"))
        clip->addChild(back);
    // The order of adding is the order of the layers, so the piece goes in between back and front.
    if (generatedGameObject) {
        generatedGameObject->redraw();
        generatedGameObject->setScale(SHOWN_SCALE);
        clip->addChild(generatedGameObject);
    }
    front = PieceArt::playing("complex_10_front", "st_0");
    if (front)
        clip->addChild(front);
    return clip;
}

}
