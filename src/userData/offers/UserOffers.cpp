#include "userData/offers/UserOffers.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserOffers::updateStartLevels(const Value&)
{
    notBuiltYet("UserOffers.updateStartLevels");
}

void UserOffers::update(const Value&)
{
    notBuiltYet("UserOffers.update");
}

bool UserOffers::isFortuneEnabled() const
{
    notBuiltYet("UserOffers.isFortuneEnabled");
    return false;
}

UserOfferLevels* UserOffers::getOfferByMap(const Map&) const
{
    notBuiltYet("UserOffers.getOfferByMap");
    return nullptr;
}

UserOffer* UserOffers::getByType(std::string_view) const
{
    notBuiltYet("UserOffers.getByType");
    return nullptr;
}

void UserOffers::onCollectionCharge()
{
    notBuiltYet("UserOffers.onCollectionCharge");
}

void UserOffers::updateAdOffer()
{
    notBuiltYet("UserOffers.updateAdOffer");
}

}
