#pragma once

#include "gui/components/SymbolRow.h"
#include "userData/quests/UserAdventure.h"

namespace quenbrook {

class AdventuresWindow;

// An adventure in the upper strip.
class AdventureItemClip : public SymbolRow<UserAdventure> {
public:
    static constexpr double WIDTH = 180;
    static constexpr double HEIGHT = 130;

    explicit AdventureItemClip(AdventuresWindow& window) : SymbolRow("adventures_scroll_item"), window(window)
    {
    }

private:
    void onMade() override;
    void fill(UserAdventure& adventure) override;

    AdventuresWindow& window;
};

// Something to gather, in the lower strip.
class AdventureNeedItemClip : public SymbolRow<ItemCount> {
public:
    static constexpr double SIZE = 140;

    explicit AdventureNeedItemClip(AdventuresWindow& window) : SymbolRow("adventures_item"), window(window) {}

private:
    void onMade() override;
    void fill(ItemCount& itemCount) override;

    AdventuresWindow& window;
};

}
