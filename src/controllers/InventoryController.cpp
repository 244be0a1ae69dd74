/*
 * Opens the inventory window and keeps no hold on it.
 */
#include "controllers/InventoryController.h"

#include "gui/windows/inventory/InventoryWindow.h"

namespace quenbrook {

void InventoryController::showWindow()
{
    InventoryWindow::of();
}

}
