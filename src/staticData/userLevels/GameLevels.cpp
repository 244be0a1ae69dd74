/*
 * Reads the table of player levels and finds a level's row by a search from the front.
 */
#include "staticData/userLevels/GameLevels.h"

namespace quenbrook {

GameLevel::GameLevel(const Value& record)
    : exp(record["exp"].toInt()), level(record["id"].toInt()), energy(record["energy"].toInt())
{
}

GameLevels::GameLevels(const Value& records)
{
    for (const Value& record : records.values())
        all.emplace_back(record);
}

const GameLevel* GameLevels::getGameLevelById(int level) const
{
    for (const GameLevel& row : all)
        if (row.getLevel() == level)
            return &row;
    // Also reached for a level below the first row or in a gap, not just past the end.
    return all.empty() ? nullptr : &all.back();
}

}
