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
    int getMapId() const;
    // 0 without one.
    int getModeId() const;
    // A guest changes the rules there.
    bool hasPhenomenon() const;
};

}
