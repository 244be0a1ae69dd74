/*
 * Holds one RacingAnimal for each pet in the static data, made in onMade, and hands the server's
 * record on to the pets it names. Lookups give plain pointers into that list, or null when nothing
 * matches.
 */
#include "userData/racing/RacingAnimals.h"

#include "core/Game.h"
#include "platform/base/Text.h"
#include "staticData/Records.h"
#include "staticData/StaticData.h"
#include "userData/UserData.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {

void RacingAnimals::onMade()
{
    Disposable::onMade();
    for (const Ref<AnimalData>& data : Game::getStaticData()->getAnimalData()->getAll())
        all.push_back(make<RacingAnimal>(data));
}

bool RacingAnimals::isUsing(const RacingAnimal& animal)
{
    const UserData& user = *Game::getUser();
    const RacingCommunity* racing = user.getGlobalRacing()->getMyRacing();
    // With no race, or a player who isn't a member of it, this is null and the answer is false.
    const RacingParticipant* me = racing ? racing->getUser(user.getUid()) : nullptr;
    return me && racing->getTimeLeft() > 0 && me->getAnimalId() == animal.getId();
}

RacingAnimal* RacingAnimals::getById(int id) const
{
    return firstById(all, id);
}

RacingAnimal* RacingAnimals::getCurrentUpgradingAnimal() const
{
    for (const Ref<RacingAnimal>& animal : all)
        if (animal->underUpgrade())
            return animal.get();
    return nullptr;
}

void RacingAnimals::update(const Value& animals)
{
    // A key such as "id:3" only tells which pet to update; that pet then gets the whole record.
    for (const std::string& key : animals.keys()) {
        const std::vector<std::string> parts = split(key, ":");
        if (parts.size() != 2 || parts[0] != "id")
            continue;
        if (RacingAnimal* animal = getById(Value(parts[1]).toInt()))
            animal->update(animals);
    }
}

}
