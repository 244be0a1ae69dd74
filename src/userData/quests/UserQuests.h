#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Promise.h"
#include "platform/base/Value.h"
#include "userData/quests/UserQuest.h"

#include <functional>
#include <map>
#include <vector>

namespace quenbrook {

class Area;
class Item;
class Map;
class Phenomen;
class QuestGroup;
class UserMap;
class UserMonster;

// The player's quest book: which quest each group holds now, how far its tasks are, and which prizes wait.
// The server keeps the truth; the book ends finished quests and asks for the next ones by itself.
class UserQuests : public Disposable {
public:
    // What a group stands at: its present quest or, without one, the last finished one.
    struct GroupState {
        UserQuest* userQuest = nullptr;
        Quest* lastFinished = nullptr;
    };

    UserQuests();
    ~UserQuests() override;

    // The present quests, by group id. Single ones are none when there is no such.
    std::vector<Ref<UserQuest>> getAll() const;
    UserQuest* getByGroup(const QuestGroup& group) const;
    UserQuest* getActiveQuestById(int questId) const;
    // Those whose prizes wait, in order of arrival.
    const std::vector<Ref<UserQuest>>& getFinishedQuests() const { return finishedQuests; }
    // Present or with its prize waiting.
    UserQuest* getUserQuestById(int questId) const;
    GroupState getQuestByGroup(const QuestGroup& group) const;
    Quest* getLastFinishedByGroup(const QuestGroup& group) const;
    // In the order of the quest column, without those of offers.
    std::vector<Ref<UserQuest>> getAllWithFinishedQuests() const;

    // What the player does with them. Changes come with the reply.
    Promise<bool> questActivate(UserQuest& userQuest);
    // The player's state takes the reply over only with `userDataChange`.
    void questEnd(const std::vector<int>& questGroupIds, bool userDataChange = true,
                  Callback<const Value&> onReply = {});
    // The player's state stays as it was: the callback decides when that changes.
    void questPrize(int questId, Callback<const Value&> callback = {});
    void onQuestTimeOut(UserQuest&) {}

    // Progress that only the client sees
    void onGetItem(int itemId, int count);
    void onChangeArea(const Area& area);
    void onShareAboutGame();
    void onInviteFriend();
    void onGroupVisited();
    void onVisitFriend();
    void checkFinishedTasks();

    // Replies. With force the quest book is looked through although there is no news.
    void update(const Value& quests, bool force = false);
    void updateFinished(const Value& quests);

    // Tell the server which open tasks a request advances.
    void addParamsToMapStart(const UserMap* userMap, const UserMonster* monster,
                             const Value& arguments) const;
    void addParamsToMapEndQuery(const UserMap& userMap, int stars, const Value& arguments) const;
    void addParamsToAttackMonsterQuery(int monsterId, const Value& arguments) const;
    void addParamsToPhenomenQuery(const UserMap& userMap, const Value& arguments) const;
    void addParamsToChangeMode(const Value& arguments) const;
    void addParamsToItemUseQuery(const Item& item, const Value& arguments) const;
    void addParamsToItemBuyQuery(const Item& item, const Value& arguments) const;
    void addParamsToChargeCollectionQuery(int collectionId, const Value& arguments) const;
    void addParamsToPlayLottery(const Value& arguments) const;
    void addParamsToGetOfferChestQuery(const Value& arguments) const;
    void addParamsToFriendPhenomenQuery(const Phenomen* phenomenon, int mapId, const Value& arguments) const;
    void addParamsToWakeUpQuery(const std::string& friendUid, const Value& arguments) const;
    void addParamsToGetRunesQuery(const Value& arguments) const;
    void addParamsFeedRunesMonsterQuery(int monsterId, const Value& arguments) const;

    // Quests that wait to be taken and that this would bring on
    std::vector<Ref<UserQuest>> getQuestsToActivateByUserMap(const UserMap& userMap) const;
    std::vector<Ref<UserQuest>> getQuestsToActivateByUserMonster(const UserMonster& userMonster) const;
    UserQuest* getPortalQuest() const;

    // The first task for this, finished or not; or none.
    UserQuestTask* getTaskByMap(const UserQuest& userQuest, const UserMap& userMap) const;
    UserQuestTask* getTaskByMonster(const UserQuest& userQuest, const UserMonster& userMonster) const;
    // Of a quest that was taken. See `TaskType`.
    UserQuestTask* getTaskByType(int type) const;
    bool isQuestByType(int type) const { return getTaskByType(type) != nullptr; }

    // What unfinished quests want from a place and its modes
    UserQuest* getMainQuestForMapNotCurrentMode(const UserMap& userMap) const;
    UserQuest* getQuestForMapMode(const Map& map, const MapMode& mapMode) const;
    static bool isMapNeedToTask(const Task& task, const Map& map, const MapMode& mode);
    std::vector<Ref<Item>> getMapDropItems(int mapId) const;

    // Main quests and the places that they name
    std::vector<Ref<UserQuest>> getMainQuests() const;
    bool isMainQuestUserMap(const UserMap& userMap) const;
    UserQuest* getMainQuestWithUserMap() const;
    UserMap* getMainQuestUserMap() const;

    // The first quest with an unfinished task that needs the item, or none.
    Quest* hasItemInActiveTasks(const Item& item) const;
    static void sortNeededFirst(std::vector<Ref<Item>>& items);

    // How far a group is
    std::vector<Ref<UserQuest>> getQuestsByGroup(int groupId) const;
    bool isQuestFinished(const Quest& quest) const;
    bool wasInited(const Quest& quest) const;
    bool wasTaken(const Quest& quest) const;
    bool isGroupFinished(const QuestGroup& group) const;

private:
    struct Line {
        Ref<QuestGroup> group;
        Ref<UserQuest> present;
        Ref<Quest> lastFinished;
    };

    const Line* lineOf(const QuestGroup* group) const;
    Line* lineOf(const QuestGroup* group);

    // Replies
    void updateGroup(Line& line, int questId, const Value& quests);
    void replaceQuest(Line& line, Quest& quest, const Value& quests);
    void skipInactive(Line& line, Quest& quest);
    Ref<UserQuest> finish(int questId);

    // The automatic flow
    void endFinished();
    void fillGroups();
    void startQuests(const std::vector<Ref<Quest>>& quests);
    void reportProgress(const UserQuestTask& task, int count = 1, Callback<> onReported = {});
    void reportFirst(int type, Callback<> onReported = {});
    void waitToFinished();

    // Unfinished ones of quests that were taken.
    std::vector<Ref<UserQuestTask>> activeTasks(const std::function<bool(const Task&)>& test) const;

    // By group id.
    std::map<int, Line> lines;
    std::vector<Ref<UserQuest>> finishedQuests;
    // A request of the automatic flow is on its way.
    bool isQueryOnEndQuests = false;
    bool sendQuestInit = false;
    // Until the quests that were ended last wait for their prize.
    Promise<> finished = Promise<>::resolved();
};

}
