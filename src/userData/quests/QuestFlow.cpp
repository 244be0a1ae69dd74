/*
 * Sends the quest queries, applies their replies to the player's data and turns events of the game
 * into progress reports. Each group has a line with its present quest and its last finished one.
 * endFinished deals with present quests that are done, and fillGroups asks for the next quest
 * where none is present. The flags isQueryOnEndQuests and sendQuestInit hold these two back while
 * their query is out.
 */
#include "core/Game.h"
#include "global/AMF.h"
#include "global/logs/Log.h"
#include "gui/quests/QuestsController.h"
#include "platform/base/Text.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/quests/Quests.h"
#include "userData/quests/UserQuests.h"

// How the quest book moves the server forward: each reply is the next step's news. The book must be ready for
// it before the player's state changes, which may ask for the next step at once.

namespace quenbrook {

namespace {

// Tasks that getting their item brings on.
bool isAboutGetting(const Task& task)
{
    // A task may need an item for another reason; onGetItem leaves those alone.
    switch (task.getType()) {
    case TaskType::FIND_ITEM:
    case TaskType::FIND_ITEM_ON_MAP:
    case TaskType::COLLECT_ITEMS_ON_MAP:
    case TaskType::PVP_FIND_PVE_ITEM:
    case TaskType::MONSTER_ITEMS:
        return true;
    default:
        return false;
    }
}

}

void UserQuests::endFinished()
{
    std::vector<int> toEnd;
    Ref<UserQuest> toActivate;
    for (const auto& [groupId, line] : lines) {
        if (!line.present || !line.present->isFinished())
            continue;
        // A finished quest that is ACTIVE has to be ended. One that is finished in another state
        // is activated first, and just one of those per call.
        if (line.present->getState() == UserQuestState::ACTIVE)
            toEnd.push_back(groupId);
        else if (!toActivate)
            toActivate = line.present;
    }
    // The activation raises the flag, so while its query is out the endings found in this pass
    // wait for a later call.
    if (toActivate && !isQueryOnEndQuests) {
        isQueryOnEndQuests = true;
        questActivate(*toActivate);
    }
    if (toEnd.empty() || isQueryOnEndQuests)
        return;
    isQueryOnEndQuests = true;
    Deferred<> ended;
    // Set before the query goes out, so that waitToFinished, called meanwhile, waits for this
    // batch. It resolves after the reply has changed the player's data.
    finished = ended.promise();
    questEnd(toEnd, true, Callback(this, [ended] { ended.resolve(); }));
}

Promise<bool> UserQuests::questActivate(UserQuest& userQuest)
{
    Deferred<bool> activated;
    const int groupId = userQuest.getQuest()->getGroup()->getId();
    Queries::questActivateRaw(groupId, Callback(this, [this, groupId, activated](const Value& reply) {
                                  log("[Activate Quest] group = " + std::to_string(groupId));
                                  // Lowered before changeUser, or an endFinished that the change
                                  // sets off would return without doing anything.
                                  isQueryOnEndQuests = false;
                                  AMF::changeUser(reply);
                                  activated.resolve(true);
                              }));
    return activated.promise();
}

void UserQuests::questEnd(const std::vector<int>& questGroupIds, bool userDataChange,
                          Callback<const Value&> onReply)
{
    // Groups 3 and 7 are sent in one query as "3,7".
    std::vector<std::string> ids;
    for (int id : questGroupIds)
        ids.push_back(std::to_string(id));
    Queries::questEndRaw(join(ids, ","), Callback(this, [this, userDataChange, onReply](const Value& reply) {
                             isQueryOnEndQuests = false;
                             // With false the player's data stays untouched here, and onReply gets
                             // the reply to deal with.
                             if (userDataChange)
                                 AMF::changeUser(reply);
                             onReply(reply);
                         }));
}

void UserQuests::questPrize(int questId, Callback<const Value&> callback)
{
    Queries::questPrizeRaw(questId, std::move(callback));
}

void UserQuests::fillGroups()
{
    if (sendQuestInit)
        return;
    std::vector<Ref<Quest>> picks;
    for (const auto& [groupId, line] : lines) {
        // A group gets a new quest only when nothing is present in its line. lastFinished may be
        // null here.
        if (line.present)
            continue;
        Quest* next =
            Game::getStaticData()->getQuests()->getNextQuestByGroup(*line.group, line.lastFinished.get());
        // If the next quest isn't available the group gets none; the one after it isn't tried.
        if (next && next->isAvailableInSoc())
            picks.push_back(Ref(next));
    }
    // The flag goes up only when there is something to send, since it is the reply that lowers it.
    if (picks.empty())
        return;
    sendQuestInit = true;
    startQuests(picks);
}

void UserQuests::startQuests(const std::vector<Ref<Quest>>& quests)
{
    std::vector<std::pair<int, int>> pairs;
    // The quest's id comes first and its group's second. Both are plain ints, so a swap would
    // still compile.
    for (const Ref<Quest>& quest : quests)
        pairs.emplace_back(quest->getId(), quest->getGroup()->getId());
    Queries::questInitRaw(pairs, false, Callback(this, [this](const Value& reply) {
                              sendQuestInit = false;
                              AMF::changeUser(reply);
                          }));
}

void UserQuests::reportProgress(const UserQuestTask& task, int count, Callback<> onReported)
{
    // The Ref keeps the quest alive until the reply, even if the book has dropped it by then. The
    // task itself isn't captured.
    auto onReply = [userQuest = Ref(task.getUserQuest()), onReported] {
        userQuest->checkFinishedTasks();
        onReported();
    };
    Queries::questProgress(task.getQuestGroupId(), task.getTask()->getId(), count, Callback(this, onReply));
}

void UserQuests::reportFirst(int type, Callback<> onReported)
{
    // Only the first matching task moves on, and by 1. Without one nothing is sent and onReported
    // isn't called.
    const auto tasks = activeTasks([&](const Task& task) { return task.getType() == type; });
    if (!tasks.empty())
        reportProgress(*tasks.front(), 1, std::move(onReported));
}

void UserQuests::onGetItem(int itemId, int count)
{
    bool isNeeded = false;
    for (const Ref<UserQuest>& quest : getAll()) {
        if (quest->getState() != UserQuestState::ACTIVE)
            continue;
        for (const Ref<UserQuestTask>& task : quest->getTasks()) {
            const Item* need = task->getTask()->getNeedItem();
            if (!need || need->getId() != itemId || !isAboutGetting(*task->getTask()))
                continue;
            isNeeded = true;
            // The whole count goes to each matching task: 5 pieces with two such tasks are
            // reported as 5 and 5.
            reportProgress(*task, count);
        }
    }
    if (isNeeded)
        endFinished();

    const Item* item = Game::getStaticData()->getItems()->getById(itemId);
    // Getting the item can also start quests, whether or not a task needed it. Those without a
    // group are left out, because startQuests reads the group's id.
    std::vector<Ref<Quest>> started;
    if (item)
        for (const Weak<Quest>& quest : item->getInitQuests())
            if (quest && quest->getGroup() && quest->isEnable())
                started.push_back(Ref(quest.get()));
    if (!started.empty())
        startQuests(started);
}

void UserQuests::onChangeArea(const Area&)
{
    reportFirst(TaskType::GO_TO_AREA);
}

void UserQuests::onShareAboutGame()
{
    log("onShareAboutGame");
    reportFirst(TaskType::SHARE, Callback(this, &UserQuests::waitToFinished));
}

void UserQuests::onInviteFriend()
{
    log("onInviteFriend");
    reportFirst(TaskType::INVITE_FRIEND, Callback(this, &UserQuests::waitToFinished));
}

void UserQuests::onGroupVisited()
{
    log("visitGroup");
    reportFirst(TaskType::GROUP_VISIT, Callback(this, &UserQuests::waitToFinished));
}

void UserQuests::onVisitFriend()
{
    reportFirst(TaskType::VISIT_FRIEND);
}

void UserQuests::checkFinishedTasks()
{
    for (const Ref<UserQuest>& quest : getAll())
        if (quest->getState() != UserQuestState::NOT_TAKEN)
            quest->checkFinishedTasks();
}

void UserQuests::waitToFinished()
{
    // The controller's turn comes once the promise of the latest batch of endings is resolved.
    finished.then(Callback(this, [] { Game::getQuestsController()->autoCompleteQuests(); }));
}

}
