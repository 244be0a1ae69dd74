#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// What the game tells its players.
class News : public Disposable {
public:
    void update(const Value& news);
};

}
