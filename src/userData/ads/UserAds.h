#pragma once

#include "platform/base/Ref.h"
#include "userData/ads/UserAdType.h"

namespace quenbrook {

// The player's advert placements.
class UserAds : public Counted {
public:
    bool isAdAvailable(const UserAdType& type) const;
};

}
