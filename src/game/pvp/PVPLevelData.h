#pragma once

#include "staticData/items/Item.h"

#include <vector>

namespace quenbrook {

class Level;

// What the opponent had done after so many moves.
struct PVPLevelMove {
    // 0 is the level's start.
    int id = 0;
    // What the last move brought.
    int score = 0;
    // What he used before his next move.
    std::vector<Ref<Item>> boostUsed = {};
};

// A level that an opponent played, move by move.
class PVPLevelData : public Counted {
public:
    // The level joins those that the game knows.
    PVPLevelData(const Value& level, const Value& result);
    ~PVPLevelData() override;

    Level* getLevel() const { return level.get(); }
    const std::vector<PVPLevelMove>& getMoves() const { return moves; }
    // None behind the last one.
    const PVPLevelMove* getMovesById(int id) const;

private:
    void readBoost(const std::string& use);

    Ref<Level> level;
    std::vector<PVPLevelMove> moves;
};

}
