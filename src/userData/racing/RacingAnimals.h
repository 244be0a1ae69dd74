#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The pets that run for the player.
class RacingAnimals : public Disposable {
public:
    void update(const Value& animals);
};

}
