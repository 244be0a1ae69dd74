#include "userData/offers/UserOfferWF.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/gameOffers/GameOffers.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

bool isGems(const Ref<ItemCount>& slot)
{
    return slot && slot->getItem() == Game::getStaticData()->getItems()->getMoney2Item();
}

}

UserOfferWF::UserOfferWF(int id)
    : UserOffer(id), staticData(Game::getStaticData()->getGameOffers()->getWFOfferById(id))
{
}

UserOfferWF::~UserOfferWF() = default;

bool UserOfferWF::isKnown(int id)
{
    return Game::getStaticData()->getGameOffers()->getWFOfferById(id) != nullptr;
}

void UserOfferWF::update(const Value& offers)
{
    UserOffer::update(offers);
    const OfferFields fields(offers, getId());
    for (int slot = 0; slot < ITEMS_COUNT; ++slot)
        if (fields.has("item", slot + 1))
            items[slot] = Items::parseOne(fields.at("item", slot + 1));
    // The server counts slots from 1.
    if (fields.has("win_slot"))
        lastWinSlot = fields["win_slot"].toInt() - 1;
    if (fields.has("item_slot"))
        lastWinSlotReal = fields["item_slot"].toInt() - 1;
    fields.take("jackpot_time", jackpotTime);
    fields.take("last_jackpot_cnt", lastJackpotValue);
    fields.take("free_tm", freeTime);
    fields.take("in_row", diamondsDroped);
    if (fields.has("jackpot_win"))
        jackpotWin = fields["jackpot_win"].toInt() > 0;
}

// Gems

int UserOfferWF::getMoneyItemsOnWheel() const
{
    return static_cast<int>(std::ranges::count_if(items, isGems));
}

int UserOfferWF::getMoney2Reward1() const
{
    auto found = std::ranges::find_if(items, isGems);
    return found == items.end() ? 0 : (*found)->getCount();
}

int UserOfferWF::getCurrentMoney2Reward() const
{
    if (diamondsDroped == 0)
        return getMoney2Reward1();
    return diamondsDroped == 1 ? staticData->getReward2Money() : static_cast<int>(getJackpotValue());
}

double UserOfferWF::getJackpotValue() const
{
    const uint32_t now = GameTimer::get();
    const double past = now > jackpotTime ? now - jackpotTime : 0;
    return std::floor((staticData->getJackpotStartCount() + past / staticData->getJackpotTick()) * 100) / 100;
}

// Spins

int UserOfferWF::getFreeTimeLeft() const
{
    return GameTimer::secondsUntil(freeTime);
}

int UserOfferWF::needTicketCountForTime() const
{
    // Each ticket stands for an equal share of the wait.
    if (staticData->getFreeTime() <= 0)
        return 0;
    const double tickets = staticData->getTicketItemCount().getCount();
    return static_cast<int>(std::ceil(getFreeTimeLeft() * tickets / staticData->getFreeTime()));
}

bool UserOfferWF::canSpinForItem() const
{
    const int needed = needTicketCountForTime();
    // Without a price in tickets only the free spin is left.
    if (needed == 0)
        return canSpinFree();
    return Game::getUser()->getItems()->getCount(staticData->getTicketItem()) >= needed;
}

Promise<> UserOfferWF::spinWheel()
{
    Deferred<> spun;
    auto onReply = [spun](const Value& reply) { reply["error"].isSet() ? spun.reject() : spun.resolve(); };
    Queries::spinWheel(getId(), Callback(onReply));
    return spun.promise();
}

}
