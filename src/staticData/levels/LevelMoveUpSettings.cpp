/*
 * Fills the move-up settings from two independent sources: the three numbers from a record, the
 * cells from the level's grid.
 */
#include "staticData/levels/LevelMoveUpSettings.h"

#include "staticData/levels/Level.h"

namespace quenbrook {

void LevelMoveUpSettings::updateByAmf(const Value& record)
{
    startCount = record["startCount"].toInt();
    maxCount = record["maxCount"].toInt();
    spawnAfterCollect = record["spawnAfterCollect"].toInt();
}

void LevelMoveUpSettings::updateGenerateCells()
{
    generateCells = level.getMonsterGeneratedCells();
}

}
