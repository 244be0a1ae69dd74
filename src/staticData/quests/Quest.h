#pragma once

#include "platform/base/Ref.h"

#include <string>

namespace quenbrook {

class Quest : public Counted {
public:
    std::string getName() const;
};

}
