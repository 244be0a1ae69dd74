#pragma once

#include "game/cells/GameCell.h"
#include "staticData/items/Item.h"

#include <deque>

namespace quenbrook {

class ClipAnim;
class GameFieldCanvas;
class Sprite;
struct Touch;

// The cell under a point of the stage, or none.
GameCell* cellUnder(const GameFieldCanvas& canvas, Point global);

// Lets the player aim a boost, and shows by blinking what it would hit. On phones a tap moves the aim and a
// button beside the board fires; elsewhere the aim follows the pointer and a click fires.
class BoostTargeting {
public:
    explicit BoostTargeting(GameFieldCanvas& canvas);
    ~BoostTargeting();

    void start(Item& item);
    void apply();
    void cancel();
    Item* getCurrentBoost() const { return currentBoost.get(); }

    void onBoostTouch(const Touch& touch);
    void onPointerLeft();
    // Aims at a cell.
    void applyBlink(GameCell* cell);

private:
    enum class Kind { Color, Column, Row, OneObject, FiveObjects, Swapper, Instant };

    Kind kindOf(const Item& item) const;
    bool aimsAtCell() const { return kind <= Kind::OneObject; }
    void setRandomBlink();
    GameObjects hitsOf(const GameCell& cell) const;

    // Each tells whether the boost was fired.
    bool onBoostSimpleTouch(const Touch& touch);
    bool onBoostSwapperTouch(const Touch& touch);
    bool onBoostFiveObjectsRemoveTouch(const Touch& touch);

    void pickForSwap(GameObject& piece);
    void dropPick(GameObject& piece);
    bool canPaint(const GameObject& piece) const;
    void leaveBrushParticle(const Touch& touch);

    void fire(GameCell* cell, GameObjects pieces);
    void blink(GameObject& piece);
    bool isBlinking(const GameObject& piece) const;
    void unblinkAll();
    void playSelectSound() const;

    void showBoostCursor();
    void putBack(GameObject& piece, bool slides);

    GameFieldCanvas& canvas;
    Ref<Item> currentBoost;
    Kind kind = Kind::Instant;
    // What the boost would hit, or the pieces picked so far.
    GameObjects blinkObjects;
    // The one that was aimed at: a piece of several cells may be hit over another cell than its own.
    Ref<GameCell> blinkCell;

    // Marks of the brush, oldest first.
    std::deque<Ref<ClipAnim>> brushParticles;
    double lastBrushParticleTime = 0;

    Ref<Sprite> cursor;
    // Picked for a swap and carried by the cursor.
    GameObjects heldObjects;
};

}
