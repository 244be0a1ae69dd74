/*
 * Offers event names and one static call; it keeps no state of its own, so callers need no
 * instance.
 */
#pragma once

#include "platform/base/Value.h"

namespace quenbrook {

// Tells Facebook's statistics, except from local builds.
struct FacebookAnalytics {
    static constexpr auto LEVEL_ACHIEVED = "fb_mobile_level_achieved";
    static constexpr auto TUTORIAL_COMPLETION = "fb_mobile_tutorial_completion";
    static constexpr auto PURCHASE = "fb_mobile_purchase";

    static void logEvent(const std::string& event, double valueToSum, const Value& params);
};

}
