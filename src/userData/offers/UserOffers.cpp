#include "userData/offers/UserOffers.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserOffers::updateStartLevels(const Value&)
{
    notBuiltYet("UserOffers.updateStartLevels");
}

}
