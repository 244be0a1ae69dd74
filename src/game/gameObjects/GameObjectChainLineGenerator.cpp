/*
 * Splits a state into a direction and a length, and turns the direction into a step for the logic
 * and a rotation for the art.
 */
#include "game/gameObjects/GameObjectChainLineGenerator.h"

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"
#include "utils/MathExt.h"

namespace quenbrook {

// 24 gives direction 2, right, and 4 cells. A lone digit is padded, so 3 gives direction 3 and 0
// cells.
GameObjectChainLineGenerator::GameObjectChainLineGenerator(int state)
    : GameObject(GameObjectType::OBJECT_CHAIN_GENERATOR_LINE),
      direction(getColorsFromStr(state, 2)[0]),
      cellNum(getColorsFromStr(state, 2)[1])
{
    this->state = state;
}

GameConst::Step GameObjectChainLineGenerator::getDirectionVector() const
{
    static constexpr GameConst::Step STEPS[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
    return direction >= 1 && direction <= 4 ? STEPS[direction - 1] : GameConst::Step{0, 0};
}

void GameObjectChainLineGenerator::activate()
{
    if (auto* clip = dynamic_cast<ClipAnim*>(content.get()))
        clip->playSequence({"st_1-2", "st_0"});
}

// `turns` only picks the look; `state` still holds the direction and length.
void GameObjectChainLineGenerator::onChangeState(int turns)
{
    if (auto* clip = dynamic_cast<ClipAnim*>(content.get()))
        clip->gotoAndPlay(turns == CHARGED ? "st_1" : "st_0");
}

Ref<Clip> GameObjectChainLineGenerator::getContent()
{
    Ref<ClipAnim> clip = PieceArt::playing("gameobject_" + std::to_string(type), "cur_0");
    // Direction 1, up, leaves the art unturned, and 2 turns it by 90 degrees to the right.
    if (clip)
        clip->setRotation(MathExt::getRadians(90 * (direction - 1)));
    return clip;
}

}
