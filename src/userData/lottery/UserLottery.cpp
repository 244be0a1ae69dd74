#include "userData/lottery/UserLottery.h"

#include "core/Game.h"
#include "global/GameChecks.h"
#include "global/GameTimer.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/lottery/Lottery.h"
#include "userData/UserData.h"

#include "platform/base/Take.h"
#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

const Lottery& settings()
{
    return *Game::getStaticData()->getLottery();
}

bool isPremium(const Ref<ItemCount>& slot)
{
    return slot && slot->getItem() == Game::getStaticData()->getItems()->getMoney2Item();
}

}

void UserLottery::update(const Value& lottery)
{
    if (!lottery.isPresent())
        return;
    auto read = [&lottery](const char* key, int& field, int offset = 0) {
        if (lottery[key].isPresent())
            field = lottery[key].toInt() + offset;
    };
    read("last_jackpot_cnt", lastJackpotValue);
    read("in_row", diamondsDroped);
    read("win_slot", lastWinSlot, -1);
    read("item_slot", lastWinSlotReal, -1);
    take(lottery, "jackpot_time", jackpotTime);
    take(lottery, "jackpot_win", jackpotWin);
    if (lottery["drop_item"].isPresent())
        lastDrop = Items::parseOne(lottery["drop_item"]);
    for (size_t i = 0; i < ITEMS_COUNT; ++i)
        items[i] = Items::parseOne(lottery["item:" + std::to_string(i + 1)]);
}

int UserLottery::getMoneyItemsOnWheel() const
{
    return static_cast<int>(std::ranges::count_if(items, isPremium));
}

int UserLottery::getMoney2Reward1() const
{
    auto first = std::ranges::find_if(items, isPremium);
    return first == items.end() ? 0 : (*first)->getCount();
}

int UserLottery::getCurrentMoney2Reward() const
{
    if (diamondsDroped == 0)
        return getMoney2Reward1();
    return diamondsDroped == 1 ? settings().getReward2Money() : static_cast<int>(getJackpotValue());
}

bool UserLottery::canWinInRow(int count) const
{
    int onWheel = getMoneyItemsOnWheel();
    return onWheel > 0 && onWheel + diamondsDroped >= count;
}

int UserLottery::getTimePast() const
{
    return GameTimer::get() > jackpotTime ? static_cast<int>(GameTimer::get() - jackpotTime) : 0;
}

double UserLottery::getJackpotValue() const
{
    double tick = settings().getJackpotTick();
    double grown = tick > 0 ? getTimePast() / tick : 0;
    return std::floor((settings().getJackpotStartCount() + grown) * 100) / 100;
}

bool UserLottery::isEnaughTickets() const
{
    return Game::getChecks() &&
           Game::getChecks()->price(*settings().getTicketItemCount(), {.showInfoWindow = false});
}

ItemCount* UserLottery::getCurrentPlayItemCount() const
{
    ItemCount* tickets = settings().getTicketItemCount();
    return Game::getUser()->getLotteryTickets() >= tickets->getCount() ? tickets : settings().getPlayMoney2();
}

}
