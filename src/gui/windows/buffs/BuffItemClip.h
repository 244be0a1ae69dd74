#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "staticData/items/Item.h"

namespace quenbrook {

class BuffsWindow;
class CommonButton;

// A charm with the button that uses it, or buys it.
class BuffItemClip : public SymbolRow<Item> {
public:
    static constexpr double WIDTH = 287;
    static constexpr double HEIGHT = 290;
    // Where there are only two.
    static constexpr double WIDE = 317;

    BuffItemClip(BuffsWindow& window, double width);
    ~BuffItemClip() override;

protected:
    void onMade() override;

private:
    void fill(Item& item) override;
    Ref<CommonButton> drawButton(Item& item, int owned) const;

    BuffsWindow* window;
    double cardWidth;
    Ref<Clip> icon = part<Clip>("icon");
    Ref<ClipText> title = part<ClipText>("title");
    Ref<ClipText> count = part<ClipText>("count");
};

}
