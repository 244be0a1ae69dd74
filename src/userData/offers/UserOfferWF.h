#pragma once

#include "platform/base/Promise.h"
#include "userData/offers/UserOffer.h"

#include <array>

namespace quenbrook {

class WFOffer;

// The wheel of fortune. The server spins it; here stands what it says of slots, jackpot and the last spin.
class UserOfferWF : public UserOffer {
public:
    static constexpr int ITEMS_COUNT = 12;

    explicit UserOfferWF(int id);
    ~UserOfferWF() override;
    static bool isKnown(int id);

    void update(const Value& offers) override;
    bool needToShowInPanel() const override { return false; }
    const WFOffer& getStaticData() const { return *staticData; }

    // Slots count from 0; an empty one is none. The wheel first stops at one and pays another.
    const std::array<Ref<ItemCount>, ITEMS_COUNT>& getItems() const { return items; }
    int getLastWinSlot() const { return lastWinSlot; }
    int getLastWinRealSlot() const { return lastWinSlotReal; }

    // Gems pay more from hit to hit in a row, up to the jackpot.
    int getMoneyItemsOnWheel() const;
    // What the next hit pays.
    int getCurrentMoney2Reward() const;
    int getMoney2Reward1() const;
    bool canWinOneDiamond() const { return getMoneyItemsOnWheel() > 0; }
    bool canWinDoubleDiamonds() const { return canReach(2); }
    bool canWinJackpot() const { return canReach(3); }

    // It grows until somebody wins it.
    double getJackpotValue() const;
    int getLastJackpotValue() const { return lastJackpotValue; }
    // The last spin won it, and the player hasn't seen that yet.
    bool isJackpotWin() const { return jackpotWin; }
    void onJackpotWinViewed() { jackpotWin = false; }

    // What a spin costs now
    int getFreeTimeLeft() const;
    bool canSpinFree() const { return getFreeTimeLeft() == 0; }
    int needTicketCountForTime() const;
    bool canSpinForItem() const;

    // Resolved once the player's state knows what was won; rejected where the server refused.
    Promise<> spinWheel();

private:
    bool canReach(int hits) const
    {
        return canWinOneDiamond() && getMoneyItemsOnWheel() + diamondsDroped >= hits;
    }

    Ref<WFOffer> staticData;
    std::array<Ref<ItemCount>, ITEMS_COUNT> items;
    uint32_t freeTime = 0;
    uint32_t jackpotTime = 0;
    int lastJackpotValue = 0;
    int lastWinSlot = -1;
    int lastWinSlotReal = -1;
    int diamondsDroped = 0;
    bool jackpotWin = false;
};

}
