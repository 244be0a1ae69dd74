/*
 * Reads the wheel's settings from one record and turns the ticket and the premium price into item
 * counts. The items must already be loaded, since both are looked up here.
 */
#include "staticData/lottery/Lottery.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

namespace quenbrook {

Lottery::Lottery(const Value& record)
{
    const Items& items = *Game::getStaticData()->getItems();
    ticketItemCount =
        make<ItemCount>(Ref(items.getById(record["ticket"].toInt())), record["ticket_cnt"].toInt());
    playMoney2 = make<ItemCount>(Ref(items.getMoney2Item()), record["money_cnt"].toInt());
    jackpotStartCount = record["jackpot_start_cnt"].toInt();
    // An unset tick becomes 0, the value that stands for a jackpot without growth.
    jackpotTick = record["jackpot_tick"].isSet() ? record["jackpot_tick"].toReal() : 0;
    reward2Money = record["rwrd2_cnt"].toInt();
    startLevel = record["slevel"].toInt();
}

}
