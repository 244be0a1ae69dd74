/*
 * Holds the level of each of a pet's properties and the training that is under way, and announces
 * each update that brings data.
 */
#include "userData/racing/RacingAnimal.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"

namespace quenbrook {

RacingAnimal::RacingAnimal(Ref<AnimalData> data) : data(std::move(data))
{
    // Each property starts at level 1. The order must match the data's list, because update pairs
    // the two by index.
    for (const Ref<RacingType>& property : this->data->getProperties())
        properties.push_back(property->getLevelById(1));
}

void RacingAnimal::update(const Value& animals)
{
    if (!animals.isPresent())
        return;
    const std::string id = std::to_string(getId());
    // A positive flag means bought and a negative one not bought; 0 or a missing key changes
    // nothing.
    if (int flag = animals["id:" + id].toInt(); flag != 0)
        bought = flag > 0;
    for (size_t i = 0; i < properties.size(); ++i) {
        const RacingType& property = *data->getProperties()[i];
        const int propertyId = property.getPropertyId();
        const std::string key = id + ":" + std::to_string(propertyId);
        // The latest end is the training that goes on. That one may also end sooner than it was to.
        const Value end = animals["tm:" + key];
        // With property 2 training until 500, an end of 300 is accepted for property 2 but ignored
        // for property 3, while 700 for property 3 takes over.
        if (end.isPresent() && (end.toUint() > upgradeEnd || propertyId == upgradingId)) {
            upgradingId = propertyId;
            upgradeEnd = end.toUint();
        }
        if (const AnimalLevel* level = property.getLevelById(animals["lvl:" + key].toInt()))
            properties[i] = level;
    }
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATE_ANIMAL));
}

const AnimalLevel* RacingAnimal::getPropertyById(int propertyId) const
{
    // Relies on ids that count from 1 in list order: id 3 is at index 2.
    const bool isThere = propertyId >= 1 && propertyId <= static_cast<int>(properties.size());
    return isThere ? properties[propertyId - 1] : nullptr;
}

int RacingAnimal::getTimeLeft() const
{
    return GameTimer::secondsUntil(upgradeEnd);
}

}
