#pragma once

#include "userData/offers/UserOffer.h"

namespace quenbrook {

// The start of the game opens one of these.
class UserOfferOnStart : public UserOffer {
public:
    using UserOffer::UserOffer;
};

}
