#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class MapMode;
class Task;
class UserQuest;
class Value;

// How far the player has come with one thing to do in a quest.
class UserQuestTask : public Disposable {
public:
    UserQuestTask(Ref<Task> task, int countLast, UserQuest& userQuest);
    ~UserQuestTask() override;

    Task* getTask() const { return task.get(); }
    // None once the quest book has dropped it.
    UserQuest* getUserQuest() const { return userQuest.get(); }
    int getQuestGroupId() const;
    // Of the place that it names; or none.
    MapMode* getNeedMode() const;

    bool isFinished() const;
    bool isQuestFinished() const;
    int getCurrentProgress() const;
    int getMaxProgress() const;
    // What remains, as the server counts it.
    void setCountLast(int count) { countLast = count; }

    // The window shows once how it was completed.
    void onTaskComplete() { needAnimInWindow = true; }
    void onTaskWindowAnimComplete() { wasShowed = true; }
    bool isNeedAnimInWindow() const { return needAnimInWindow && !wasShowed; }

    // Tells the server that a level is played for this task, and in which mode.
    void addToLevelStart(const Value& arguments) const;

private:
    // Counted by what the player has in his bag.
    bool isAboutOwned() const;

    Ref<Task> task;
    int countLast;
    Weak<UserQuest> userQuest;
    bool wasShowed = false;
    bool needAnimInWindow = false;
};

}
