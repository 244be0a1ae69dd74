#pragma once

#include "social/request/Query.h"
#include "userData/racing/RacingCommunity.h"

namespace quenbrook {

// The race of the player's community. Hold no entry of it for long: replies and messages change them at any
// moment, and another race has others.
class GlobalRacing : public Disposable {
public:
    using OnReply = Callback<const Value&>;
    using Communities = std::vector<Ref<RacingCommunity>>;

    // Rewards, see `getReward`
    static constexpr auto GENERATE_REWARD = "cmmntgenrwrd";
    static constexpr auto GET_RESULT_REWARD = "cmmntrwrd";
    static constexpr auto GET_THRESHOLD_REWARD = "cmmntrwrdthr";
    static constexpr auto MIX_REWARD = "cmmntgenrwrd2";

    void update(const Value& global);

    // By score, the best first.
    const Communities& getAll() const { return sortedAll; }
    RacingCommunity* getMyRacing() const;
    RacingCommunity* getRacingByCid(const std::string& cid) const;
    // From 1; 0 when it isn't in the race.
    int getPlaceByCid(const std::string& cid) const;
    // The discipline of the pets that counts.
    int getTypeId() const { return rType; }

    // The player has left the community that runs.
    void resetMyRacing();

    // The race window, or what comes before it: rewards of the last race that wait to be taken.
    static void showRacingWindow(bool forTakePrize = false);
    // Whether it opened something.
    bool checkOnStart();
    // Runs for the community with this pet. Nothing happens while no race is on.
    static void takeInitRace(int animalId, OnReply callback = {});

    // Tasks. For the actions see `RacingTask`. Another member may have been quicker: then the player is told so
    // and nothing is called back.
    static void taskAction(const std::string& action, const RacingTask& task, Callback<> callback = {},
                           int countForSpeedUp = 0);
    // The player has done the running one.
    static void takeEndRequest();

    static void getCommunityInfo(const std::string& cid, const std::string& raceId, OnReply callback = {});
    // `skip` and `its` have a part for each threshold: the number of the choice, if any, and "|".
    static void getReward(const std::string& rewardType, const std::string& windowName, OnReply callback = {},
                          const std::string& skip = {}, const std::string& its = {});

private:
    void subscribe(const Value& channel);
    void unsubscribe();
    // The last new one, or none.
    Ref<RacingCommunity> updateCommunities(const Value& race);
    void generateReward();
    void getPrize() const;
    // False when the race window may open.
    bool showResults(RacingCommunity& mine);

    // Of the race that the communities belong to.
    std::string id;
    Communities all;
    Communities sortedAll;
    int rType = 1;
    std::string channelName;
    std::string channelDB;
};

}
