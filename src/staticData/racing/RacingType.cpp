/*
 * Builds a discipline's levels from records and prices the early end of a training. Each level
 * keeps a plain reference to its RacingType, so it must not be used after that is gone.
 */
#include "staticData/racing/RacingType.h"

#include "platform/base/Take.h"
#include "staticData/items/Price.h"

#include <cmath>

namespace quenbrook {

AnimalLevel::AnimalLevel(int levelId, const Value& record, const RacingType& data)
    : data(data), levelId(levelId), price(priceOf(record["its"])), forcePrice(priceOf(record["force_its"]))
{
    take(record, "val", val);
    take(record, "tm", time);
}

int AnimalLevel::getMoney2ForSpeedUp(int timeLeft) const
{
    if (!forcePrice || time == 0)
        return 0;
    // Rounded up from a double: with a price of 10 for 3600 seconds, 900 left make 2.5, so 3.
    return static_cast<int>(std::ceil(double(timeLeft) * forcePrice->getCount() / time));
}

RacingType::RacingType(int propertyId, const Value& record) : propertyId(propertyId)
{
    const Value records = record["levels"];
    for (const std::string& key : records.keysByNumber())
        levels.push_back(make<AnimalLevel>(Value(key).toInt(), records[key], *this));
}

const AnimalLevel* RacingType::getLevelById(int id) const
{
    // The id is used as a position, so the keys must run from 1 without gaps.
    return id >= 1 && id <= static_cast<int>(levels.size()) ? levels[id - 1].get() : nullptr;
}

const AnimalLevel* RacingType::getMaxLevel() const
{
    return levels.empty() ? nullptr : levels.back().get();
}

}
