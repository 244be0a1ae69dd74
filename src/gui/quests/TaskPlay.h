#pragma once

#include "platform/base/Callback.h"
#include "userData/quests/UserQuestTask.h"

namespace quenbrook {

class MapMode;
class UserArea;
class UserMap;

// Leads the player to where a task is done. Where no way leads there, everything stays as it is.
class TaskPlay {
public:
    // `hide` closes the window in which the player asked.
    TaskPlay(UserQuestTask& task, Callback<> hide);

    // Whether a way leads there.
    bool start();

private:
    // Each tells whether that is the way.
    bool toCollection();
    bool toPlaceOfType();
    bool toNeededMap();
    bool toPortal();

    // For `toPlaceOfType`
    bool toMonster();
    bool useItem();
    bool toPhenomenon();
    bool invite();
    bool share();
    bool visitGroup();
    bool toFirstMap();

    void enter(UserMap& userMap, MapMode* mode, Callback<> onStartShow);
    // At once when the player is there. Else the window goes after it: the next one would open before the
    // curtain.
    void travel(UserArea& area, Callback<> onArrived);
    // Phones let the player choose a network before he can tell his friends anything.
    static bool asksForNetwork();

    Ref<UserQuestTask> userTask;
    const Task& task;
    Callback<> hide;
    // Where the player is.
    UserArea* here = nullptr;
};

}
