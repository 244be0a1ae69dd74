#pragma once

#include "platform/base/Callback.h"

#include <string>
#include <vector>

namespace quenbrook {

class BankWindow;
class ItemCount;

struct PriceOptions {
    bool showInfoWindow = true;
    // Shown in place of "not enough items".
    std::string text = {};
    // Runs when the price is covered, now or after a purchase.
    Callback<> onEnough = {};
};

// Whether the player can pay, asked before anything is spent. A "no" usually opens the window in which he
// can get more.
class GameChecks : public Disposable {
public:
    static bool energy(int need, const Callback<>& onAddCallback = {});

    // Counts what the player sees. Opens the bank for the premium currency only.
    bool enaughItem(const ItemCount* needItem, int count = 1);

    // Counts what the server holds.
    bool price(ItemCount& itemCount, const PriceOptions& options = {});
    bool priceVector(const std::vector<Ref<ItemCount>>& prices, bool showInfoWindow = true);

    // By `Money` code.
    bool money(int type, int count);
    bool money1(int need);
    bool money2(int need);

protected:
    void onBankBuy(BankWindow& bank, ItemCount& itemCount, const Callback<>& onEnough);

private:
    void offerToBuy(ItemCount& itemCount, const PriceOptions& options);
};

}
