#pragma once

#include "game/pvp/PVPLevelData.h"
#include "staticData/items/ItemCount.h"
#include "userData/Player.h"

namespace quenbrook {

// Whose recorded run is played against.
class PVPFoePlayer : public Player {
public:
    PVPFoePlayer(const Value& record, const Value& boosts);

    // What he took into his run.
    const ItemCounts& getBoosts() const { return boosts; }

private:
    ItemCounts boosts;
};

// A duel as the server sets it up: the opponent's run and the levels that both play, one after the other in a
// ring. Each further level counts once more.
class PVPFightData : public Counted {
public:
    explicit PVPFightData(const Value& reply);
    ~PVPFightData() override;

    PVPFoePlayer& getFoe() const { return *foe; }
    // For all levels together.
    int getMoves() const { return moves; }
    const std::vector<Ref<PVPLevelData>>& getLevels() const { return levels; }
    int getStartLevelIndex() const { return startLevelIndex; }

    // The opponent after so many moves, of which no more count than the duel has. A record without any gives
    // nothing.
    int getScoreByMove(int move) const;
    int getMultByMove(int move) const;
    int getFoeCurrentLevelId(int move) const;
    std::vector<Ref<Item>> getBoostsByMove(int move) const;

private:
    // An entry of the record in its place in the duel.
    struct Entry {
        const PVPLevelData* level;
        const PVPLevelMove* move;
        int mult;
    };
    void followRing();
    const Entry* entryAt(int position) const;

    Ref<PVPFoePlayer> foe;
    int moves;
    std::vector<Ref<PVPLevelData>> levels;
    int startLevelIndex;
    std::vector<Entry> entries;
    // Totals after each move.
    std::vector<int> scores;
};

}
