/*
 * Tracks one quest of the player: its state, its end and how much of each task remains. The
 * constructor keeps the counts as text, onMade builds the tasks from them, and update later
 * changes those same task objects in place. Completion, percentage and the lists for the windows
 * are worked out from the tasks when asked. The task objects point back to their quest, since a
 * quest in the FINISH state makes all of them finished.
 */
#include "userData/quests/UserQuest.h"

#include "global/GameTimer.h"
#include "platform/base/Text.h"
#include "staticData/quests/Quest.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

// What remains of a task, by its number in the quest.
int countOf(const std::vector<std::string>& counts, const Task& task)
{
    // Task numbers start at 1, so in "3:0" task 1 has 3 left and task 2 has 0. A number of 0 wraps
    // to a huge place, which the bounds check below turns into 0, as it does for a list that is
    // too short.
    const size_t place = static_cast<size_t>(task.getId() - 1);
    return place < counts.size() ? Value(counts[place]).toInt() : 0;
}

}

UserQuest::UserQuest(Ref<Quest> quest, int state, uint32_t finishTime, std::string servTasks)
    : quest(std::move(quest)), state(state), finishTime(finishTime), firstCounts(std::move(servTasks))
{
}

UserQuest::~UserQuest() = default;

void UserQuest::onMade()
{
    const std::vector<std::string> counts = split(firstCounts, ":");
    for (const Ref<Task>& task : quest->getTasks())
        tasks.push_back(make<UserQuestTask>(task, countOf(counts, *task), *this));
}

void UserQuest::update(int newState, uint32_t newFinishTime, const std::string& servTasks)
{
    state = newState;
    finishTime = newFinishTime;
    // The state and the end are already replaced at this point; only the counts survive an empty
    // text.
    if (servTasks.empty())
        return;
    const std::vector<std::string> counts = split(servTasks, ":");
    for (const Ref<UserQuestTask>& task : tasks)
        task->setCountLast(countOf(counts, *task->getTask()));
}

bool UserQuest::isFinished() const
{
    if (isStateFinished())
        return true;
    // If the quest has main tasks, they alone decide and the others may stay open. Without main
    // tasks every task must be finished, and a quest with no tasks at all counts as finished.
    const bool hasMain =
        std::ranges::any_of(tasks, [](const auto& task) { return task->getTask()->isMain(); });
    return std::ranges::all_of(tasks, [&](const Ref<UserQuestTask>& task) {
        return (hasMain && !task->getTask()->isMain()) || task->isFinished();
    });
}

int UserQuest::getProgress() const
{
    // Needed because side tasks may still be open in a finished quest and would keep the sum below
    // 100.
    if (isFinished())
        return 100;
    double done = 0;
    double need = 0;
    for (const Ref<UserQuestTask>& task : tasks) {
        done += task->getCurrentProgress();
        need += task->getMaxProgress();
    }
    // Rounds to the nearest percent over the summed amounts, so large tasks weigh more. With 2 of
    // 3 and 0 of 4 done it is 2 / 7, or 28.57, which gives 29.
    return need > 0 ? static_cast<int>(std::floor(done / need * 100 + 0.5)) : 0;
}

int UserQuest::getTimeLeft() const
{
    return GameTimer::secondsUntil(finishTime);
}

UserQuestTask* UserQuest::getActiveTask() const
{
    auto found = std::ranges::find_if(tasks, [](const auto& task) { return !task->isFinished(); });
    return found == tasks.end() ? nullptr : found->get();
}

std::vector<Ref<UserQuestTask>> UserQuest::tasksWhere(bool finished) const
{
    std::vector<Ref<UserQuestTask>> result;
    for (const Ref<UserQuestTask>& task : tasks)
        if (task->isFinished() == finished)
            result.push_back(task);
    return result;
}

std::vector<Ref<UserQuestTask>> UserQuest::getActiveTasks() const
{
    return tasksWhere(false);
}

std::vector<Ref<UserQuestTask>> UserQuest::getFinishedTasks() const
{
    return tasksWhere(true);
}

// Compares by address, so the task has to be one of this quest's own objects.
bool UserQuest::isLastActiveTask(const UserQuestTask& task) const
{
    const std::vector<Ref<UserQuestTask>> active = getActiveTasks();
    return active.size() == 1 && active.front() == &task;
}

std::vector<Ref<UserQuestTask>> UserQuest::getTasksToShowInWindow(bool all) const
{
    std::vector<Ref<UserQuestTask>> result;
    for (const Ref<UserQuestTask>& task : tasks)
        if (task->isNeedAnimInWindow() || (all && !task->isFinished()))
            result.push_back(task);
    return result;
}

void UserQuest::checkFinishedTasks(bool onInit)
{
    for (const Ref<UserQuestTask>& task : tasks) {
        // A finished task already marked for the window is passed over, so it is not completed
        // again while it waits there.
        if (!task->isFinished() || task->isNeedAnimInWindow())
            continue;
        task->onTaskComplete();
        if (onInit)
            task->onTaskWindowAnimComplete();
    }
}

// The counter is shared by all quests, so the quest moved last gets the highest number. If the
// last value was 4, this quest gets 5.
void UserQuest::updateSort()
{
    sort = ++*sortLastValue;
}

}
