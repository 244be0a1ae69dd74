#pragma once

#include "staticData/items/ItemCount.h"

namespace quenbrook {

// The fortune wheel: its ticket, its price and its jackpot.
class Lottery : public Counted {
public:
    explicit Lottery(const Value& record);

    Item* getTicketItem() const { return ticketItemCount->getItem(); }
    // What a turn costs, in tickets or in premium currency.
    ItemCount* getTicketItemCount() const { return ticketItemCount.get(); }
    ItemCount* getPlayMoney2() const { return playMoney2.get(); }

    int getJackpotStartCount() const { return jackpotStartCount; }
    // Seconds in which the jackpot grows by one; 0 when it doesn't.
    double getJackpotTick() const { return jackpotTick; }
    // What the second premium win in a row pays.
    int getReward2Money() const { return reward2Money; }
    // The player's level from which the wheel is there.
    int getStartLevel() const { return startLevel; }

private:
    Ref<ItemCount> ticketItemCount;
    Ref<ItemCount> playMoney2;
    int jackpotStartCount;
    double jackpotTick;
    int reward2Money;
    int startLevel;
};

}
