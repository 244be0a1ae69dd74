#pragma once

#include "platform/controls/Control.h"

namespace quenbrook {

class List;

// A row of a list. Rows are used again for other entries: `draw` shows what `data` is now, asks
// `isInvalid(DATA)` whether that changed, and sets the row's size. Without data it lets go of what it held.
class ItemRenderer : public Control {
public:
    static constexpr unsigned SELECTED = 4;

    // -1 while it shows nothing.
    int index() const { return number; }
    List* owner() const { return list.get(); }
    template <typename T = Counted>
    T* data() const
    {
        return dynamic_cast<T*>(entry.get());
    }
    bool isSelected() const { return selected; }

    void setIndex(int value) { change(number, value, DATA); }
    void setOwner(List* value);
    void setData(Ref<Counted> value) { change(entry, value, DATA); }
    // Sends "change".
    void setSelected(bool value);

private:
    template <typename T>
    bool change(T& property, const T& value, unsigned what)
    {
        if (property == value)
            return false;
        property = value;
        invalidate(what);
        return true;
    }

    int number = -1;
    Weak<List> list;
    Ref<Counted> entry;
    bool selected = false;
};

}
