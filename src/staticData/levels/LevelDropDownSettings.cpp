/*
 * Holds a level's drop-down rules and lists of its collector and generator cells. The lists are
 * filled only by their update methods, which must run again after those cells change.
 */
#include "staticData/levels/LevelDropDownSettings.h"

#include "staticData/levels/Level.h"

namespace quenbrook {

void LevelDropDownSettings::updateByAmf(const Value& record)
{
    interval = record["interval"].toInt();
    maxCount = record["maxCount"].toInt();
    spawnAfterCollect = record["spawnAfterCollect"].toInt();
}

void LevelDropDownSettings::updateDropDownCollectors()
{
    dropDownCollectors = level.getDropDownCollectorsCells();
}

void LevelDropDownSettings::updateGenerateCells()
{
    generateCells = level.getDropDownGeneratorCells();
}

}
