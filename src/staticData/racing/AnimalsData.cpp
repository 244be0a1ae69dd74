/*
 * Reads the pets and what each can learn, going through the keys by number, and finds a pet by id.
 */
#include "staticData/racing/AnimalsData.h"

#include "localization/Localization.h"
#include "platform/base/Take.h"
#include "staticData/Records.h"
#include "staticData/items/Price.h"

namespace quenbrook {

AnimalData::AnimalData(const Value& record) : price(priceOf(record["its"]))
{
    take(record, "id", id);
    take(record, "#id", name);
    const Value upgrade = record["upgrade"];
    // The place in the list follows the order of the keys, and getPropertyById counts on it.
    for (const std::string& key : upgrade.keysByNumber())
        properties.push_back(make<RacingType>(Value(key).toInt(), upgrade[key]));
}

std::string AnimalData::getNickname() const
{
    return $("animal_name_" + std::to_string(id));
}

const RacingType* AnimalData::getPropertyById(int propertyId) const
{
    // The id is a place counted from 1: with three properties, 3 gives properties[2], while 0 and
    // 4 give none. So the upgrade keys must run from 1 without gaps.
    const bool isThere = propertyId >= 1 && propertyId <= static_cast<int>(properties.size());
    return isThere ? properties[propertyId - 1].get() : nullptr;
}

AnimalsData::AnimalsData(const Value& records)
{
    for (const std::string& key : records.keysByNumber())
        all.push_back(make<AnimalData>(records[key]));
}

AnimalData* AnimalsData::getById(int id) const
{
    return firstById(all, id);
}

}
