#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class MapMode;
class UserMap;
class UserQuestTask;

// Lets the player change the mode of a place.
class ChangeModeController : public Disposable {
public:
    // The wanted mode and the task may be none. The callback runs when the window begins to show.
    void showWindow(UserMap& userMap, MapMode* needMode, UserQuestTask* task = nullptr,
                    Callback<> onStartShow = {});
};

}
