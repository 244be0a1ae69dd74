#pragma once

#include "staticData/items/ItemCount.h"

#include <array>

namespace quenbrook {

// The player's fortune wheel. Premium currency pays more with each win in a row, up to the jackpot.
class UserLottery : public Counted {
public:
    static constexpr size_t ITEMS_COUNT = 12;
    // None for an empty slot.
    using Slots = std::array<Ref<ItemCount>, ITEMS_COUNT>;

    void update(const Value& lottery);

    const Slots& getItems() const { return items; }
    // From 0, -1 before the first turn: where it stops first, and whose prize it gives.
    int getLastWinSlot() const { return lastWinSlot; }
    int getLastWinRealSlot() const { return lastWinSlotReal; }
    ItemCount* getLastDrop() const { return lastDrop.get(); }
    int getDiamondsDroped() const { return diamondsDroped; }
    bool isJackpotWin() const { return jackpotWin; }
    void onJackpotWinViewed() { jackpotWin = false; }
    int getLastJackpotValue() const { return lastJackpotValue; }
    uint32_t getJackpotTime() const { return jackpotTime; }

    // Slots with premium currency, and what they pay
    int getMoneyItemsOnWheel() const;
    int getMoney2Reward1() const;
    int getCurrentMoney2Reward() const;
    bool canWinOneDiamond() const { return canWinInRow(1); }
    bool canWinDoubleDiamonds() const { return canWinInRow(2); }
    bool canWinJackpot() const { return canWinInRow(3); }
    int getTimePast() const;
    // With two decimals, growing every second.
    double getJackpotValue() const;

    bool isEnaughTickets() const;
    // Tickets while there are enough, else premium currency.
    ItemCount* getCurrentPlayItemCount() const;

private:
    bool canWinInRow(int count) const;

    Slots items;
    Ref<ItemCount> lastDrop;
    uint32_t jackpotTime = 0;
    int lastJackpotValue = 0;
    int lastWinSlot = -1;
    int lastWinSlotReal = -1;
    int diamondsDroped = 0;
    bool jackpotWin = false;
};

}
