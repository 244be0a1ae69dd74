/*
 * Queues the extra items of won levels and shows them later, one window for each call of
 * checkWindows. The returned promise lets a caller wait for the closing before going on. Fireworks
 * accompany the window from its real showing until it hides.
 */
#include "gui/windows/events/GameEventDropForLevelWinWindow.h"

#include "core/GameLoad.h"
#include "gui/components/Firework.h"
#include "localization/Localization.h"

#include <deque>

namespace quenbrook {

namespace {

// What each level gave.
PerLoad<std::deque<ItemCounts>> waiting;
}

void GameEventDropForLevelWinWindow::addWindow(const ItemCounts& items)
{
    waiting->push_back(items);
}

Promise<> GameEventDropForLevelWinWindow::checkWindows()
{
    if (waiting->empty())
        return Promise<>::resolved();
    auto window = make<GameEventDropForLevelWinWindow>(waiting->front());
    // Taken off before the window shows, so a further call goes on to the next entry and does not
    // repeat this one.
    waiting->pop_front();
    Deferred<> closed;
    window->setOnCloseCallback(Callback([closed] { closed.resolve(); }));
    window->show();
    return closed.promise();
}

GameEventDropForLevelWinWindow::GameEventDropForLevelWinWindow(ItemCounts items)
    : EventDropWindow({.className = "event_drop_for_level_win",
                       .title = $("congratulate"),
                       .description = $("drop_for_level_win_desc"),
                       .button = $("receive")}),
      items(std::move(items))
{
}

GameEventDropForLevelWinWindow::~GameEventDropForLevelWinWindow() = default;

void GameEventDropForLevelWinWindow::onMade()
{
    EventDropWindow::onMade();
    showRow(cellsOf(items), 95, 620);
}

void GameEventDropForLevelWinWindow::realShow(double tweenTime, bool sound)
{
    EventDropWindow::realShow(tweenTime, sound);
    // Without a parent the window did not reach the display, so no firework is started for it.
    if (!parent())
        return;
    firework = make<Firework>();
    firework->start();
}

void GameEventDropForLevelWinWindow::onHide()
{
    // Null when the window was never really shown.
    if (firework)
        firework->free();
}

}
