#include "game/gameObjects/GameCellObjectSpinner.h"

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"
#include "platform/tween/Tween.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

constexpr double SPIN_TIME = 0.5;

constexpr GameCellObjectSpinner::Move CLOCKWISE[] = {
    {{0, 0}, {1, 0}}, {{1, 0}, {1, 1}}, {{1, 1}, {0, 1}}, {{0, 1}, {0, 0}}};
constexpr GameCellObjectSpinner::Move COUNTER_CLOCKWISE[] = {
    {{0, 0}, {0, 1}}, {{0, 1}, {1, 1}}, {{1, 1}, {1, 0}}, {{1, 0}, {0, 0}}};

}

std::span<const GameCellObjectSpinner::Move> GameCellObjectSpinner::getSpinnedPositions() const
{
    return type == GameObjectType::SPINNER_CLOCKWISE ? CLOCKWISE : COUNTER_CLOCKWISE;
}

void GameCellObjectSpinner::spin()
{
    if (!wheel)
        return;
    const double turn = type == GameObjectType::SPINNER_CLOCKWISE ? 90 : -90;
    tween(wheel, SPIN_TIME).rotation(wheel->rotation() + MathExt::getRadians(turn)).start();
}

Ref<Clip> GameCellObjectSpinner::getContent()
{
    Ref<Clip> holder = make<Clip>();
    wheel = PieceArt::still("gameobject_" + std::to_string(type));
    if (!wheel)
        return holder;
    // In the middle of its four cells.
    wheel->moveTo({GameConst::GAME_CELL_WIDTH / 2.0, GameConst::GAME_CELL_HEIGHT / 2.0});
    holder->addChild(wheel);
    return holder;
}

}
