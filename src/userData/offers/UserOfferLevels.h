#pragma once

#include "platform/base/Ref.h"

#include <string>

namespace quenbrook {

class MapMode;

// A series of levels on one place, with a chest at its end.
class UserOfferLevels : public Counted {
public:
    int getId() const;
    std::string getName() const;
    // From 1; above the last one when the chest waits.
    int getCurrentLevel() const;
    // Which the offer sets on its place, or none.
    MapMode* getMapMode() const;
};

}
