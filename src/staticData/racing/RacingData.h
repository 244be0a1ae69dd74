#pragma once

#include "staticData/items/ItemCount.h"
#include "staticData/racing/RacingThresholds.h"

#include <string>

namespace quenbrook {

// The rules of a race depend on the league of the communities that run in it.
class RacingLeague : public Counted {
public:
    explicit RacingLeague(const Value& record);
    ~RacingLeague() override;

    int getId() const { return id; }
    // The key of its name.
    const std::string& getName() const { return name; }
    int getMaxCommunitiesCount() const { return maxCommunities; }

    // Tasks
    int maxTasksCount() const { return maxTasks; }
    // How many a member may take in one race, before buying more.
    int taskCountForUser() const { return maxUserTasks; }
    const ItemCount& getAdditionSlotPrice() const { return *additionSlotPrice; }
    // How many seconds a slot of the board rests, and what it costs to skip all of them.
    int getCooldownTime() const { return cooldownTime; }
    const ItemCount& getCooldownForcePrice() const { return *cooldownForcePrice; }

    // Rewards
    const ItemCount& getMixPrice() const { return *mixPrice; }
    // For so many active members; none where the league has no table for them.
    const RacingThresholds* getThresholdsByUsersCount(int count) const;

private:
    int id = 0;
    std::string name;
    int maxCommunities = 0;
    int maxTasks = 0;
    int maxUserTasks = 0;
    int cooldownTime = 0;
    Ref<ItemCount> additionSlotPrice;
    Ref<ItemCount> cooldownForcePrice;
    Ref<ItemCount> mixPrice;
    // By number of members: the first one is empty.
    std::vector<RacingThresholds> thresholds;
};

// The leagues of races between communities, the lowest first.
class RacingData : public Counted {
public:
    explicit RacingData(const Value& records);

    const std::vector<Ref<RacingLeague>>& getLeagues() const { return leagues; }
    RacingLeague* getLeagueById(int id) const;

private:
    std::vector<Ref<RacingLeague>> leagues;
};

}
