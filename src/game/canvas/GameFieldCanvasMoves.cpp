// Shows the ways that a step of the logic has recorded.

#include "game/canvas/BoardPlaces.h"
#include "game/canvas/GameFieldCanvasParts.h"
#include "game/gameObjects/GameCellBelt.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Seconds
constexpr double FALL_TIME = 0.12; // for each cell
constexpr double NEXT_FALL = 0.016;
constexpr double BELT_TIME = 0.6;
constexpr double BELT_JUMP_TIME = 0.3;
constexpr double SPINNER_TIME = 0.3;
constexpr double SWAP_TIME = 0.5;

// How far above the next cell a portal has swallowed its piece, in pixels.
constexpr double PORTAL_DEPTH = 20;

// Spins and swaps take a fixed time however far they go, while a fall takes longer with distance:
// three cells need 0.36 seconds.
double timeOf(MoveKind kind, const Position& from, const Position& to)
{
    switch (kind) {
    case MoveKind::Spinner:
        return SPINNER_TIME;
    case MoveKind::PieceSwapper:
    case MoveKind::BoostSwapper:
        return SWAP_TIME;
    case MoveKind::Fall:
    case MoveKind::Belt:
        break;
    }
    return GameFieldCanvas::getMoveTime(from, to);
}

// New pieces come into sight over the last cell above the board.
void showEntering(GameObject& piece)
{
    const double height = GameConst::GAME_CELL_HEIGHT;
    // Up to one cell above the origin the piece keeps the alpha 0 it was given. From there it
    // grows with the way: half a cell above gives 0.5, and from y = 0 on it is held at 1.
    if (piece.y() > -height)
        piece.setAlpha(std::min((piece.y() + height) / height, 1.0));
}

// Plays the passage in two parts: the piece shrinks to nothing under the entry, jumps unseen to
// the cell above the exit, and grows while it falls out. For one cell each way that is 0.06 and
// 0.12 seconds.
void addPortalMove(GameObject& piece, Timeline& path, const Position& from, const Position& to)
{
    const Position belowEntry = from.getBottom();
    const Position aboveExit = to.getTop();
    path.append(tween(piece, GameFieldCanvas::getMoveTime(from, belowEntry) / 2)
                    .x(belowEntry.getX())
                    .y(belowEntry.getY() - PORTAL_DEPTH)
                    .scale(0)
                    .onComplete(Callback(&piece, [=, &piece] { piece.moveTo(aboveExit.getXY()); })));
    path.append(tween(piece, GameFieldCanvas::getMoveTime(aboveExit, to))
                    .x(to.getX())
                    .y(to.getY())
                    .scale(1)
                    .alpha(1));
}

// The way from the middle of a belt cell to the edge it runs towards: a direction of (1, 0) gives
// half a cell width and no height.
Point halfCellAlong(const GameCellBelt& belt)
{
    return {belt.getToPoint().x * HALF_CELL.x, belt.getToPoint().y * HALF_CELL.y};
}

// Where a ribbon begins anew, the piece leaves over one edge and comes in over the other.
void jumpOverBelt(GameObject& piece, const GameCellBelt& start, const GameCellBelt& target, Point from,
                  Point to)
{
    const Point out = from + halfCellAlong(start);
    // The piece comes in over the edge opposite to the direction of the target: on a belt that
    // runs right, half a cell left of its middle.
    const Point in = to - halfCellAlong(target);
    tween(piece, BELT_JUMP_TIME).x(out.x).y(out.y).alpha(0).start();
    // The move to the other edge has to wait until the piece has faded out, or it would be seen to
    // leap across the board.
    after(BELT_JUMP_TIME, Callback(&piece, [=, &piece] {
              piece.moveTo(in);
              tween(piece, BELT_JUMP_TIME).x(to.x).y(to.y).alpha(1).start();
          }));
}

void addBeltMove(GameObject& piece, Timeline& path, const GameCell& from, const GameCell& to)
{
    const Point target = to.getPosition().getXY();
    // Between neighbours the ribbon is unbroken and the piece just slides at an even speed.
    if (from.getPosition().isNear(to.getPosition())) {
        path.append(tween(piece, BELT_TIME).x(target.x).y(target.y).ease(linear));
        return;
    }
    auto* start = dynamic_cast<GameCellBelt*>(from.getCellObject());
    auto* end = dynamic_cast<GameCellBelt*>(to.getCellObject());
    if (start && end)
        path.call(Callback(
            &piece, [=, &piece, start = Ref(start), end = Ref(end), source = from.getPosition().getXY()] {
                jumpOverBelt(piece, *start, *end, source, target);
            }));
    // The tweens of the jump run outside the timeline, so this empty one holds their place. Its
    // 0.6 seconds equal BELT_TIME, and so pieces that jump and pieces that slide end a step
    // together.
    path.append(tween(2 * BELT_JUMP_TIME));
}

