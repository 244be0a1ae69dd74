/*
 * Reads the rules of a wheel once and resolves its ticket item, so the items must be loaded
 * before.
 */
#include "staticData/gameOffers/WFOffer.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

#include <algorithm>

namespace quenbrook {

// A jackpot_tick of 0 or less becomes 1, so code that divides by the tick never divides by zero.
WFOffer::WFOffer(const Value& record)
    : id(record["id"].toInt()),
      jackpotStartCount(record["jackpot_start_cnt"].toInt()),
      jackpotTick(std::max(1, record["jackpot_tick"].toInt())),
      ticketItemCount(make<ItemCount>(Ref(Game::getStaticData()->getItems()->getById(record["ticket"].toInt())),
                                      record["ticket_cnt"].toInt())),
      reward2Money(record["rwrd2_cnt"].toInt()),
      startLevel(record["slevel"].toInt()),
      freeTime(record["free_time"].toInt())
{
}

WFOffer::~WFOffer() = default;

}
