/*
 * Finds the quest or task that concerns a map, a mode, a monster, an item or a group, and leaves
 * the quest book as it is. Searches start from the book's quests, narrow them with `where` by
 * state and by a test on their tasks, and often take the first that remains, so the book's order
 * decides between several. Questions about how far a group has come use its line instead, with the
 * last finished quest and the present one.
 */
#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Area.h"
#include "staticData/items/Item.h"
#include "staticData/maps/Map.h"
#include "staticData/monsters/Monster.h"
#include "staticData/phenomenons/Phenomen.h"
#include "staticData/quests/Quests.h"
#include "userData/UserData.h"
#include "userData/maps/UserMaps.h"
#include "userData/monsters/UserMonster.h"
#include "userData/quests/UserQuests.h"

#include <algorithm>

// Which quest needs a place, a mode, a monster or an item.

namespace quenbrook {

namespace {

using List = std::vector<Ref<UserQuest>>;

// The test may return a pointer instead of a bool, as placeOf does. Finished tasks are tried as
// well, and null means that none passed.
template <typename Test>
UserQuestTask* firstTask(const UserQuest& quest, Test test)
{
    for (const Ref<UserQuestTask>& task : quest.getTasks())
        if (test(*task))
            return task.get();
    return nullptr;
}

// Here the test gets the static Task, not the player's, and sees only tasks that aren't finished.
template <typename Test>
UserQuestTask* firstUnfinished(const UserQuest& quest, Test test)
{
    return firstTask(quest,
                     [&](const UserQuestTask& task) { return !task.isFinished() && test(*task.getTask()); });
}

// The list comes by value and that copy is trimmed, so calls can be nested without touching the
// caller's quests.
template <typename Test>
List where(List quests, Test test)
{
    std::erase_if(quests, [&](const Ref<UserQuest>& quest) { return !test(*quest); });
    return quests;
}

// The list is often a temporary, so the pointer is good only while the quest is held elsewhere.
UserQuest* firstOf(const List& quests)
{
    return quests.empty() ? nullptr : quests.front().get();
}

auto inState(int state)
{
    // The state is captured by value, as the lambda is used after this function has returned.
    return [state](const UserQuest& quest) { return quest.getState() == state; };
}

}

std::vector<Ref<UserQuest>> UserQuests::getQuestsToActivateByUserMap(const UserMap& userMap) const
{
    return where(where(getAll(), inState(UserQuestState::NOT_TAKEN)), [&](const UserQuest& quest) {
        return firstUnfinished(quest, [&](const Task& task) { return task.isDoneOnMap(userMap); });
    });
}

std::vector<Ref<UserQuest>> UserQuests::getQuestsToActivateByUserMonster(const UserMonster& userMonster) const
{
    return where(where(getAll(), inState(UserQuestState::NOT_TAKEN)), [&](const UserQuest& quest) {
        return firstUnfinished(
            quest, [&](const Task& task) { return task.isDoneWithMonster(userMonster.getMonsterId()); });
    });
}

UserQuest* UserQuests::getPortalQuest() const
{
    return firstOf(where(where(getAll(), inState(UserQuestState::NOT_TAKEN)), [](const UserQuest& quest) {
        // Progress doesn't matter here: a quest counts even when its portal task is finished.
        return firstTask(
            quest, [](const UserQuestTask& task) { return task.getTask()->getType() == TaskType::PORTAL; });
    }));
}

UserQuestTask* UserQuests::getTaskByMap(const UserQuest& userQuest, const UserMap& userMap) const
{
    return firstTask(userQuest, [&](const UserQuestTask& task) {
        const QuestMap* need = task.getTask()->getNeedMap();
        // Ids are compared, not modes, so a task for any mode of this map is found.
        return need && need->getMap()->getId() == userMap.getMapId();
    });
}

UserQuestTask* UserQuests::getTaskByMonster(const UserQuest& userQuest, const UserMonster& userMonster) const
{
    return firstTask(userQuest, [&](const UserQuestTask& task) {
        const Monster* need = task.getTask()->getNeedMonster();
        return need && need->getId() == userMonster.getMonsterId();
    });
}

UserQuestTask* UserQuests::getTaskByType(int type) const
{
    // Only the quest has to be ACTIVE; a task of it that is already finished can be returned.
    for (const Ref<UserQuest>& quest : where(getAll(), inState(UserQuestState::ACTIVE)))
        if (UserQuestTask* task = firstTask(
                *quest, [&](const UserQuestTask& task) { return task.getTask()->getType() == type; }))
            return task;
    return nullptr;
}

UserQuest* UserQuests::getMainQuestForMapNotCurrentMode(const UserMap& userMap) const
{
    if (userMap.hasPhenomenon())
        return nullptr;
    return firstOf(where(where(getAll(), inState(UserQuestState::ACTIVE)), [&](const UserQuest& quest) {
        return firstUnfinished(quest, [&](const Task& task) {
            const QuestMap* need = task.getNeedMap();
            // A task that names no mode can't ask for another one, so it doesn't count. One that
            // names mode A does while the map is set to B.
            return need && need->getMap() == userMap.getMap() && need->getMode() &&
                   need->getMode() != userMap.getMode();
        });
    }));
}

UserQuest* UserQuests::getQuestForMapMode(const Map& map, const MapMode& mapMode) const
{
    List quests = where(where(getAll(), inState(UserQuestState::ACTIVE)), [&](const UserQuest& quest) {
        return firstUnfinished(quest, [&](const Task& task) { return isMapNeedToTask(task, map, mapMode); });
    });
    // Main quests come first and the order is otherwise kept: side a, main b, side c becomes b, a,
    // c, and b is returned.
    std::ranges::stable_partition(
        quests, [](const Ref<UserQuest>& quest) { return quest->getQuest()->isMainQuest(); });
    return firstOf(quests);
}

bool UserQuests::isMapNeedToTask(const Task& task, const Map& map, const MapMode& mode)
{
    // A task with a map is judged by that map alone, and its area isn't looked at. Without a mode
    // it fits each mode of the map.
    if (const QuestMap* need = task.getNeedMap())
        return need->getMap() == &map && (!need->getMode() || need->getMode() == &mode);
    // The area is checked for null first, or a task without one would match a map without one.
    return task.getArea() && task.getType() != TaskType::PORTAL && task.getArea() == map.getArea();
}

std::vector<Ref<Item>> UserQuests::getMapDropItems(int mapId) const
{
    std::vector<Ref<Item>> items;
    // One entry for each task, so an item that two tasks need is listed twice.
    for (const Ref<UserQuestTask>& task : activeTasks([&](const Task& task) {
             return task.getNeedItem() && task.getNeedMap() && task.getNeedMap()->getMap()->getId() == mapId;
         }))
        items.push_back(Ref(task->getTask()->getNeedItem()));
    return items;
}

std::vector<Ref<UserQuest>> UserQuests::getMainQuests() const
{
    return where(getAll(), [](const UserQuest& quest) {
        // Quests not taken yet are included, since only finished ones are left out.
        return !quest.isFinished() && quest.getQuest()->isMainQuest();
    });
}

bool UserQuests::isMainQuestUserMap(const UserMap& userMap) const
{
    return std::ranges::any_of(getMainQuests(), [&](const Ref<UserQuest>& quest) {
        return getTaskByMap(*quest, userMap) != nullptr;
    });
}

namespace {

// The player's place that the task names, or none.
UserMap* placeOf(const UserQuestTask& task)
{
    // The result is a pointer so that this can serve firstTask as its test and also give the map
    // itself.
    const QuestMap* need = task.getTask()->getNeedMap();
    return need ? Game::getUser()->getMaps()->getById(need->getMap()->getId()) : nullptr;
}

}

UserQuest* UserQuests::getMainQuestWithUserMap() const
{
    return firstOf(where(getMainQuests(), [](const UserQuest& quest) { return firstTask(quest, placeOf); }));
}

UserMap* UserQuests::getMainQuestUserMap() const
{
    const UserQuest* quest = getMainQuestWithUserMap();
    // The same test has just chosen this quest, so firstTask finds a task again and its result can
    // be dereferenced.
    return quest ? placeOf(*firstTask(*quest, placeOf)) : nullptr;
}

Quest* UserQuests::hasItemInActiveTasks(const Item& item) const
{
    // The quest's state isn't checked, so one not taken yet counts too. Items are compared by
    // address.
    for (const Ref<UserQuest>& quest : getAll())
        if (firstUnfinished(*quest, [&](const Task& task) { return task.getNeedItem() == &item; }))
            return quest->getQuest();
    return nullptr;
}

void UserQuests::sortNeededFirst(std::vector<Ref<Item>>& items)
{
    const UserData* user = Game::getUser();
    // Without a player the list stays as it is. Otherwise, with only b needed, a, b, c becomes b,
    // a, c.
    if (user)
        std::ranges::stable_partition(items, [&](const Ref<Item>& item) {
            return user->getQuests()->hasItemInActiveTasks(*item) != nullptr;
        });
}

std::vector<Ref<UserQuest>> UserQuests::getQuestsByGroup(int groupId) const
{
    return where(getAll(), [&](const UserQuest& quest) {
        return !quest.isFinished() && quest.getQuest()->getGroup()->getId() == groupId;
    });
}

bool UserQuests::isQuestFinished(const Quest& quest) const
{
    const Line* line = lineOf(quest.getGroup());
    if (!line)
        return false;
    // Orders rise along a group. A quest of order 3 is finished if the last finished one has 3 or
    // more, or the present one has 4 or more; a present order of 3 isn't enough.
    return (line->lastFinished && line->lastFinished->getOrder() >= quest.getOrder()) ||
           (line->present && line->present->getQuest()->getOrder() > quest.getOrder());
}

bool UserQuests::wasInited(const Quest& quest) const
{
    const Line* line = lineOf(quest.getGroup());
    // Being present is enough, in whatever state; wasTaken below also asks that the state isn't
    // NOT_TAKEN.
    return isQuestFinished(quest) || (line && line->present && line->present->getQuest() == &quest);
}

bool UserQuests::wasTaken(const Quest& quest) const
{
    const Line* line = lineOf(quest.getGroup());
    return isQuestFinished(quest) || (line && line->present && line->present->getQuest() == &quest &&
                                      line->present->getState() != UserQuestState::NOT_TAKEN);
}

bool UserQuests::isGroupFinished(const QuestGroup& group) const
{
    const Quest* first = Game::getStaticData()->getQuests()->getFirstQuestInGroup(group);
    // A group not begun may have no unfinished quest in the book either, so its first quest must
    // also have been taken. A group without a first quest is never finished.
    return getQuestsByGroup(group.getId()).empty() && first && wasTaken(*first);
}

}
