#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Map;

// The player's state of a place.
class UserMap : public Disposable {
public:
    Map* getMap() const;
    int getNeedEnergy() const;
    bool isEnabled() const;
};

}
