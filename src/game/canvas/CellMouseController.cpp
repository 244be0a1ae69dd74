#include "game/canvas/CellMouseController.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "game/FieldChange.h"
#include "game/GameConst.h"
#include "game/GameFieldController.h"
#include "game/canvas/CellSpriteContainer.h"
#include "game/canvas/GameFieldCanvas.h"
#include "global/logs/Log.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "otherutils/EventController.h"
#include "platform/display/Filter.h"
#include "platform/display/Stage.h"

#include <cmath>

namespace quenbrook {

namespace {

// From here on a finger drags, in pixels.
constexpr double DRAG = GameConst::GAME_CELL_WIDTH / 4.0;

bool canSwap(const GameCell& cell)
{
    const GameObject* piece = cell.getObject();
    return piece && piece->isSelectable(cell) && piece->isMovable(&cell);
}

std::string textOf(const GameObject* piece)
{
    return piece ? piece->toString() : "null";
}

}

CellMouseController::CellMouseController(GameFieldCanvas& canvas)
    : canvas(canvas), targeting(canvas), shortcuts(canvas)
{
}

void CellMouseController::onMade()
{
    Disposable::onMade();
    addListeners();
}

void CellMouseController::addListeners()
{
    if (Stage* stage = Game::getStage())
        EventController::addEventListener(stage, TouchEvent::TOUCH,
                                          Callback(this, &CellMouseController::onTouch));
}

void CellMouseController::removeListeners()
{
    EventController::removeEventListener(Game::getStage(), TouchEvent::TOUCH,
                                         Callback(this, &CellMouseController::onTouch));
}

void CellMouseController::onTouch(TouchEvent& event)
{
    const Touch* touch = event.getTouch(canvas.getCellSprite());
    if (!touch) {
        if (!BUILD_MOBILE)
            targeting.onPointerLeft();
        return;
    }
    if (targeting.getCurrentBoost())
        return targeting.onBoostTouch(*touch);
    GameCell* cell = cellUnder(canvas, touch->global());
    if (touch->phase == TouchPhase::Began && cell) {
        log("click to  obj=" + textOf(cell->getObject()) + "; toObj=" + textOf(cell->getTopObject()));
        if (shortcuts.apply(*cell, event))
            return;
    }
    onObjectTouch(*touch);
}

void CellMouseController::onObjectTouch(const Touch& touch)
{
    const Point point = touch.getLocation(canvas.getCellSprite());
    GameCell* cell = cellUnder(canvas, touch.global());
    switch (touch.phase) {
    case TouchPhase::Began:
        downPoint = point;
        return onObjectDown(cell);
    case TouchPhase::Moved:
        // A drag counts before it has left the first cell.
        if (!cell || cell->getObject() == currentObject.get())
            if (GameCell* next = getNextCell(point))
                cell = next;
        return onObjectUp(cell);
    case TouchPhase::Ended:
        onObjectUp(cell);
        return selectObject();
    case TouchPhase::Hover:
    case TouchPhase::Stationary:
        break;
    }
}

void CellMouseController::onObjectDown(GameCell* cell)
{
    if (!cell || !canSwap(*cell))
        return;
    Game::getSoundController()->onObjectClick();
    if (currentObject == cell->getObject())
        deselectObject();
    else if (!currentObject)
        currentObject = Ref(cell->getObject());
}

void CellMouseController::onObjectUp(GameCell* cell)
{
    if (!currentObject || !cell || !cell->getObject() || currentObject == cell->getObject())
        return;
    Ref<GameObject> first = currentObject;
    deselectObject();
    if (!canSwap(*cell))
        return;
    FieldChange change;
    change.addSwaped(*first, *cell->getObject());
    canvas.getController().onUserMove(change);
}

// The neighbour towards which the finger has gone far enough.
GameCell* CellMouseController::getNextCell(Point point) const
{
    if (!downPoint)
        return nullptr;
    Point way = point - *downPoint;
    if (std::abs(way.x) > std::abs(way.y))
        way.y = 0;
    else
        way.x = 0;
    if (way.length() < DRAG)
        return nullptr;
    const Point next = *downPoint + way * (GameConst::GAME_CELL_WIDTH / way.length());
    return canvas.getMatrix()->getCellOnPosition(Position::ofAbsolutePosition(next.x, next.y));
}

void CellMouseController::selectObject()
{
    if (!currentObject)
        return;
    currentObject->setFilter(ButtonClipOver::HOVER_FILTER());
}

void CellMouseController::deselectObject()
{
    if (currentObject)
        currentObject->setFilter(nullptr);
    currentObject = nullptr;
}

void CellMouseController::onBoostStartUse(Item& item)
{
    deselectObject();
    targeting.start(item);
}

}
