#include "userData/offers/UserOfferTreasury.h"

#include "global/GameTimer.h"

namespace quenbrook {

void UserOfferTreasury::update(const Value& offers)
{
    UserOffer::update(offers);
    const OfferFields fields(offers, getId());
    fields.take("otm", openTime);
    fields.take("day", day);
}

int UserOfferTreasury::getTimeLeftToOpen() const
{
    return GameTimer::secondsUntil(openTime);
}

}
