#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ClipAnim;
class ClipText;
class Item;

// The chest of a won level. Rewards rise out of it, and a badge tells how many are still inside.
class WinChest : public Clip {
public:
    // Which one, as the server counts them.
    explicit WinChest(int type) : type(type) {}
    ~WinChest() override;

    void appear();
    void open(int count);
    // It goes with the last one.
    void setCount(int count);

    // Rises after so many seconds and waits above the chest.
    Ref<Clip> letOut(const Item& item, double delay);

protected:
    void onMade() override;

private:
    int type;
    Ref<ClipAnim> anim;
    // Where the rewards come out.
    Ref<Clip> loot;
    Ref<Clip> picture;
    Ref<Clip> badge;
};

}
