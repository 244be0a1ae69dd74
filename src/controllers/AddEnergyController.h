#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Ref.h"

#include <vector>

namespace quenbrook {

class Clip;
class EnergyAddWindow;
class Item;

// Sells and applies energy.
class AddEnergyController : public Disposable {
public:
    // Closes by itself once the player has as much as he needs; never for 0.
    void showWindow(int need = 0);
    // Not a larger mug for whoever has the largest.
    static bool isOfUse(const Item& item);

private:
    // The player's own first, then those worth offering.
    static std::vector<Ref<Item>> getItems();
    void onPick(Item& item, Clip& card, bool byAd);
    void onUsed(Item& item, Clip& card);

    Weak<EnergyAddWindow> window;
    int need = 0;
};

}
