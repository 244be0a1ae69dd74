#pragma once

#include "platform/base/Ref.h"

#include <string>

namespace quenbrook {

// A land of the world map.
class Area : public Counted {
public:
    std::string getName() const;
};

}
