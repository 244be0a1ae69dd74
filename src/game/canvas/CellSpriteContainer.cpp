#include "game/canvas/CellSpriteContainer.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "game/GameConst.h"
#include "game/canvas/BoardPlaces.h"
#include "game/gameObjects/GameColorObject.h"
#include "platform/display/Quad.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double FADE_TIME = 0.3;
// Around the board and its holes, from outside to inside.
constexpr struct {
    double width;
    int color;
} RIM[] = {{15, 0x0E3346}, {10, 0xFFDFA6}, {4, 0x0E3346}};
constexpr double SHADE = 0.65;
// Above the tiles and the hidden targets.
constexpr int FIRST_CELL_OBJECT = 2;

}

CellSpriteContainer::CellSpriteContainer(GameFieldMatrix& matrix) : matrix(&matrix) {}

CellSpriteContainer::~CellSpriteContainer() = default;

void CellSpriteContainer::onMade()
{
    Sprite::onMade();
    tiles = addChild(make<Sprite>());
    findObjects = addChild(make<Sprite>());
    drawRim();
    sprites.assign(matrix->getWidth(), std::vector<Tile>(matrix->getHeight()));
    for (int x = 0; x < matrix->getWidth(); ++x)
        for (int y = 0; y < matrix->getHeight(); ++y)
            redrawCell(x, y);
}

bool CellSpriteContainer::isOnBoard(int column, int row) const
{
    const GameCell* cell = matrix->getCell(column, row);
    return cell && !cell->isInvisible() && !cell->isEmpty();
}

// Cells off the board that can be reached from this one.
void CellSpriteContainer::collectOutside(int column, int row, Places& outside) const
{
    const bool isNear =
        column >= -1 && row >= -1 && column <= matrix->getWidth() && row <= matrix->getHeight();
    if (!isNear || isOnBoard(column, row) || !outside.insert({column, row}).second)
        return;
    for (const int step : {-1, 1}) {
        collectOutside(column + step, row, outside);
        collectOutside(column, row + step, outside);
    }
}

// What shines through a hole would look like a piece, so it is dark there. Squares a little larger than the
// tiles lie below these.
void CellSpriteContainer::drawRim()
{
    Ref<Sprite> rim = tiles->addChild(make<Sprite>());
    rim->setTouchable(false);
    Places outside;
    collectOutside(-1, -1, outside);
    for (int x = 0; x < matrix->getWidth(); ++x)
        for (int y = 0; y < matrix->getHeight(); ++y)
            if (!isOnBoard(x, y) && !outside.contains({x, y})) {
                Ref<Quad> shade = rim->addChild(
                    make<Quad>(GameConst::GAME_CELL_WIDTH, GameConst::GAME_CELL_WIDTH, RIM[0].color));
                shade->setAlpha(SHADE);
                shade->moveTo(Point{double(x), double(y)} * GameConst::GAME_CELL_WIDTH);
            }
    for (const auto& [width, color] : RIM) {
        const double size = GameConst::GAME_CELL_WIDTH + 2 * width;
        for (int x = 0; x < matrix->getWidth(); ++x)
            for (int y = 0; y < matrix->getHeight(); ++y)
                if (isOnBoard(x, y))
                    rim->addChild(make<Quad>(size, size, color))
                        ->moveTo(matrix->getCell(x, y)->getPosition().getXY() - Point{width, width});
    }
}

void CellSpriteContainer::free()
{
    removeFromParent(true);
}

void CellSpriteContainer::addCellObject(const GameCell& cell, GameObject& object)
{
    object.moveTo(centerOf(cell.getPosition()));
    addChildAt(object, FIRST_CELL_OBJECT);
}

void CellSpriteContainer::addFindObject(const GameCell& cell, GameObject& object)
{
    object.moveTo(centerOf(cell.getPosition()));
    findObjects->addChild(object);
}

int CellSpriteContainer::colorOf(const GameCell& cell)
{
    auto* colored = dynamic_cast<GameColorObject*>(cell.getObject());
    return colored ? colored->getColor() : 0;
}

void CellSpriteContainer::redrawCell(int column, int row)
{
    if (!isOnBoard(column, row))
        return;
    const GameCell* cell = matrix->getCell(column, row);
    Tile& tile = sprites[column][row];
    const int color = colorOf(*cell);
    if (tile.color == color)
        return;

    // The old tile stays until the new one hides it, or the ground would shine through.
    if (ClipAnimCached* old = tile.clip.get())
        after(FADE_TIME, Callback(old, &ClipAnimCached::dispose));
    tile = {$animCache("cell_" + std::to_string(color)), color};
    if (!tile.clip)
        return;
    tile.clip->stop();
    tile.clip->setScale(GameConst::TILE_SCALE);
    tile.clip->moveTo(cell->getPosition().getXY());
    tiles->addChild(tile.clip);
    tween(tile.clip, FADE_TIME).alpha(0, 1).start();
}

}
