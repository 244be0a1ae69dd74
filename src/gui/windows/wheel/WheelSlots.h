#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Promise.h"
#include "platform/tween/TweenHandle.h"
#include "userData/offers/UserOfferWF.h"

namespace quenbrook {

class Clip;
class Item;
class NumberTween;

// The slots of the wheel of fortune, which turn below its pointer and sway a little while it rests.
class WheelSlots : public Disposable {
public:
    WheelSlots(Ref<Clip> ring, UserOfferWF& offer);
    ~WheelSlots() override;

    // What they hold now.
    void draw();
    // The wheel stops at the first slot, and turns back to the other if that is the one that pays.
    Promise<> roll(int winSlot, int paidSlot);

    // What a slot held last, or none, and where that is.
    Item* getItem(int slot) const { return items[slot]; }
    const Clip& getIcon(int slot) const;

protected:
    void onMade() override;

private:
    Clip& slotAt(int slot) const;
    void drawSlot(int slot);
    NumberTween turn(double seconds, double from, double to);
    void turnTo(double newDegrees);
    void sway();

    Ref<Clip> ring;
    Ref<UserOfferWF> offer;
    std::array<Item*, UserOfferWF::ITEMS_COUNT> items{};
    double degrees = 0;
    TweenHandle swaying;
};

}
