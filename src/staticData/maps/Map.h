#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

// A place of the world map.
class Map : public Counted {
public:
    int getAreaId() const;
    int getOpenMoney2() const;
};

}
