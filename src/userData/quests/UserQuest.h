#pragma once

#include "platform/base/Run.h"
#include "userData/quests/UserQuestState.h"
#include "userData/quests/UserQuestTask.h"

#include <string>
#include <vector>

namespace quenbrook {

class Quest;

// A quest that the player has.
class UserQuest : public Disposable {
public:
    // `servTasks` are the counts that remain, "3:0"; without them nothing does.
    UserQuest(Ref<Quest> quest, int state, uint32_t finishTime = 0, std::string servTasks = {});
    ~UserQuest() override;

    Quest* getQuest() const { return quest.get(); }
    // See `UserQuestState`.
    int getState() const { return state; }
    void setState(int value) { state = value; }
    // Without `servTasks` the counts stay.
    void update(int state, uint32_t finishTime, const std::string& servTasks);

    // How far it is
    bool isFinished() const;
    bool isStateFinished() const { return state == UserQuestState::FINISH; }
    // In percent.
    int getProgress() const;

    // Its end, where it has one
    bool isTimeQuest() const { return finishTime > 0; }
    int getTimeLeft() const;
    bool isAvailable() const { return !isTimeQuest() || getTimeLeft() > 0; }

    // In the order of the quest's tasks
    const std::vector<Ref<UserQuestTask>>& getTasks() const { return tasks; }
    UserQuestTask* getActiveTask() const;
    std::vector<Ref<UserQuestTask>> getActiveTasks() const;
    std::vector<Ref<UserQuestTask>> getFinishedTasks() const;
    bool isLastActiveTask(const UserQuestTask& task) const;
    // Those completed since the last window; with `all` the unfinished ones too.
    std::vector<Ref<UserQuestTask>> getTasksToShowInWindow(bool all) const;
    // Marks new ones for the window. What the start finds finished has been shown.
    void checkFinishedTasks(bool onInit = false);

    // The later it moved, the further ahead it stands in the quest column.
    int getSort() const { return sort; }
    void updateSort();
    // Until the window has introduced it.
    void setNew() { newQuest = true; }
    bool isNew() const { return newQuest; }
    void onWindowAnimComplete() { newQuest = false; }

protected:
    void onMade() override;

private:
    std::vector<Ref<UserQuestTask>> tasksWhere(bool finished) const;

    inline static const PerRun<int> sortLastValue;

    Ref<Quest> quest;
    int state;
    // Server seconds; 0 without an end.
    uint32_t finishTime;
    std::string firstCounts;
    int sort = 0;
    bool newQuest = false;
    std::vector<Ref<UserQuestTask>> tasks;
};

}
