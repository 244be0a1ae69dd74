#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <vector>

namespace quenbrook {

// One player level: the experience it takes from the level before, and the energy that reaching it gives.
class GameLevel {
public:
    explicit GameLevel(const Value& record);

    int getExp() const { return exp; }
    int getLevel() const { return level; }
    int getEnergy() const { return energy; }

private:
    int exp;
    int level;
    int energy;
};

class GameLevels : public Counted {
public:
    explicit GameLevels(const Value& records);

    // The last row answers for every level beyond the table.
    const GameLevel* getGameLevelById(int level) const;
    const std::vector<GameLevel>& getAll() const { return all; }

private:
    std::vector<GameLevel> all;
};

}
