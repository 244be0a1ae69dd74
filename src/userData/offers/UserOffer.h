#pragma once

#include "platform/base/Disposable.h"

#include <string>

namespace quenbrook {

// Codes of the kinds that are asked for by name.
struct UserOfferType {
    static constexpr auto NO_AD = "na";
    static constexpr auto DIAMONDS = "dm";
    static constexpr auto TREASURY = "tr";
    static constexpr auto USER_OFFER_ADVENTURE = "uoa";
};

// One time-limited offer of the player.
class UserOffer : public Disposable {
public:
    bool isAvailable() const;
    std::string getName() const;
    std::string getCollectDescription() const;
};

}
