// The effects of boosts that take a row, a column or a colour.

#include "core/Game.h"
#include "game/GameFieldController.h"
#include "game/canvas/Beam.h"
#include "game/canvas/BlastEffects.h"
#include "game/canvas/BoostIcon.h"
#include "game/canvas/EffectsContent.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/logic/LogicOperationDestroy.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"

#include <numbers>

namespace quenbrook {

namespace {

// Of the layer, half a cell right and below of the pieces' corner that a line lies on.
constexpr double MIDDLE = 576;
// Time the boost's own animation gets before the line bursts out.
constexpr double LINE_DELAY = 0.9;

}

// Compares the boost with the items of the static data by address. Waves without a boost or
// without combinations show nothing, and the second check is also what lets front() be called
// below.
void BlastEffects::boostAnimation(const LogicOperationDestroy& wave)
{
    const Item* boost = wave.getBoost();
    if (!boost || wave.getCombinations().empty())
        return;
    const Items& items = *Game::getStaticData()->getItems();
    const Position& main = *wave.getCombinations().front()->getMainObject()->getPosition();
    if (boost == items.getBoostRow())
        showLineBoost(main, true);
    else if (boost == items.getBoostColumn())
        showLineBoost(main, false);
    else if (boost == items.getBoostColorRemove())
        showMagnet(wave);
}

void BlastEffects::showLineBoost(const Position& position, bool isRow)
{
    EffectsContent& effects = canvas.getEffectsContent();
    // The line is centred on the board along its own direction and takes only the other coordinate
    // from the piece: for a row the y, for a column the x.
    const Point place =
        isRow ? Point{MIDDLE, double(position.getY())} : Point{double(position.getX()), MIDDLE};
    effects.playAnimationOnPoint($anim(isRow ? "bust_bomb_h" : "bust_bomb_v", {}, "idle"), place, {}, false,
                                 2);
    auto explode = [&effects, place, isRow] {
        ClipAnim* line = effects.playAnimationOnPoint($anim("bust_bomb_line", {}, "expl"), place);
        // One art serves both ways: it lies along a row and is turned a quarter for a column.
        if (line && !isRow)
            line->setRotation(std::numbers::pi / 2);
    };
    after(LINE_DELAY, Callback(&canvas, explode));
}

void BlastEffects::showMagnet(const LogicOperationDestroy& wave)
{
    Sprite* icon = getBoostIcon(canvas, *wave.getBoost());
    if (!icon)
        return;
    EffectsContent& effects = canvas.getEffectsContent();
    // The icon belongs to the panel, outside the effects layer, so its origin goes through global
    // coordinates to become a point that beams can aim at.
    const Point target = effects.globalToLocal(icon->localToGlobal({}));
    // Beams run from each destroyed piece to the icon, as if it pulled them in.
    for (const ObjectDestroyInfo& info : wave.getDestroyed())
        playBeam(effects, "ligthning", info.getGameObject()->getPosition()->getXY(), target);
    EffectsContent::playAnimationOnSprite($anim("bust_magnet"), {}, *icon);
}

}
