#include "userData/racing/RacingAnimals.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void RacingAnimals::update(const Value&)
{
    notBuiltYet("RacingAnimals.update");
}

RacingAnimal* RacingAnimals::getCurrentUpgradingAnimal() const
{
    notBuiltYet("RacingAnimals.getCurrentUpgradingAnimal");
    return nullptr;
}

}
