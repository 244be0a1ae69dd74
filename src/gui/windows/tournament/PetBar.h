#pragma once

#include "platform/display/DisplayObject.h"

namespace quenbrook {

// A bar that its layout draws full.
class PetBar {
public:
    explicit PetBar(Ref<DisplayObject> bar) : bar(std::move(bar)), full(this->bar->width()) {}

    // From 0 to 1.
    void fill(double part) const
    {
        bar->setVisible(part > 0);
        bar->setWidth(full * part);
    }
    DisplayObject& getView() const { return *bar; }

private:
    Ref<DisplayObject> bar;
    double full;
};

}
