/*
 * Replays a shuffle as one timeline: the pieces shrink into the middle of the screen, then grow
 * back on the way to their new cells. Durations and gathering points vary at random, so the pieces
 * do not move as one block. onComplete runs when the last of them has arrived.
 */
#include "game/canvas/GameFieldAnimationBoostRandomShake.h"

#include "core/Game.h"
#include "game/canvas/CellSpriteContainer.h"
#include "game/canvas/EffectsContent.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/logic/LogicRandomShake.h"
#include "platform/display/Stage.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr Point SCROLL_PLACE = {536, 536};
constexpr double SCROLL_SCALE = 2;
constexpr double PAUSE = 1;

double between(double min, double max)
{
    // The general source serves for looks, so the board's own chance is not used up by an
    // animation.
    return min + (max - min) * Random::general().next();
}

}

void GameFieldAnimationBoostRandomShake::run(const LogicRandomShake& shake, Callback<> onComplete)
{
    canvas.getEffectsContent().playAnimationOnPoint($anim("bust_scroll", {}, "idle"), SCROLL_PLACE, {}, false,
                                                    SCROLL_SCALE);
    ObjectsSpriteContainer& pieces = canvas.getObjectsContent();
    const Stage& screen = *Game::getStage();
    // Pieces are tweened in the coordinates of their layer, so the middle of the stage is
    // converted first.
    const Point middle = pieces.globalToLocal({screen.stageWidth() / 2.0, screen.stageHeight() / 2.0});

    Timeline all;
    for (const ObjectMoveInfo& info : shake.getMovedInfo().getAll()) {
        GameObject& piece = *info.getGameObject();
        // A piece goes under the others whenever it sets off, so the one that starts last lies
        // lowest.
        auto sink = Callback(&piece, [&pieces, &piece] { pieces.addChildAt(piece, 0); });
        auto land = [cells = &canvas.getCellSprite(), &piece] { cells->redrawCell(*piece.getPosition()); };
        Timeline way;
        // The piece vanishes at scale 0, between 30 left and 10 right of the middle and between 30
        // and 70 below it.
        way.append(tween(piece, between(0.8, 1))
                       .x(middle.x - 10 + between(-20, 20))
                       .y(middle.y + 50 + between(-20, 20))
                       .scale(0)
                       .ease(backIn())
                       .onStart(sink));
        for (const FromToCell& step : info.getPath()) {
            const Point target = step.toCell->getPosition().getXY();
            way.append(tween(piece, between(0.4, 1.2))
                           .x(target.x)
                           .y(target.y)
                           .scale(1)
                           .ease(backOut())
                           .onStart(sink)
                           .onComplete(Callback(&piece, land)),
                       PAUSE);
        }
        // All ways start at 0 and run side by side, while the tweens within one way follow each
        // other.
        all.insert(way, 0);
    }
    all.onComplete(std::move(onComplete)).play();
}

}
