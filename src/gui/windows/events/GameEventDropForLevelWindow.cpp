/*
 * Shows the items a level offers as an extra, as a row of cells in the common event frame.
 */
#include "gui/windows/events/GameEventDropForLevelWindow.h"

#include "localization/Localization.h"

namespace quenbrook {

void GameEventDropForLevelWindow::of(const ItemCounts& items)
{
    make<GameEventDropForLevelWindow>(items)->show();
}

GameEventDropForLevelWindow::GameEventDropForLevelWindow(ItemCounts items)
    : EventDropWindow({.title = $("drop_for_level_title"),
                       .description = $("drop_for_level_desc"),
                       .button = $("got_it")}),
      items(std::move(items))
{
}

void GameEventDropForLevelWindow::onMade()
{
    EventDropWindow::onMade();
    // The base has to fill the frame first; the shift of 80 moves the row right of the middle.
    showRow(cellsOf(items), 80, 600);
}

}
