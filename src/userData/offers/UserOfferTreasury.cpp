#include "userData/offers/UserOfferTreasury.h"

#include "global/GameTimer.h"
#include "platform/base/Take.h"

namespace quenbrook {

void UserOfferTreasury::update(const Value& offers)
{
    take(offers, "otm:" + std::to_string(id), openTime);
    take(offers, "day:" + std::to_string(id), day);
}

int UserOfferTreasury::getTimeLeftToOpen() const
{
    return GameTimer::secondsUntil(openTime);
}

}
