#pragma once

#include "platform/base/Disposable.h"
#include "userData/racing/RacingAnimal.h"

namespace quenbrook {

// The pets that run for the player, bought or not.
class RacingAnimals : public Disposable {
public:
    // It runs in a race that goes on.
    static bool isUsing(const RacingAnimal& animal);

    const std::vector<Ref<RacingAnimal>>& getAll() const { return all; }
    RacingAnimal* getById(int id) const;
    // None while no pet learns anything.
    RacingAnimal* getCurrentUpgradingAnimal() const;

    // Pets without an "id:" entry stay as they are.
    void update(const Value& animals);

protected:
    void onMade() override;

private:
    std::vector<Ref<RacingAnimal>> all;
};

}
