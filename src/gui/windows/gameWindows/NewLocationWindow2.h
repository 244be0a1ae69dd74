#pragma once

#include "gui/windows/gameWindows/LocationWindow.h"

namespace quenbrook {

class UserMap;
class UserQuestTask;

// Celebrates a place that has just opened, and leads into it.
class NewLocationWindow2 : public LocationWindow {
public:
    static Ref<NewLocationWindow2> of(UserMap& userMap, UserQuestTask* task);

    NewLocationWindow2(Ref<UserMap> userMap, Ref<UserQuestTask> task);

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    ~NewLocationWindow2() override;

    void onMade() override;
    void onStageResize() override;
    void onBarShown() override;
    void realHide(bool sound) override;

private:
    void drawShare();
    void enter(Callback<> onEntered);

    Ref<UserMap> userMap;
    Ref<UserQuestTask> task;
    Ref<Clip> share = part<Clip>("share_container");
};

}
