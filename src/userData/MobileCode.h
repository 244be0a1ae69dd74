/*
 * Keeps a code and the moment it ends, patches each by itself, and counts the time left by
 * GameTimer.
 */
#pragma once

#include "global/GameTimer.h"
#include "platform/base/Value.h"

#include <string>

namespace quenbrook {

// The code that moves the account to another device.
class MobileCode {
public:
    void update(const Value& record)
    {
        if (record["key"].isSet())
            code = record["key"].toText();
        // This is a moment, not a duration; zero keeps the earlier one.
        if (record["ttl"].toUint() != 0)
            end = record["ttl"].toUint();
    }

    const std::string& getCode() const { return code; }
    int getTimeLeft() const { return GameTimer::secondsUntil(end); }

private:
    std::string code;
    uint32_t end = 0;
};

}
