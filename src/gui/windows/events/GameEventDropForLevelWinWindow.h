#pragma once

#include "gui/windows/events/EventDropWindow.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class Firework;

// The level is won, with what it gave extra.
class GameEventDropForLevelWinWindow : public EventDropWindow {
public:
    // Waits for the return to the world map.
    static void addWindow(const ItemCounts& items);
    // Opens the oldest that waits. Resolved when it closes, at once without one.
    static Promise<> checkWindows();

    explicit GameEventDropForLevelWinWindow(ItemCounts items);
    ~GameEventDropForLevelWinWindow() override;

protected:
    void onMade() override;
    void realShow(double tweenTime, bool sound) override;
    void onHide() override;

private:
    ItemCounts items;
    Ref<Firework> firework;
};

}
