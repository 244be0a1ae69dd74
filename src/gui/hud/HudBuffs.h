#pragma once

#include "customDisplayObjects/Clip.h"

#include <vector>

namespace quenbrook {

class HudContainer;
class Item;
class UserBuff;

// The buffs that run now, with the time they have left.
class HudBuffs : public Clip {
public:
    static constexpr int BUFFS_COUNT = 3;

    explicit HudBuffs(HudContainer& hud);

    // Not while a level runs.
    void show();
    void hide();

    Clip* getContent() const { return content.get(); }
    // Where a buff stands or would stand: its own place, else a free one, else the first.
    Clip* getBuffItemByItem(const Item& item) const;
    Clip* getFreeItem() const;

protected:
    ~HudBuffs() override;

    void onMade() override;

private:
    // One of the places in the layout.
    struct Slot;

    size_t slotFor(const Item& item) const;
    size_t freeSlot() const;
    void refresh();
    void place(UserBuff& buff);
    void clear(Slot& slot);
    void showBuffIcon(Slot& slot);
    void onTick();
    void fadeOut(Slot& slot);
    void onFaded(Clip* clip);
    void reorder();

    HudContainer* hud;
    Ref<Clip> content;
    std::vector<Slot> slots;
    // What the panel is to be. Energy that is shown above a window makes it visible in between.
    bool isShown = false;
    TweenHandle fading;
    TweenHandle refreshing;
    bool isCounting = false;
};

}
