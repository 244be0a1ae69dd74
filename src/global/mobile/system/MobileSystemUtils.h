#pragma once

#include "platform/base/Disposable.h"

#include <string>

namespace quenbrook {

class MobileSystemUtils : public Disposable {
public:
    void rateAppForced();
    // Who led the player to the store, or "".
    std::string getReferrer() const;
    // Tells this device from others, or "".
    std::string getIDFAorMAC() const;
};

}
