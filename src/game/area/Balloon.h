#pragma once

#include "gui/components/commonButton/ButtonClipOver.h"
#include "platform/base/Geometry.h"

#include <vector>

namespace quenbrook {

class AreaContainer;
class ClipText;
class UserOfferChests;

// Carries the three chests over a land and tells when the first one opens. It drifts past whatever can be
// tapped there.
class Balloon : public ButtonClipOver {
public:
    // Within the land, in its units. What can be tapped lies in `tapPlaces`.
    Balloon(AreaContainer& area, const Rectangle& land, std::vector<Rectangle> tapPlaces);

protected:
    ~Balloon() override;

    void onMade() override;
    void onOver(const Touch* touch) override;
    void onOut(const Touch* touch) override;

private:
    static UserOfferChests* offer();
    void updateText();
    void onClick();

    void move();
    Point randomPoint() const;
    bool isFree(Point place) const;
    // As far on the straight way there as nothing lies in it.
    Point farthestTowards(Point target) const;

    Weak<AreaContainer> area;
    Rectangle land;
    std::vector<Rectangle> tapPlaces;
    Ref<Clip> text;
    TweenHandle moving;
};

}
