#pragma once

#include "platform/display/DisplayObject.h"

namespace quenbrook {

// A bar that its layout draws full.
class PetBar {
public:
    explicit PetBar(Ref<DisplayObject> view) : bar(std::move(view)), full(bar->width()) {}

    // From 0 to 1.
    void fill(double part) const
    {
        const double width = full * part;
        // A shorter one has no room for its round ends.
        bar->setVisible(width > bar->height() / 3);
        bar->setWidth(width);
    }
    DisplayObject& getView() const { return *bar; }

private:
    Ref<DisplayObject> bar;
    double full;
};

}
