#pragma once

#include "staticData/items/ItemCount.h"

namespace quenbrook {

// The rules of a wheel of fortune.
class WFOffer : public Counted {
public:
    explicit WFOffer(const Value& record);
    ~WFOffer() override;

    int getId() const { return id; }
    int getStartLevel() const { return startLevel; }
    // What the second hit on gems in a row pays.
    int getReward2Money() const { return reward2Money; }
    // What a spin costs right after the free one.
    const ItemCount& getTicketItemCount() const { return *ticketItemCount; }
    Item* getTicketItem() const { return ticketItemCount->getItem(); }
    int getJackpotStartCount() const { return jackpotStartCount; }
    // Seconds in which the jackpot grows by one, at least one.
    int getJackpotTick() const { return jackpotTick; }
    // Seconds from one free spin to the next.
    int getFreeTime() const { return freeTime; }

private:
    int id;
    int jackpotStartCount;
    int jackpotTick;
    Ref<ItemCount> ticketItemCount;
    int reward2Money;
    int startLevel;
    int freeTime;
};

}
