#pragma once

#include "customDisplayObjects/Clip.h"
#include "game/Position.h"
#include "otherutils/IFinalizable.h"
#include "platform/display/Sprite.h"
#include "platform/tween/TweenHandle.h"

#include <optional>
#include <string>
#include <vector>

namespace quenbrook {

class GameCell;

// A thing on the board: model and display node at once. Its rules tell the logic what it does; its art is
// the bottom child. Records and animations name pieces that left the board long ago, so `free` ends the
// display only.
class GameObject : public Sprite, public IFinalizable {
public:
    explicit GameObject(int type);
    void free() override;

    // The model
    int getId() const { return id; }
    int getType() const { return type; }
    int getState() const { return state; }
    // Redraws nothing.
    void setState(int value) { state = value; }
    // The cell that it belongs to; none until it is placed. The sprite isn't moved.
    const std::optional<Position>& getPosition() const { return position; }
    void setPosition(const std::optional<Position>& value) { position = value; }
    // How much it counts toward a target.
    virtual int getCount() const { return 1; }
    virtual bool isDestroyed() const { return destroyed; }

    // What the logic asks
    // Pieces of one colour make runs. Asked thousands of times for each move.
    bool canMatchWith(const GameObject& object) const
    {
        return matchColor != NO_COLOR && matchColor == object.matchColor;
    }
    // Whether a match that destroys this neighbour hits the piece.
    virtual bool isNearActivate(const GameObject& nearObject) const { return false; }
    virtual bool isCanBeDestroyedByBomb(int combinationType) const { return false; }
    virtual bool canBeShaked(const GameCell& cell) const;
    virtual bool isMovable(const GameCell* cell) const;
    virtual bool isMovableForBelt(const GameCell& cell) const;
    virtual bool isSelectable(const GameCell& cell) const;

    // The art
    virtual void redraw();
    virtual void setContentClip(Ref<Clip> clip);
    Clip* getContentClip() const { return content.get(); }
    virtual Ref<Clip> getContent() { return nullptr; }
    virtual void onChangeState(int value) {}

    // Small reactions of the art inside the piece
    virtual void onMoveDown();
    virtual void onBoom(const Position& epicenter);
    virtual void playHint();

    virtual std::string toString() const;
    std::string getIdToString() const { return "id=" + std::to_string(id); }

    // A state as its decimal digits, with 0s behind them up to a length.
    static std::vector<int> getColorsFromStr(int value, size_t needLength = 0);

protected:
    void resetContent();

    static constexpr int NO_COLOR = -1;

    int type;
    int matchColor = NO_COLOR;
    int state = 0;
    bool movable = false;
    bool selectable = false;
    bool destroyed = false;
    std::optional<Position> position;
    Ref<Clip> content;

private:
    int id;
    TweenHandle hintTimeline;
    TweenHandle downTween;
    TweenHandle boomTween;
};

using GameObjects = std::vector<Ref<GameObject>>;

// Whether it is of one of these classes; nothing is of none.
template <typename... Kinds>
bool isAny(const GameObject* object)
{
    return (dynamic_cast<const Kinds*>(object) || ...);
}
template <typename... Kinds>
bool isAny(const GameObject& object)
{
    return isAny<Kinds...>(&object);
}

}
