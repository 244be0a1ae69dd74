#pragma once

#include "gui/components/CommonWindow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class ClipAnim;
class FindItemsContainer;
class LootChest;

// The chest on some steps of the path. What it holds flies into a strip.
class PVPChestWindow : public CommonWindow {
public:
    static Ref<PVPChestWindow> of(ItemCounts reward);

    explicit PVPChestWindow(ItemCounts reward);

protected:
    ~PVPChestWindow() override;

    void onMade() override;
    void onShow() override;
    void onHide() override;

private:
    PVPChestWindow(const Ref<Clip>& content, ItemCounts reward);
    void releaseRewards();
    void showBottom();
    Point placeInStrip(int slot) const;

    ItemCounts reward;
    Ref<Clip> bottom = part<Clip>("bottom");
    Ref<ClipAnim> chest;
    Ref<LootChest> loot;
    Ref<FindItemsContainer> strip;
    // Of the strip when it stands.
    Point stripPlace;
};

}
