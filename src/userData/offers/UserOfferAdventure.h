#pragma once

#include "userData/offers/UserOffer.h"
#include "userData/quests/UserAdventure.h"

namespace quenbrook {

// Stands beside the map while an adventure's time runs.
class UserOfferAdventure : public UserOffer {
public:
    explicit UserOfferAdventure(UserAdventure& userAdventure) : userAdventure(&userAdventure) {}

    UserAdventure* getUserAdventure() const { return userAdventure.get(); }

private:
    Ref<UserAdventure> userAdventure;
};

}
