#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <vector>

namespace quenbrook {

class Level;
class LevelCell;

// How drop-down pieces come in: after so many moves, or after one was collected.
class LevelDropDownSettings {
public:
    explicit LevelDropDownSettings(const Level& level) : level(level) {}

    void updateByAmf(const Value& record);
    // The cells are those of the grid at the time of the call.
    void updateDropDownCollectors();
    void updateGenerateCells();

    int getInterval() const { return interval; }
    void setInterval(int value) { interval = value; }
    int getMaxCount() const { return maxCount; }
    void setMaxCount(int value) { maxCount = value; }
    int getMovesSpawnAfterCollect() const { return spawnAfterCollect; }
    void setMovesSpawnAfterCollect(int value) { spawnAfterCollect = value; }
    const std::vector<Ref<LevelCell>>& getDropDownCollectors() const { return dropDownCollectors; }
    const std::vector<Ref<LevelCell>>& getGenerateCells() const { return generateCells; }

private:
    const Level& level;
    int interval = 0;
    int maxCount = 0;
    int spawnAfterCollect = 0;
    std::vector<Ref<LevelCell>> generateCells;
    std::vector<Ref<LevelCell>> dropDownCollectors;
};

}
