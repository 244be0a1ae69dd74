#pragma once

#include "gui/components/CommonWindow.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class UserOfferChests;

class OfferChestsWindow : public CommonWindow {
public:
    // Called by a touch on a chest, with its id. It answers once: by the first with what was won, by the second
    // when the chest stays closed.
    using OnOpen = Callback<OfferChestsWindow&, int, Callback<const ItemCounts&>, Callback<>>;

    static void of(UserOfferChests& offer, OnOpen onOpen, bool inQueue = false);

    // Adverts and waits have changed.
    void updateButtons();
};

}
