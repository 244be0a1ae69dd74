#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The communities that the last search found.
class CommunitiesBySearch : public Disposable {
public:
    void update(const Value& global);
};

}
