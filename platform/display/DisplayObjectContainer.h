#pragma once

#include "platform/display/DisplayObject.h"

#include <vector>

namespace quenbrook {

// Holds children, drawn from the first to the last and hit from the last to the first.
class DisplayObjectContainer : public DisplayObject {
public:
    int numChildren() const { return static_cast<int>(children.size()); }

    // Adding a child to its present parent only reorders, without events. An index beyond the end means
    // the end. A disposed container leaves the child where it is.
    template <typename T>
    Ref<T> addChild(Ref<T> child)
    {
        insertChild(child.get(), numChildren());
        return child;
    }
    template <typename T>
    Ref<T> addChildAt(Ref<T> child, int index)
    {
        insertChild(child.get(), index);
        return child;
    }
    void addChild(DisplayObject& child) { insertChild(&child, numChildren()); }
    void addChildAt(DisplayObject& child, int index) { insertChild(&child, index); }

    void removeChild(DisplayObject* child, bool dispose = false);
    Ref<DisplayObject> removeChildAt(int index, bool dispose = false);
    void removeChildren(bool dispose = false);

    // None beyond the ends.
    DisplayObject* getChildAt(int index) const;
    DisplayObject* getChildByName(std::string_view name) const;
    // -1 when it is no child.
    int getChildIndex(const DisplayObject* child) const;
    void setChildIndex(DisplayObject& child, int index);
    void swapChildren(DisplayObject& first, DisplayObject& second);
    // Itself, a child, or anything below.
    bool contains(const DisplayObject* object) const { return object && object->isIn(*this); }

    Rectangle getBounds(const DisplayObject* space) const override;
    DisplayObject* hitTest(Point localPoint) override;
    void dispose() override;
    void render(Painter& painter) override;

protected:
    ~DisplayObjectContainer() override;

    // Every way in leads through here.
    virtual void insertChild(DisplayObject* child, int index);

private:
    friend class DisplayObject;

    void collect(Objects& all) override;
    void markRestacked();
    Rectangle unitedBounds(const DisplayObject* space) const;
    void forgetBox()
    {
        box.reset();
        isMeasured = false;
    }

    Objects children;
    // Around all children, in this object's space.
    mutable std::optional<Rectangle> box;
};

}
