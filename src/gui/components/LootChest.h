#pragma once

#include "customDisplayObjects/Clip.h"
#include "staticData/items/ItemCount.h"

#include <functional>

namespace quenbrook {

class ClipAnim;
class FindItemsContainer;

// A chest that opens. Rewards rise out of it and fly into a strip, and a badge tells how many are still
// inside.
class LootChest : public Clip {
public:
    struct Look {
        double animScale;
        double badgeScale = 1;
        // Of rewards that have risen, within the animation. They come out up to `spread` beside its middle.
        double iconScale;
        int spread = 0;
        // Of parts of collections, which also go to their book.
        double partScale = 1;
        // Seconds for which albums fly; all else takes 1.
        double albumFlight = 1;
        // Each flight rings.
        bool isMagic = false;
        // None flies before the last one has risen.
        bool waitsForAll = false;
    };
    // Where rewards go.
    struct Way {
        // Around the chest.
        Weak<Clip> screen;
        Weak<FindItemsContainer> strip;
        // Where the first, the second, … lands on the screen.
        std::function<Point(int)> placeOf;
        Callback<> onAllLanded = {};
    };

    // Without an animation only the rewards are seen.
    LootChest(Ref<ClipAnim> anim, Look look);
    ~LootChest() override;

    void open(int count, Callback<> onOpened = {});
    // After it was open; it may be opened again.
    void close();
    // A closed one stands still.
    void setAsleep(bool value);
    // One after the other, the last one first.
    void giveOut(const ItemCounts& rewards, const Way& way);

protected:
    void onMade() override;

    Ref<ClipAnim> anim;

private:
    static void setCount(Clip& badge, int count);
    Ref<Clip> rise(const Item& item, double delay);
    void sendToBook(const ItemCount& part);
    void fly(Clip& icon, Ref<ItemCount> reward, const Way& way, int order);

    Look look;
    // Where the rewards come out.
    Ref<Clip> loot;
    Ref<Clip> badge;
    // Rewards that have not landed.
    int onTheirWay = 0;
};

}
