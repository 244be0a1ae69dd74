#pragma once

#include "customDisplayObjects/Clip.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

// A piece of a reward: the icon of an item on its way to the player.
class DropMovie : public Clip {
public:
    explicit DropMovie(Ref<ItemCount> itemCount) : itemCount(std::move(itemCount)) {}

    const ItemCount& getItemCount() const { return *itemCount; }
    Item& getItem() const { return *itemCount->getItem(); }

    // Hops down to a place near by. There it can be touched.
    void fall(Callback<> onRest);
    // Flies to a point of the stage, above everything. Only the first call counts.
    void collect(Point target, Callback<DropMovie&> onCollect);
    bool isCollected() const { return collected; }

protected:
    void onMade() override;

private:
    Ref<ItemCount> itemCount;
    TweenHandle falling;
    bool collected = false;
};

}
