#pragma once

#include "staticData/items/ItemCount.h"

#include <string>
#include <vector>

namespace quenbrook {

class RacingType;

// How well a pet can do in one discipline, and what the training costs that leads there.
class AnimalLevel : public Counted {
public:
    AnimalLevel(int levelId, const Value& record, const RacingType& data);

    const RacingType& getData() const { return data; }
    int getLevelId() const { return levelId; }
    // What it adds to an award, in percent.
    int getVal() const { return val; }

    // The training: seconds, what it costs to begin, and to end it at once. The first level has no prices.
    uint32_t getTime() const { return time; }
    ItemCount* getPrice() const { return price.get(); }
    ItemCount* getForcePrice() const { return forcePrice.get(); }
    // The part of the price for the time that is left.
    int getMoney2ForSpeedUp(int timeLeft) const;

private:
    const RacingType& data;
    int levelId;
    int val = 0;
    uint32_t time = 0;
    Ref<ItemCount> price;
    Ref<ItemCount> forcePrice;
};

// One discipline of one pet, with its levels from 1.
class RacingType : public Counted {
public:
    RacingType(int propertyId, const Value& record);

    // Also the type of the races in which it counts.
    int getPropertyId() const { return propertyId; }
    // None for a level that there isn't.
    const AnimalLevel* getLevelById(int id) const;
    const AnimalLevel* getMaxLevel() const;

private:
    int propertyId;
    std::vector<Ref<AnimalLevel>> levels;
};

}
