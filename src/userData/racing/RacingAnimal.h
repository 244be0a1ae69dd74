#pragma once

#include "staticData/racing/AnimalsData.h"

namespace quenbrook {

// A pet as the player has it: bought or not, what it has learned, and what it is learning.
class RacingAnimal : public Counted {
public:
    explicit RacingAnimal(Ref<AnimalData> data);

    // The whole record of the player's pets.
    void update(const Value& animals);

    const AnimalData& getData() const { return *data; }
    int getId() const { return data->getId(); }
    bool isBought() const { return bought; }

    // Its level in each discipline. One that is being learned already counts here.
    const std::vector<const AnimalLevel*>& getProperties() const { return properties; }
    const AnimalLevel* getPropertyById(int propertyId) const;

    // The discipline of the last training; whether it still goes on, only the time tells.
    int getUpgradingId() const { return upgradingId; }
    bool underUpgrade() const { return getTimeLeft() > 0; }
    // Seconds
    int getTimeLeft() const;

private:
    Ref<AnimalData> data;
    bool bought = false;
    std::vector<const AnimalLevel*> properties;
    int upgradingId = 0;
    // Server seconds
    uint32_t upgradeEnd = 0;
};

}
