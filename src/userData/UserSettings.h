#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

// Settings that the server keeps for the player.
class UserSettings : public Disposable {
public:
    bool isMusic() const;
    bool isSound() const;
    int getLastAreaId() const;
};

}
