#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// When races begin and end.
class RacingSchedules : public Disposable {
public:
    void update(const Value& global);
};

}
