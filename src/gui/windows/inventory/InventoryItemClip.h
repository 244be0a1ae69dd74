#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class CommonButton;
class InventoryWindow;

// A tile of the bag.
class InventoryItemClip : public SymbolRow<ItemCount> {
public:
    explicit InventoryItemClip(InventoryWindow& window);

protected:
    ~InventoryItemClip() override;

    void onMade() override;

private:
    void fill(ItemCount& owned) override;
    void onUse();

    InventoryWindow* window;
    Ref<Clip> icon = part<Clip>("icon");
    Ref<ClipText> title = part<ClipText>("title");
    Ref<ClipText> description = part<ClipText>("desc");
    Ref<ClipText> count = part<ClipText>("count");
    Ref<CommonButton> useButton;
};

}
