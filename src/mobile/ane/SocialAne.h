#pragma once

#include "platform/base/EventDispatcher.h"

namespace quenbrook {

// What the wrappers of the social networks' extensions have in common.
class SocialAne : public EventDispatcher {
public:
    // Whether the device is connected at all.
    bool hasNetwork() const;
};

}
