#pragma once

#include "platform/base/Ref.h"
#include <string>

namespace quenbrook {

// A way in which a place can be played.
class MapMode : public Counted {
public:
    std::string getName() const;
};

}
