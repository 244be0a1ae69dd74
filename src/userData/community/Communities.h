#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The communities seen so far.
class Communities : public Disposable {
public:
    void update(const Value& global);
};

}
