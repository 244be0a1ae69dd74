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

enum class BlendMode { Auto, None, Normal, Add, Multiply, Erase };

enum class HorizontalAlign { Left, Center, Right };
enum class VerticalAlign { Top, Center, Bottom };

// Anything in the retained tree. Origin top left, y down, angles in radians clockwise, logical units.
// Numbers that are none (NaN, infinity) never enter a property: the old value stays.
class DisplayObject : public EventDispatcher {
public:
    static constexpr auto ADDED = "added";
    static constexpr auto ADDED_TO_STAGE = "addedToStage";
    static constexpr auto REMOVED = "removed";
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

    // The plain properties follow a matrix that is written.
    const Matrix& transformationMatrix() const;
    void setTransformationMatrix(const Matrix& matrix);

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
    void setTouchable(bool value);
    BlendMode blendMode() const { return blending; }
    void setBlendMode(BlendMode mode);
    const std::string& name() const { return label; }
    void setName(std::string value);

    Filter* filter() const { return effect.get(); }
    // The old filter is released; an object whose filter is disposed draws plainly.
    void setFilter(Ref<Filter> filter);
    DisplayObject* mask() const { return cover.get(); }
    // A mask without a parent lies in this object's space; one in the tree keeps its own place there.
    void setMask(Ref<DisplayObject> mask);
    // A mask isn't drawn itself.
    bool isMasking() const { return masked != nullptr; }

    DisplayObjectContainer* parent() const { return holder; }
    DisplayObject& base();
    Stage* stage();
    void removeFromParent(bool dispose = false);

    // Axis-aligned box in any object's space, invisible children included.
    virtual Rectangle getBounds(const DisplayObject* space) const;
    Matrix getTransformationMatrix(const DisplayObject* space) const;
    Point localToGlobal(Point point) const;
    Point globalToLocal(Point point) const;
    void alignPivot(HorizontalAlign horizontal = HorizontalAlign::Center,
                    VerticalAlign vertical = VerticalAlign::Center);

    // The object hit at a point of its own space, or none.
    virtual DisplayObject* hitTest(Point localPoint);

    // Events that bubble go on to the parents, along the chain as it stood at the start.
    void dispatchEvent(Event& event) override;
    using EventDispatcher::dispatchEvent;
    virtual void broadcastEvent(Event& event);
    void broadcastEventWith(std::string_view type, std::any data = {});

    void dispose() override;

    // Draws the object itself; place, alpha, filter and mask are applied before.
    virtual void render(Painter& painter) = 0;

protected:
    DisplayObject() = default;
    ~DisplayObject() override;

    // Whatever changes the picture calls it; a screen in which nothing called it isn't built anew.
    void markChanged();

private:
    friend class DisplayObjectContainer;

    Point place, pivot, scaling{1, 1}, skew;
    double turn = 0;
    double opacity = 1;
    mutable Matrix matrix;
    mutable bool matrixIsStale = false;
    bool shown = true;
    bool takesTouches = true;
    bool isMask = false;
    BlendMode blending = BlendMode::Auto;
    DisplayObjectContainer* holder = nullptr;
    DisplayObject* masked = nullptr;
    Ref<Filter> effect;
    Ref<DisplayObject> cover;
    std::string label;
};

}