void addStraightMove(GameFieldCanvas& canvas, GameObject& piece, Timeline& path, const Position& from,
                     const Position& to, double time, bool isLanding, bool isEntering)
{
    // Runs after each straight step, but redraws the cell of the piece's place in the model, which
    // the logic has set already, not the cell just passed.
    auto land = [&canvas, &piece] {
        piece.onMoveDown();
        canvas.getCellSprite().redrawCell(*piece.getPosition());
    };
    // Only a last step that changes the row speeds up like a fall. Steps before it and sideways
    // ones stay linear, so the piece does not halt at each cell.
    auto step = tween(piece, time)
                    .x(to.getX())
                    .y(to.getY())
                    .ease(isLanding && from.getGameY() != to.getGameY() ? sineIn : linear)
                    .onComplete(Callback(&piece, land));
    if (isEntering)
        step = step.onUpdate(Callback(&piece, [&piece](double) { showEntering(piece); }));
    path.append(step);
}

Timeline wayOf(GameFieldCanvas& canvas, const ObjectMoveInfo& info, bool isNew, MoveKind kind)
{
    GameObject& piece = *info.getGameObject();
    Timeline way;
    // A new piece stands above the board, not in the first step's cell, so that step starts from
    // its pixels. applyAddNewObjects must therefore have placed it before this runs. Later steps
    // go from cell to cell.
    bool isEntering = isNew;
    for (const FromToCell& step : info.getPath()) {
        const Position from =
            isEntering ? Position::ofAbsolutePosition(piece.x(), piece.y()) : step.fromCell->getPosition();
        const Position to = step.toCell->getPosition();
        // Both ends must be portals of the right kind, and a piece on its way in from above never
        // counts as passing through one.
        const bool isPortal = !isEntering && step.fromCell->getPortalType() == GameCell::PORTAL_IN &&
                              step.toCell->getPortalType() == GameCell::PORTAL_OUT;
        // Compares addresses, so the loop variable has to stay a reference into the path.
        const bool isLast = &step == &info.getPath().back();
        if (kind == MoveKind::Belt)
            addBeltMove(piece, way, *step.fromCell, *step.toCell);
        else if (isPortal)
            addPortalMove(piece, way, from, to);
        else
            addStraightMove(canvas, piece, way, from, to, timeOf(kind, from, to), isLast, isEntering);
        isEntering = false;
    }
    return way;
}

}

double GameFieldCanvas::getMoveTime(const Position& from, const Position& to)
{
    return FALL_TIME * Position::getGameDistance(from, to);
}

// They stand above their entries so high that all fall equally far, as one block.
void GameFieldCanvas::applyAddNewObjects(const ObjectsMovedInfo& moved, const ObjectsAddedInfo& added)
{
    // The longest way must be known before the first piece is placed, hence two passes.
    int maxLength = 0;
    for (const ObjectAddedInfo& info : added.getAll())
        maxLength = std::max(maxLength, moved.getMovedPathLength(*info.getGameObject()));
    for (const ObjectAddedInfo& info : added.getAll()) {
        GameObject& piece = *info.getGameObject();
        const Position& entry = info.getFromCell()->getPosition();
        // With ways of 4 and 2 cells the heights are 1 and 3, so both pieces travel 5 cells.
        const int height = maxLength - moved.getMovedPathLength(piece) + 1;
        piece.moveTo({double(entry.getX()), double(entry.getY() - height * GameConst::GAME_CELL_HEIGHT)});
        // Unseen until showEntering raises the alpha on the way down.
        piece.setAlpha(0);
        parts->objectsContent->addChildAt(piece, 0);
    }
}

void GameFieldCanvas::applyMoveObjects(const ObjectsMovedInfo* moved, const ObjectsAddedInfo* added,
                                       Callback<> onComplete, MoveKind kind)
{
    // Without records the callback runs at once, inside this call, so the chain of the turn goes
    // on.
    if (!moved)
        return onComplete();
    Timeline all;
    double start = 0;
    for (const ObjectMoveInfo& info : moved->getAll()) {
        all.insert(wayOf(*this, info, added && added->exists(*info.getGameObject()), kind), start);
        // Falling pieces set off one after another; every other kind starts together at 0.
        if (kind == MoveKind::Fall)
            start += NEXT_FALL;
    }
    all.onComplete(std::move(onComplete));
    // Started through the shared member, because free stops the moves there when the board goes.
    startIn(parts->movingTimeLineAll, all);
}

}
