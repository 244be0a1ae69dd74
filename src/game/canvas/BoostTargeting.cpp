/*
 * Lets the player aim a boost at the board and hands the chosen target to the controller. start
 * sets the boost and its kind; touches then make the pieces it would hit blink, and either a touch
 * or apply uses it. Where BUILD_MOBILE is set, cell boosts are aimed by touch and used through
 * apply; elsewhere the pointer aims and a finished touch fires. cancel ends each of these ways and
 * clears the shared state.
 */
#include "game/canvas/BoostTargeting.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/Cursor.h"
#include "game/BoostTarget.h"
#include "game/GameFieldController.h"
#include "game/canvas/Blink.h"
#include "game/canvas/CellSpriteContainer.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameColorObject.h"
#include "platform/display/Touch.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

#include <algorithm>

namespace quenbrook {

// Cells are counted in the coordinates of the cell layer, so the global point is brought there
// first. Callers have to expect null.
GameCell* cellUnder(const GameFieldCanvas& canvas, Point global)
{
    const Point point = canvas.getCellSprite().globalToLocal(global);
    return canvas.getMatrix()->getCellOnPosition(Position::ofAbsolutePosition(point.x, point.y));
}

BoostTargeting::BoostTargeting(GameFieldCanvas& canvas) : canvas(canvas) {}

BoostTargeting::~BoostTargeting() = default;

// Items are told apart by address, so the item has to be the very object the static data holds.
// One that matches none needs no aiming and is used at once.
BoostTargeting::Kind BoostTargeting::kindOf(const Item& item) const
{
    const Items& items = *Game::getStaticData()->getItems();
    if (&item == items.getBoostColorRemove())
        return Kind::Color;
    if (&item == items.getBoostColumn())
        return Kind::Column;
    if (&item == items.getBoostRow())
        return Kind::Row;
    if (&item == items.getBoostOneObjectRemove())
        return Kind::OneObject;
    if (&item == items.getBoostFiveObjectsRemove())
        return Kind::FiveObjects;
    return &item == items.getBoostSwapper() ? Kind::Swapper : Kind::Instant;
}

void BoostTargeting::start(Item& item)
{
    // The state of an earlier boost has to go before the new one is stored, since cancel also
    // clears currentBoost.
    cancel();
    currentBoost = Ref(&item);
    kind = kindOf(item);
    if (kind == Kind::Instant) {
        canvas.getController().onBoostUsed(item, {});
        cancel();
    } else if (BUILD_MOBILE)
        setRandomBlink();
    else
        showBoostCursor();
    Game::getSoundController()->boostStartUse(item);
}

// So that phones show at once what the boost does.
void BoostTargeting::setRandomBlink()
{
    if (!aimsAtCell())
        return;
    std::vector<GameCell*> candidates;
    for (const Ref<GameCell>& cell : canvas.getMatrix()->getCells())
        if (const GameObject* piece = cell->getObject())
            if (piece->isCanBeDestroyedByBomb(CombinationType::BOOST_REMOVE_ONE))
                candidates.push_back(cell.get());
    Random::general().shuffle(candidates);
    // Goes on until something blinks, as a candidate may give no hits: for a colour boost, a piece
    // without a colour.
    for (auto cell = candidates.begin(); cell != candidates.end() && blinkObjects.empty(); ++cell)
        applyBlink(*cell);
}

// The cell must hold a piece, which applyBlink checks first. Kinds that gather their pieces one by
// one give nothing here.
GameObjects BoostTargeting::hitsOf(const GameCell& cell) const
{
    const GameFieldMatrix& matrix = *canvas.getMatrix();
    GameObject& piece = *cell.getObject();
    switch (kind) {
    case Kind::Color:
        if (auto* colored = dynamic_cast<GameColorObject*>(&piece))
            return CombinationBuilder::getAllObjectsByColor(matrix, colored->getColor());
        return {};
    case Kind::Column:
        return CombinationBuilder::getColBombObjects(matrix, cell.getPosition(),
                                                     CombinationType::BOOST_REMOVE_COL);
    case Kind::Row:
        return CombinationBuilder::getRowBombObjects(matrix, cell.getPosition(),
                                                     CombinationType::BOOST_REMOVE_ROW);
    case Kind::OneObject:
        if (piece.isCanBeDestroyedByBomb(CombinationType::BOOST_REMOVE_ONE))
            return {Ref(&piece)};
        return {};
    case Kind::FiveObjects:
    case Kind::Swapper:
    case Kind::Instant:
        break;
    }
    return {};
}

void BoostTargeting::applyBlink(GameCell* cell)
{
    if (!cell || !cell->getObject())
        return;
    const GameObjects hits = hitsOf(*cell);
    auto isKnown = [this](const Ref<GameObject>& piece) { return isBlinking(*piece); };
    // Moving along a row with a row boost gives the same hits for each cell, so the sparks and the
    // sound aren't started again. blinkCell then stays the cell that was aimed at first.
    if (!blinkObjects.empty() && !hits.empty() && std::ranges::all_of(hits, isKnown))
        return;
    unblinkAll();
    for (const Ref<GameObject>& piece : hits)
        blink(*piece);
    // Set after unblinkAll, which clears it.
    blinkCell = Ref(cell);
    playSelectSound();
}

// Handlers return true once the boost is used, and the aiming ends. They must not cancel before
// firing, because fire still reads currentBoost.
void BoostTargeting::onBoostTouch(const Touch& touch)
{
    bool isFired = true;
    if (aimsAtCell())
        isFired = onBoostSimpleTouch(touch);
    else if (kind == Kind::Swapper)
        isFired = onBoostSwapperTouch(touch);
    else if (kind == Kind::FiveObjects)
        isFired = onBoostFiveObjectsRemoveTouch(touch);
    if (isFired)
        cancel();
}

bool BoostTargeting::onBoostSimpleTouch(const Touch& touch)
{
    GameCell* cell = cellUnder(canvas, touch.global());
    if (!cell)
        return false;
    // On mobile a finished touch only aims, so this method never fires there. Elsewhere hovering
    // aims, a finished touch fires, and the other phases do nothing.
    const bool isAiming = touch.phase == (BUILD_MOBILE ? TouchPhase::Ended : TouchPhase::Hover);
    if (isAiming)
        applyBlink(cell);
    if (isAiming || touch.phase != TouchPhase::Ended)
        return false;
    fire(cell, {});
    return true;
}

void BoostTargeting::fire(GameCell* cell, GameObjects pieces)
{
    canvas.getController().onBoostUsed(*currentBoost, {Ref(cell), std::move(pieces)});
}

// Uses the boost on what blinks now. Without blinking pieces, or with fewer than two for a swap,
// it does nothing and the aiming goes on.
void BoostTargeting::apply()
{
    if (blinkObjects.empty() || (kind == Kind::Swapper && blinkObjects.size() < 2))
        return;
    // Boost and target are copied before cancel clears them. The controller is called last, when
    // no aiming is left.
    Ref<Item> boost = currentBoost;
    BoostTarget target;
    if (aimsAtCell())
        target.cell = blinkCell;
    else
        target.objects = blinkObjects;
    cancel();
    canvas.getController().onBoostUsed(*boost, target);
}

// Also runs when nothing is being aimed, as start calls it each time.
void BoostTargeting::cancel()
{
    currentBoost = nullptr;
    unblinkAll();
    for (const Ref<ClipAnim>& mark : brushParticles)
        mark->removeFromParent(true);
    brushParticles.clear();
    lastBrushParticleTime = 0;
    // Hiding the cursor disposes what it holds.
    if (cursor) {
        for (const Ref<GameObject>& piece : std::exchange(heldObjects, {}))
            putBack(*piece, true);
        Cursor::hide();
        cursor = nullptr;
    }
}

// A swapper keeps the piece picked first while the pointer is away; for the others the blinking
// only follows the pointer.
void BoostTargeting::onPointerLeft()
{
    if (currentBoost && kind != Kind::Swapper)
        unblinkAll();
}

void BoostTargeting::blink(GameObject& piece)
{
    Blink::blinkObject(piece);
    blinkObjects.push_back(Ref(&piece));
}

bool BoostTargeting::isBlinking(const GameObject& piece) const
{
    return std::ranges::find(blinkObjects, &piece, &Ref<GameObject>::get) != blinkObjects.end();
}

void BoostTargeting::unblinkAll()
{
    // The list is emptied before the pieces are gone through, so none of them counts as blinking
    // any more.
    for (const Ref<GameObject>& piece : std::exchange(blinkObjects, {}))
        Blink::unblinkObject(*piece);
    blinkCell = nullptr;
}

// Needs a current boost, so it has to be called before cancel.
void BoostTargeting::playSelectSound() const
{
    Game::getSoundController()->onBoostSelectGameObject(*currentBoost);
}

}
