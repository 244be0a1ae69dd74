/*
 * Picks the player's unfinished tasks that a request could advance and writes their ids into that
 * request's arguments. The public methods supply a test, activeTasks runs it over the quests in
 * the ACTIVE state, and a small writer turns the result into text. Most requests get either
 * "quests" with pairs or "qgr" and "qtsk" with two lists, while a map start gets "tasks" with
 * getTaskId values. The tasks are only read here; the caller's arguments are what changes.
 */
#include "core/Game.h"
#include "platform/base/Text.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Item.h"
#include "staticData/phenomenons/Phenomen.h"
#include "staticData/quests/Quest.h"
#include "userData/maps/UserMap.h"
#include "userData/monsters/UserMonster.h"
#include "userData/quests/UserQuests.h"

// What the quest book adds to other requests, so that the server can count progress. Without a task that the
// request advances the arguments stay as they are.

namespace quenbrook {

namespace {

using Tasks = std::vector<Ref<UserQuestTask>>;

// "group:task|group:task"
void writeQuests(const Value& arguments, const Tasks& tasks)
{
    // getId is the number of a task within its quest, so it is sent together with the group. Task
    // 2 of group 4 and task 1 of group 7 give "4:2|7:1".
    std::vector<std::string> entries;
    for (const Ref<UserQuestTask>& task : tasks)
        entries.push_back(std::to_string(task->getQuestGroupId()) + ":" +
                          std::to_string(task->getTask()->getId()));
    if (!entries.empty())
        arguments.set("quests", join(entries, "|"));
}

// Both lists are read by position: groups "4,4,7" with numbers "1,2,1" mean tasks 1 and 2 of group
// 4 and task 1 of group 7. A group is therefore repeated for each of its tasks, and dropping the
// repeats would shift the pairs.
void writeLists(const Value& arguments, const Tasks& tasks)
{
    std::vector<std::string> groups;
    std::vector<std::string> numbers;
    for (const Ref<UserQuestTask>& task : tasks) {
        groups.push_back(std::to_string(task->getQuestGroupId()));
        numbers.push_back(std::to_string(task->getTask()->getId()));
    }
    if (groups.empty())
        return;
    arguments.set("qgr", join(groups, ","));
    arguments.set("qtsk", join(numbers, ","));
}

// Reports a single task even if several match, under the same two keys as writeLists. Which one it
// is follows from the order in activeTasks.
void writeFirst(const Value& arguments, const Tasks& tasks)
{
    if (!tasks.empty())
        writeLists(arguments, {tasks.front()});
}

// The type is captured by value because the returned test outlives this call.
auto ofType(int type)
{
    return [type](const Task& task) { return task.getType() == type; };
}

}

// Keeps the order of the quest book and, inside a quest, the order of its tasks; writeFirst relies
// on that. Quests not yet taken or already in the FINISH state are skipped, and the test sees
// unfinished tasks only.
std::vector<Ref<UserQuestTask>> UserQuests::activeTasks(const std::function<bool(const Task&)>& test) const
{
    Tasks result;
    for (const Ref<UserQuest>& quest : getAll())
        if (quest->getState() == UserQuestState::ACTIVE)
            for (const Ref<UserQuestTask>& task : quest->getTasks())
                if (!task->isFinished() && test(*task->getTask()))
                    result.push_back(task);
    return result;
}

void UserQuests::addParamsToMapStart(const UserMap* userMap, const UserMonster* monster,
                                     const Value& arguments) const
{
    std::vector<std::string> ids;
    // A monster decides alone when it is given, and the map is then ignored. Without a monster the
    // map is checked for null before it is dereferenced, so with neither of them no task matches
    // and "tasks" is not set.
    for (const Ref<UserQuestTask>& task : activeTasks([&](const Task& task) {
             return monster ? task.isDoneWithMonster(monster->getMonsterId())
                            : userMap && task.isDoneOnMap(*userMap);
         }))
        ids.push_back(std::to_string(task->getTask()->getTaskId()));
    if (!ids.empty())
        arguments.set("tasks", join(ids, ","));
}

void UserQuests::addParamsToMapEndQuery(const UserMap& userMap, int stars, const Value& arguments) const
{
    writeQuests(arguments, activeTasks([&](const Task& task) {
                    // The stars are a lower bound: a task that asks for 2 is reported after a
                    // result of 2 or 3, but not after 1.
                    return task.isDoneOnMap(userMap) && task.getStars() <= stars &&
                           task.getQuest()->isAvailableInSoc();
                }));
}

void UserQuests::addParamsToAttackMonsterQuery(int monsterId, const Value& arguments) const
{
    writeLists(arguments, activeTasks([&](const Task& task) { return task.isDoneWithMonster(monsterId); }));
}

void UserQuests::addParamsToPhenomenQuery(const UserMap& userMap, const Value& arguments) const
{
    // Both conditions must hold: the task is about the phenomenon now on this map, and it accepts
    // this map in its current mode.
    writeLists(arguments, activeTasks([&](const Task& task) {
                   return task.isAboutPhenomenon(userMap.getPhenomenon()) &&
                          task.allowsMap(userMap.getMapId(), userMap.getMode());
               }));
}

void UserQuests::addParamsToChangeMode(const Value& arguments) const
{
    writeFirst(arguments, activeTasks(ofType(TaskType::CHANGE_MAP_MODE)));
}

void UserQuests::addParamsToItemUseQuery(const Item& item, const Value& arguments) const
{
    // Items are compared by address, so the caller has to pass the object from the static data,
    // not a copy of it.
    writeQuests(arguments, activeTasks([&](const Task& task) {
                    return task.getType() == TaskType::USE_ITEM && task.getNeedItem() == &item;
                }));
}

// No task of the catalogue is about buying.
void UserQuests::addParamsToItemBuyQuery(const Item&, const Value&) const {}

void UserQuests::addParamsToChargeCollectionQuery(int collectionId, const Value& arguments) const
{
    // A task may name no collection, hence the null check before its id is read.
    writeFirst(arguments, activeTasks([&](const Task& task) {
                   return task.getType() == TaskType::COLLECTION && task.getNeedCollection() &&
                          task.getNeedCollection()->getId() == collectionId;
               }));
}

void UserQuests::addParamsToPlayLottery(const Value& arguments) const
{
    writeFirst(arguments, activeTasks(ofType(TaskType::PLAY_LOTTERY)));
}

void UserQuests::addParamsToGetOfferChestQuery(const Value& arguments) const
{
    writeFirst(arguments, activeTasks(ofType(TaskType::OPEN_DAILY_CHEST)));
}

void UserQuests::addParamsToFriendPhenomenQuery(const Phenomen* phenomenon, int mapId,
                                                const Value& arguments) const
{
    // Without a phenomenon nothing is reported, not even for tasks that would accept any
    // phenomenon.
    if (!phenomenon)
        return;
    // A phenomenon or map that the task leaves out sets no limit. A task that names only map 5
    // matches any phenomenon there, and one that names neither matches every call that gets this
    // far.
    writeLists(arguments, activeTasks([&](const Task& task) {
                   return task.getType() == TaskType::PHENOMENON_FRIEND &&
                          (!task.getNeedPhenomenon() || task.getNeedPhenomenon() == phenomenon) &&
                          (!task.getNeedMap() || task.getNeedMap()->getMap()->getId() == mapId);
               }));
}

void UserQuests::addParamsToWakeUpQuery(const std::string&, const Value& arguments) const
{
    writeFirst(arguments, activeTasks(ofType(TaskType::WAKEUP_FRIEND)));
}

void UserQuests::addParamsToGetRunesQuery(const Value& arguments) const
{
    writeFirst(arguments, activeTasks(ofType(TaskType::RUNES)));
}

void UserQuests::addParamsFeedRunesMonsterQuery(int, const Value& arguments) const
{
    // Tasks of two kinds can advance at once here, so all matches are sent and not just the first.
    writeLists(arguments, activeTasks([](const Task& task) {
                   return task.getType() == TaskType::RUNE_MONSTER_FEED ||
                          task.getType() == TaskType::RUNE_MONSTER_ITEMS;
               }));
}

}
