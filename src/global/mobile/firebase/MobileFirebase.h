#pragma once

#include "global/mobile/AbstractMobilePackage.h"

#include <string>

namespace quenbrook {

class Value;

class MobileFirebase : public AbstractMobilePackage {
public:
    // "" until the device has told it.
    std::string advertisingId() const;
    void onLevelup(int levelId);
    void onChangeMapStartCount(int count);
    // Lets the player send somebody a link to the game.
    void invite();
    void sendCustomEvent(const std::string& name, const Value& data);
};

}
