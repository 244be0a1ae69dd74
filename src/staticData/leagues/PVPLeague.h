#pragma once

#include "staticData/drops/Drops.h"

#include <map>
#include <string>
#include <vector>

namespace quenbrook {

// A step of a league's path.
struct PVPLevel {
    int id = 0;
    // What a win pays there. None where the client doesn't know the bundle.
    Ref<Drop> drop = {};
};

// One league: what a duel costs, what the steps and the places of a room give.
class PVPLeague : public Counted {
public:
    explicit PVPLeague(const Value& record);
    ~PVPLeague() override;

    int getId() const { return id; }
    std::string getName() const;
    const std::string& getDesc() const { return desc; }
    // The price of a duel that isn't free.
    const ItemCount& getEnterItemCount() const { return *enterItemCount; }
    // Seconds: a room's life, and the wait for a free duel.
    int getDuration() const { return duration; }
    int getEnterTime() const { return enterTime; }

    // The steps, from 1
    int getSteps() const { return steps; }
    const std::vector<PVPLevel>& getLevels() const { return levels; }
    int getTurnsForStep(int step) const { return at(stepTurns, step); }
    // A chest, not a single item.
    bool isChestReward(int step) const { return at(rewardType, step) != 0; }

    // The places of a room, from 1
    bool isWinPlace(int place) const { return at(winPlaces, place) != 0; }
    // These go down a league.
    static bool isOutPlace(int place) { return place >= 13 && place <= 15; }
    int getMoneyForPlace(int place) const { return at(moneyPlaces, place); }
    int getDiamondsForPlace(int place) const { return at(diamondPlaces, place); }

private:
    // By step or place. Those that aren't there count as 0.
    using Numbers = std::map<int, int>;
    static Numbers numbersOf(const Value& record);
    static int at(const Numbers& numbers, int key);

    int id;
    std::string desc;
    Ref<ItemCount> enterItemCount;
    int duration;
    int enterTime;
    int steps;
    std::vector<PVPLevel> levels;
    Numbers stepTurns;
    Numbers rewardType;
    Numbers winPlaces;
    Numbers moneyPlaces;
    Numbers diamondPlaces;
};

}
