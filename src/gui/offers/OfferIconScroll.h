#pragma once

#include "platform/controls/ItemRenderer.h"

namespace quenbrook {

class Clip;
class OfferIcon;

// A cell of the offer column.
class OfferIconScroll : public ItemRenderer {
public:
    static constexpr double WIDTH = 80;
    static constexpr double HEIGHT = 100;

    OfferIconScroll();
    ~OfferIconScroll() override;

protected:
    void onMade() override;
    void draw() override;

private:
    void onTouch();

    Ref<Clip> container;
    Ref<OfferIcon> icon;
};

}
