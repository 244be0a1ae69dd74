#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The ways in which a place can be played.
class MapMods : public Counted {
public:
    explicit MapMods(const Value& records);
};

}
