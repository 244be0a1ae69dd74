#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class UserQuestTask;
class UserMap;
class MapMode;
class ChangeModeController : public Disposable {
public:
    void showWindow(UserMap& userMap, MapMode* needMode, UserQuestTask* task, Callback<> onShown);

protected:
    void onMade() override;
};

}
