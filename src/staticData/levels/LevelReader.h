/*
 * Declares the reader that builds a Level step by step and hands it out at the end.
 */
#pragma once

#include "staticData/levels/Level.h"

namespace quenbrook {

// Reads one level record.
class LevelReader {
public:
    explicit LevelReader(const Value& record) : record(record) {}

    Ref<Level> read();

private:
    void readGrid();
    void addSpawners(const std::vector<LevelCell*>& candidates);
    void readColors();
    void readSpawnQueue();
    void readMechanics();
    void readSpawnGroups();
    void readBoosts();
    void readTutorial();

    // Not a copy: the record must outlive the reader.
    const Value& record;
    Ref<Level> level;
};

}
