#include "userData/offers/UserOffer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

bool UserOffer::isAvailable() const
{
    notBuiltYet("UserOffer.isAvailable");
    return false;
}

}
