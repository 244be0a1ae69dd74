/*
 * Keeps the wanted colours and, filed by colour, the slice clips that stand for them. getContent
 * builds a slice for each wanted colour; onColorActivate drops a colour and has redrawColors take
 * its slice off. A state change runs the same clean-up, which finds nothing if it has been done
 * already.
 */
#include "game/gameObjects/GameObjectColorPie3.h"

#include "customDisplayObjects/ClipAnim.h"
#include "game/combinations/BlastSets.h"
#include "game/gameObjects/GameObjectType.h"
#include "otherutils/Utils.h"
#include "swfParser/Builders.h"
#include "utils/MathExt.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double SLICE_TURN = 120;

}

GameObjectColorPie3::GameObjectColorPie3(int state) : GameObject(GameObjectType::COLOR_PIE_3)
{
    if (state != 0)
        colors = getColorsFromStr(state);
}

GameObjectColorPie3::~GameObjectColorPie3() = default;

bool GameObjectColorPie3::onColorActivate(int color)
{
    if (std::erase(colors, color) == 0)
        return false;
    // The list has to change first, since redrawColors removes the slices of colours no longer in
    // it.
    redrawColors();
    return true;
}

bool GameObjectColorPie3::isColorActivated(int color) const
{
    return !Utils::contains(colors, color);
}

GameObjects GameObjectColorPie3::getDestroyObjects(const GameFieldMatrix& matrix,
                                                   const Position& position) const
{
    return BlastSets::atOffsets(matrix, position, BlastSets::DIAMOND_3, CombinationType::BOMB_9);
}

void GameObjectColorPie3::redrawColors()
{
    std::erase_if(slices, [this](const auto& slice) {
        if (!isColorActivated(slice.first))
            return false;
        slice.second->removeFromParent(true);
        return true;
    });
}

Ref<Clip> GameObjectColorPie3::getContent()
{
    // The content is built anew, so the entries of the old slices go before new ones are added.
    slices.clear();
    Ref<ClipAnim> pie = $anim("gameobject_" + std::to_string(type), {}, "idle");
    double turn = 0;
    for (int color : colors) {
        Ref<ClipAnim> slice = $anim("complex_9_" + std::to_string(color), {}, "idle");
        if (!pie || !slice)
            continue;
        slice->setRotation(MathExt::getRadians(turn));
        slices.emplace(color, pie->addChild(slice));
        // Three slices lie at 0, 120 and 240 degrees; one without a clip takes up no turn.
        turn += SLICE_TURN;
    }
    return pie;
}

}
