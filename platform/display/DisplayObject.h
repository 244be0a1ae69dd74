#pragma once

#include "platform/base/EventDispatcher.h"
#include "platform/base/Geometry.h"

#include <optional>
#include <string>

namespace quenbrook {

class DisplayObjectContainer;
class Filter;
class Painter;
class Stage;

enum class BlendMode : uint8_t { Auto, None, Normal, Add, Multiply, Erase };

enum class HorizontalAlign { Left, Center, Right };
enum class VerticalAlign { Top, Center, Bottom };

// Anything in the retained tree. Origin top left, y down, angles in radians clockwise, logical units.
// Numbers that are none (NaN, infinity) never enter a property: the old value stays.
class DisplayObject : public EventDispatcher {
public:
    // Told to an object and all below it, parents first. The stage can still be asked while an object
    // hears that it leaves.
    static constexpr auto ADDED_TO_STAGE = "addedToStage";
    static constexpr auto REMOVED_FROM_STAGE = "removedFromStage";

    double x() const { return place.x; }
    double y() const { return place.y; }
    virtual void setX(double value);
    virtual void setY(double value);
    double pivotX() const { return pivot.x; }
    double pivotY() const { return pivot.y; }
    void setPivotX(double value);
    void setPivotY(double value);
    double scaleX() const { return scaling.x; }
    double scaleY() const { return scaling.y; }
    virtual void setScaleX(double value);
    virtual void setScaleY(double value);
    double scale() const { return scaleX(); }
    void setScale(double value);
    double rotation() const { return turn; }
    virtual void setRotation(double value);
    double skewX() const { return skew.x; }
    double skewY() const { return skew.y; }
    void setSkewX(double value);
    void setSkewY(double value);
    void moveTo(Point point);

    const Matrix& transformationMatrix() const
    {
        if (stale != Stale::Nothing)
            updateMatrix();
        return matrix;
    }
    // The plain properties follow; the pivot stays.
    void setTransformationMatrix(const Matrix& value);

    // Extent in the parent's space. Writing rescales; an extent of 0 is left again by the next write.
    virtual double width() const;
    virtual double height() const;
    virtual void setWidth(double value);
    virtual void setHeight(double value);

    double alpha() const { return opacity; }
    virtual void setAlpha(double value);
    virtual bool visible() const { return shown; }
    virtual void setVisible(bool value);
    bool touchable() const { return takesTouches; }
    void setTouchable(bool value) { takesTouches = value; }
    BlendMode blendMode() const { return blending; }
    void setBlendMode(BlendMode mode);
    const std::string& name() const { return label; }
    void setName(std::string value) { label = std::move(value); }

    Filter* filter() const { return effect.get(); }
    // The old filter is released; an object whose filter is disposed draws plainly.
    void setFilter(Ref<Filter> filter);
    DisplayObject* mask() const { return cover.get(); }
    // A mask without a parent lies in this object's space; one in the tree keeps its own place there. It
    // serves one object, the last.
    void setMask(Ref<DisplayObject> mask);
    // A mask isn't drawn itself.
    bool isMasking() const { return isMask; }

    DisplayObjectContainer* parent() const { return holder; }
    // The topmost ancestor.
    DisplayObject& base() const;
    Stage* stage() const { return base().asStage(); }
    // Whether it is the other object or lies in it.
    bool isIn(const DisplayObject& other) const;
    void removeFromParent(bool dispose = false);

    // Axis-aligned box in any object's space, invisible children included. No space is that around the
    // topmost ancestor.
    virtual Rectangle getBounds(const DisplayObject* space) const;
    Matrix getTransformationMatrix(const DisplayObject* space) const;
    // Off the stage the topmost ancestor is "global".
    Point localToGlobal(Point point) const;
    Point globalToLocal(Point point) const;
    // Moves the pivot only: the object shifts on the screen.
    void alignPivot(HorizontalAlign horizontal = HorizontalAlign::Center,
                    VerticalAlign vertical = VerticalAlign::Center);

    // The object hit at a point of its own space, or none. Overrides ask `mayBeHit` first.
    virtual DisplayObject* hitTest(Point localPoint);

    // Events that bubble go on to the parents, along the chain as it stood at the start.
    void dispatchEvent(Event& event) override;
    using EventDispatcher::dispatchEvent;
    // To this object and everything that lies below it now, parents first.
    void broadcastEventWith(std::string_view type, const std::any& data = {});

    void dispose() override;

    // Draws the object itself; place, alpha, filter and mask are applied before.
    virtual void render(Painter& painter) = 0;

protected:
    DisplayObject();
    ~DisplayObject() override;

    // Whatever changes the picture or the bounds calls it: a screen in which nothing called it isn't built
    // anew, and the boxes of containers above are kept until then.
    void markChanged();

    // Visible, touchable and not cut away by its mask at this point.
    bool mayBeHit(Point localPoint) const;

private:
    friend class DisplayObjectContainer;
    friend class TouchProcessor;

    using Objects = std::vector<Ref<DisplayObject>>;
    enum class Stale : uint8_t { Nothing, Offset, All };

    bool write(double& property, double value, const char* called);
    void markMoved();
    void markReshaped();
    void updateMatrix() const;
    Matrix matrixUpTo(const DisplayObject* ancestor) const;
    const DisplayObject* commonAncestor(const DisplayObject* other) const;

    virtual Stage* asStage() { return nullptr; }
    virtual void collect(Objects& all) { all.push_back(Ref(this)); }
    void tellAdded();
    void tellRemoved();

    std::string label;
    DisplayObjectContainer* holder = nullptr;
    DisplayObject* masked = nullptr;
    // What it was told last, so that it hears coming and going in turns whatever listeners move about.
    bool knowsStage = false;

    // From here on stands what drawing reads, so that it comes from memory together.
    Point place, pivot, scaling{1, 1}, skew;
    double turn = 0;
    mutable Matrix matrix;
    double opacity = 1;
    Ref<DisplayObject> cover;
    Ref<Filter> effect;
    mutable Stale stale = Stale::Nothing;
    // Of containers: a box kept here or above depends on what lies below.
    mutable bool isMeasured = false;
    bool shown = true;
    bool takesTouches = true;
    bool isMask = false;
    BlendMode blending = BlendMode::Auto;
};

}
