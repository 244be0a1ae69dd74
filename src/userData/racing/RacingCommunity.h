#pragma once

#include "staticData/items/ItemCount.h"
#include "userData/community/CommunitiesEmblem.h"
#include "userData/racing/NewRacingTask.h"
#include "userData/racing/RacingParticipant.h"

#include <map>

namespace quenbrook {

class RacingLeague;

// A community in the race. Of the player's own one the server also tells the board with its tasks, the place,
// and what the player has won.
class RacingCommunity : public Counted {
public:
    using Uids = std::vector<std::string>;
    using Tasks = std::vector<Ref<ActiveRacingTask>>;

    RacingCommunity(std::string id, std::string cid);
    ~RacingCommunity() override;

    // The `global` part of a reply. What it doesn't name stays as it is.
    void update(const Value& global);

    const std::string& getCid() const { return cid; }
    // Its number in the race, from "1".
    const std::string& getId() const { return rid; }
    const std::string& getName() const { return commName; }
    const CommunitiesEmblem& getEmblem() const { return embleme; }
    // None only where the static data has no leagues.
    RacingLeague* getLeague() const { return league.get(); }
    int getLid() const;
    // The player belongs to it.
    bool isMine() const;

    // Server seconds. 0 left stands for a race that is over, or not known.
    uint32_t getEndTime() const { return endTime; }
    uint32_t getTimeLeft() const;

    // In stars. Where the server tells none, it is the sum of all tasks that are done.
    int getScore() const;
    int getPlace() const;

    // All members in the race
    const Uids& getParticipants() const { return participants; }
    // Those whose tasks count.
    const Uids& getActiveParticipants() const { return activeParticipants; }
    bool isActiveParticipant(const std::string& uid) const;
    RacingParticipant* getUser(const std::string& uid) const;
    // All members by score, but the player first. A player who doesn't take part comes last in their own
    // community, unless `checkMe` is set.
    Uids getSortedActiveParticipants(bool checkMe = false) const;

    // Tasks: those of the board, and those that are being done, the player's first.
    const std::vector<Ref<NewRacingTask>>& getAllNewTasks() const { return allNew; }
    Tasks getAllActiveTasks() const;
    bool usersCurrentTaskIsExist(const std::string& uid) const;
    // How many the player may take in this race, and how many are left.
    int maxTasksCount() const;
    int availableTasksCount() const;
    int additionSlotCount() const { return additionalSlot; }
    // What it costs that a slot of the board need not rest any more.
    int getMoney2ForSpeedUp(uint32_t timeLeft) const;

    // The player's rewards; none until the server has told them
    const ItemCounts* getResultReward() const { return resultReward ? &*resultReward : nullptr; }
    // One list to choose from for each threshold that was reached.
    const std::vector<ItemCounts>* getThresholdReward() const
    {
        return thresholdsReward ? &*thresholdsReward : nullptr;
    }
    // The server has worked the results out.
    bool isCounted() const { return counted; }
    void setCounted(bool value) { counted = value; }
    bool isResultRewardTaken() const { return resultRewardTaken; }
    void setResultRewardTaken(bool value) { resultRewardTaken = value; }
    // Who wasn't active has none to take.
    bool isThresholdsRewardTaken() const;
    void setThresholdsRewardTaken(bool value) { thresholdRewardTaken = value; }
    // Something is waiting for the player.
    bool hasRewardToTake() const;

private:
    bool updateRace(const Value& race);
    void updateParticipants(const Value& race);
    void updateAnimals(const std::string& text) const;
    void updateTasks(const Value& tasks);
    void updateTasksOf(const std::string& uid, const Value& tasks);
    void updateMine(const Value& tasks);
    void updateThresholdRewards(const Value& tasks, const std::string& uid);
    void dispatchUpdate();

    std::string rid;
    std::string cid;
    std::string commName;
    CommunitiesEmblem embleme;
    Ref<RacingLeague> league;
    int place = 0;
    int score = 0;
    uint32_t endTime = 0;
    Uids participants;
    Uids activeParticipants;
    std::map<std::string, Ref<RacingParticipant>> users;
    std::vector<Ref<NewRacingTask>> allNew;
    int additionalSlot = 0;
    std::optional<ItemCounts> resultReward;
    std::optional<std::vector<ItemCounts>> thresholdsReward;
    bool counted = false;
    bool resultRewardTaken = false;
    bool thresholdRewardTaken = false;
};

}
