/*
 * Keeps the numbers and spawn cells for climbing monsters of one level. The numbers come from a
 * record or the setters, the cells from the level's grid, and neither update touches the other's
 * fields.
 */
#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <vector>

namespace quenbrook {

class Level;
class LevelCell;

// How climbing monsters come in.
class LevelMoveUpSettings {
public:
    explicit LevelMoveUpSettings(const Level& level) : level(level) {}

    void updateByAmf(const Value& record);
    // The cells are those of the grid at the time of the call.
    void updateGenerateCells();

    int getStartCount() const { return startCount; }
    void setStartCount(int value) { startCount = value; }
    int getMaxCount() const { return maxCount; }
    void setMaxCount(int value) { maxCount = value; }
    int getMovesSpawnAfterCollect() const { return spawnAfterCollect; }
    void setMovesSpawnAfterCollect(int value) { spawnAfterCollect = value; }
    const std::vector<Ref<LevelCell>>& getGenerateCells() const { return generateCells; }

private:
    // Not owned: the level must outlive these settings. A reference member also rules out
    // assigning one settings object to another.
    const Level& level;
    int startCount = 0;
    int maxCount = 0;
    int spawnAfterCollect = 0;
    std::vector<Ref<LevelCell>> generateCells;
};

}
