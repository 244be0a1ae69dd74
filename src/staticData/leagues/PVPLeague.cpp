/*
 * Builds one league from its server record and answers lookups by step or place. The constructor
 * resolves the entry item and the step drops through the game's static data, so items and drops
 * must be available there before a league is made. The tables are read through at, which makes a
 * missing key count as 0.
 */
#include "staticData/leagues/PVPLeague.h"

#include "core/Game.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"

namespace quenbrook {

PVPLeague::PVPLeague(const Value& record)
    : id(record["id"].toInt()),
      desc(record["desc"].text().value_or("")),
      enterItemCount(
          make<ItemCount>(Ref(Game::getStaticData()->getItems()->getById(record["enter_item"].toInt())),
                          record["enter_cost"].toInt())),
      duration(record["duration"].toInt()),
      enterTime(record["enter_time"].toInt()),
      steps(record["st"].toInt()),
      stepTurns(numbersOf(record["st_turn"])),
      rewardType(numbersOf(record["st_rwrd_type"])),
      winPlaces(numbersOf(record["place_medal"])),
      moneyPlaces(numbersOf(record["place_money1"])),
      diamondPlaces(numbersOf(record["place_money2"]))
{
    // The levels keep the order in which the entries come, so an index into the list need not
    // match a step number.
    for (const auto& [step, dropId] : record["st_rwrd"].entries())
        levels.push_back(
            {Value(step).toInt(), Ref(Game::getStaticData()->getDrops()->getById(dropId.toInt()))});
}

PVPLeague::~PVPLeague() = default;

PVPLeague::Numbers PVPLeague::numbersOf(const Value& record)
{
    Numbers numbers;
    for (const auto& [key, number] : record.entries())
        numbers[Value(key).toInt()] = number.toInt();
    return numbers;
}

int PVPLeague::at(const Numbers& numbers, int key)
{
    // Looks up without operator[], which would insert the missing key and cannot be used on a
    // const map.
    auto found = numbers.find(key);
    return found == numbers.end() ? 0 : found->second;
}

std::string PVPLeague::getName() const
{
    return $("league_name_" + std::to_string(id));
}

}
