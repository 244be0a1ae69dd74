#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

class RacingAnimal;

// The pets that run for the player.
class RacingAnimals : public Disposable {
public:
    RacingAnimal* getCurrentUpgradingAnimal() const;
    void update(const Value& animals);
};

}
