/*
 * Measures a single task of a player's quest. Most kinds count down a remainder sent by the
 * server, while the two item kinds compare what the player owns with what is needed. The state of
 * the owning quest overrides both.
 */
#include "userData/quests/UserQuestTask.h"

#include "core/Game.h"
#include "platform/base/Value.h"
#include "staticData/quests/Quest.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/quests/UserQuest.h"

namespace quenbrook {

UserQuestTask::UserQuestTask(Ref<Task> given, int countLast, UserQuest& userQuest)
    : task(std::move(given)), countLast(countLast), userQuest(&userQuest)
{
    // More may remain than the task asks for, and progress would then be negative. With 7 left of
    // 5 the need becomes 7 and progress starts at 0. This changes the Task object itself, so
    // everyone who shares it sees the new amount.
    if (countLast > task->getNeedCount())
        task->setNeedCount(countLast);
}

UserQuestTask::~UserQuestTask() = default;

// Gives 0 for a task without a quest or group, and that 0 is what the request arguments then
// carry.
int UserQuestTask::getQuestGroupId() const
{
    const Quest* quest = task->getQuest();
    return quest && quest->getGroup() ? quest->getGroup()->getId() : 0;
}

MapMode* UserQuestTask::getNeedMode() const
{
    return task->getNeedMap() ? task->getNeedMap()->getMode() : nullptr;
}

bool UserQuestTask::isAboutOwned() const
{
    return task->getType() == TaskType::COLLECT_ITEMS || task->getType() == TaskType::MONSTER_ITEMS;
}

// For owned items the equality is enough because progress is capped at the maximum. Such a task
// can become unfinished again when items are spent, until the quest reaches FINISH.
bool UserQuestTask::isFinished() const
{
    if (isQuestFinished())
        return true;
    return isAboutOwned() ? getCurrentProgress() == getMaxProgress() : countLast == 0;
}

bool UserQuestTask::isQuestFinished() const
{
    return userQuest && userQuest->isStateFinished();
}

int UserQuestTask::getCurrentProgress() const
{
    if (!isAboutOwned())
        return getMaxProgress() - countLast;
    // With 12 owned and 10 needed this gives 10. The server's remainder plays no part for these
    // kinds.
    return std::min(Game::getUser()->getItems()->getCount(task->getNeedItem(), true), getMaxProgress());
}

int UserQuestTask::getMaxProgress() const
{
    return task->getNeedCount();
}

void UserQuestTask::addToLevelStart(const Value& arguments) const
{
    // The task id is sent for every level start; the mode is added only if the task forces one,
    // and it comes from the task's needed map.
    arguments.set("stask", task->getTaskId());
    if (task->isNeedForceMapMode())
        arguments.set("smode", getNeedMode()->getId());
}

}
