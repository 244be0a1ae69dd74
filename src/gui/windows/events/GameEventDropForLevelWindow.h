#pragma once

#include "gui/windows/events/EventDropWindow.h"

namespace quenbrook {

// What a level gives extra if it is won at this try.
class GameEventDropForLevelWindow : public EventDropWindow {
public:
    static void of(const ItemCounts& items);

    explicit GameEventDropForLevelWindow(ItemCounts items);

protected:
    void onMade() override;

private:
    ItemCounts items;
};

}
