#pragma once

#include "staticData/racing/RacingType.h"

namespace quenbrook {

// A pet that can be bought, with what it can learn.
class AnimalData : public Counted {
public:
    explicit AnimalData(const Value& record);

    int getId() const { return id; }
    const std::string& getName() const { return name; }
    // What players call it.
    std::string getNickname() const;
    // None for a pet that is free.
    ItemCount* getPrice() const { return price.get(); }
    const std::vector<Ref<RacingType>>& getProperties() const { return properties; }
    // By discipline, from 1. None for one that there isn't.
    const RacingType* getPropertyById(int propertyId) const;

private:
    int id = 0;
    std::string name;
    Ref<ItemCount> price;
    std::vector<Ref<RacingType>> properties;
};

// The pets that run in races, from 1.
class AnimalsData : public Counted {
public:
    explicit AnimalsData(const Value& records);

    const std::vector<Ref<AnimalData>>& getAll() const { return all; }
    AnimalData* getById(int id) const;

private:
    std::vector<Ref<AnimalData>> all;
};

}
