#pragma once

#include "game/canvas/BoostTargeting.h"
#include "game/canvas/TesterShortcuts.h"
#include "otherutils/IFinalizable.h"
#include "platform/display/Touch.h"

namespace quenbrook {

class GameCell;

// Turns touches of the board into swaps, by a drag or by a tap on each piece, and into targets of boosts.
class CellMouseController : public Disposable, public IFinalizable {
public:
    explicit CellMouseController(GameFieldCanvas& canvas);
    void free() override { dispose(); }

    // While the board is locked no touch arrives.
    void addListeners();
    void removeListeners();

    // Boosts
    void onBoostStartUse(Item& item);
    // The button that phones show beside the board.
    void onBoostApplyUse() { targeting.apply(); }
    void onBoostCancelUse() { targeting.cancel(); }
    Item* getCurrentBoost() const { return targeting.getCurrentBoost(); }
    void applyBlink(GameCell* cell) { targeting.applyBlink(cell); }

protected:
    void onMade() override;

private:
    void onTouch(TouchEvent& event);
    void onObjectTouch(const Touch& touch);
    void onObjectDown(GameCell* cell);
    void onObjectUp(GameCell* cell);
    GameCell* getNextCell(Point point) const;

    void selectObject();
    void deselectObject();

    GameFieldCanvas& canvas;
    BoostTargeting targeting;
    TesterShortcuts shortcuts;
    // The first piece of a swap.
    Ref<GameObject> currentObject;
    // Where the present press began, in the layer of squares.
    std::optional<Point> downPoint;
};

}
