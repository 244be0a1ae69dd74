/*
 * Gives the rest of the game one call that opens the inventory.
 */
#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class InventoryController : public Disposable {
public:
    void showWindow();
};

}
