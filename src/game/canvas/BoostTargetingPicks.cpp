// Boosts that take single pieces: the swapper and the brush, and the cursors of them all.

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/Cursor.h"
#include "game/GameConst.h"
#include "game/canvas/Blink.h"
#include "game/canvas/BoostTargeting.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectBox.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectDropDown.h"
#include "game/gameObjects/GameObjectFogGenerator.h"
#include "game/gameObjects/GameObjectStoneGenerator.h"
#include "otherutils/Utils.h"
#include "platform/display/Touch.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

#include <algorithm>
#include <cstdlib>

namespace quenbrook {

namespace {

constexpr size_t MAX_SWAPPED = 2;
constexpr size_t MAX_PAINTED = 5;
constexpr size_t MAX_BRUSH_PARTICLES = 25;
// Seconds
constexpr double BRUSH_PARTICLE_PERIOD = 0.1;
constexpr double SLIDE_TIME = 0.3;

constexpr Point PLACE_IN_CURSOR = {4, -4};

bool isNearDiagonal(const Position& first, const Position& second)
{
    return std::abs(first.getGameX() - second.getGameX()) <= 1 &&
           std::abs(first.getGameY() - second.getGameY()) <= 1;
}

}

bool BoostTargeting::onBoostSwapperTouch(const Touch& touch)
{
    GameCell* cell = cellUnder(canvas, touch.global());
    if (touch.phase != TouchPhase::Ended || !cell || !cell->getObject() ||
        !cell->getObject()->isMovable(cell))
        return false;
    GameObject& piece = *cell->getObject();
    if (isBlinking(piece))
        dropPick(piece);
    else if (blinkObjects.size() < MAX_SWAPPED)
        pickForSwap(piece);
    if (BUILD_MOBILE || blinkObjects.size() < MAX_SWAPPED)
        return false;

    fire(nullptr, blinkObjects);
    // From where they are, the swap itself takes them to their cells.
    for (const Ref<GameObject>& held : std::exchange(heldObjects, {}))
        putBack(*held, false);
    return true;
}

void BoostTargeting::pickForSwap(GameObject& piece)
{
    playSelectSound();
    blink(piece);
    if (BUILD_MOBILE || blinkObjects.size() > 1)
        return;
    heldObjects.push_back(Ref(&piece));
    piece.moveTo(PLACE_IN_CURSOR);
    cursor->addChildAt(piece, 0);
}

void BoostTargeting::dropPick(GameObject& piece)
{
    if (Utils::removeFromArray(heldObjects, Ref(&piece)))
        putBack(piece, true);
    Blink::unblinkObject(piece);
    Utils::removeFromArray(blinkObjects, Ref(&piece));
}

void BoostTargeting::putBack(GameObject& piece, bool slides)
{
    ObjectsSpriteContainer& pieces = canvas.getObjectsContent();
    const Point place = pieces.globalToLocal(piece.localToGlobal({}));
    pieces.addChild(piece);
    piece.moveTo(place);
    if (slides)
        tween(piece, SLIDE_TIME).x(piece.getPosition()->getX()).y(piece.getPosition()->getY()).start();
}

bool BoostTargeting::onBoostFiveObjectsRemoveTouch(const Touch& touch)
{
    if (touch.phase == TouchPhase::Hover)
        return false;
    GameCell* cell = cellUnder(canvas, touch.global());
    GameObject* piece = cell ? cell->getObject() : nullptr;
    if (piece && canPaint(*piece)) {
        if (!isBlinking(*piece) && blinkObjects.size() < MAX_PAINTED)
            blink(*piece);
        if (isBlinking(*piece))
            leaveBrushParticle(touch);
    }
    const bool isComplete = blinkObjects.size() == MAX_PAINTED || touch.phase == TouchPhase::Ended;
    if (BUILD_MOBILE || blinkObjects.empty() || !isComplete)
        return false;
    fire(nullptr, blinkObjects);
    return true;
}

// A stroke goes on from piece to piece, also over corners.
bool BoostTargeting::canPaint(const GameObject& piece) const
{
    if (isAny<GameObjectBox, GameObjectDropDown, GameObjectBucket, GameObjectStoneGenerator,
              GameObjectFogGenerator>(piece))
        return false;
    return blinkObjects.empty() || std::ranges::any_of(blinkObjects, [&](const Ref<GameObject>& painted) {
               return isNearDiagonal(*painted->getPosition(), *piece.getPosition());
           });
}

void BoostTargeting::leaveBrushParticle(const Touch& touch)
{
    if (touch.timestamp - lastBrushParticleTime <= BRUSH_PARTICLE_PERIOD)
        return;
    lastBrushParticleTime = touch.timestamp;
    Ref<ClipAnim> mark = $anim("bust_pen_part", {}, "idle");
    if (!mark)
        return;
    mark->moveTo(touch.getLocation(canvas.getObjectsContent()));
    canvas.getObjectsContent().addChild(mark);
    brushParticles.push_back(mark);
    if (brushParticles.size() <= MAX_BRUSH_PARTICLES)
        return;
    ClipAnim* oldest = brushParticles.front().get();
    auto remove = [oldest] { oldest->removeFromParent(true); };
    tween(oldest, SLIDE_TIME).alpha(0).onComplete(Callback(oldest, remove)).start();
    brushParticles.pop_front();
}

void BoostTargeting::showBoostCursor()
{
    struct Look {
        const char* anim;
        const char* label;
        double x = 0;
        double scale = 1;
    };
    auto lookOf = [](Kind kind) -> Look {
        switch (kind) {
        case Kind::Color:
            return {"cursor_magnet", "cur"};
        case Kind::Column:
            return {"cursor_bomb_v", "cur"};
        case Kind::Row:
            return {"cursor_bomb_h", "cur"};
        case Kind::OneObject:
            return {"cursor_hammer", "cur", 70};
        case Kind::FiveObjects:
            return {"bust_pen", "idle"};
        case Kind::Swapper:
        case Kind::Instant:
            break;
        }
        return {"bust_clove", "idle", 0, 0.5};
    };
    const Look look = lookOf(kind);
    cursor = make<Sprite>();
    cursor->setScale(look.scale);
    if (Ref<ClipAnim> picture = $anim(look.anim, {}, look.label)) {
        picture->setX(look.x);
        cursor->addChild(picture);
    }
    // The hammer hits beside the pointer, which stays.
    Cursor::show(cursor, kind != Kind::OneObject);
}

}
