#pragma once

#include "gui/components/ShadeWindow.h"
#include "userData/maps/UserMap.h"

namespace quenbrook {

class CommonButton;
class UserQuest;
class UserQuestTask;

// A beginner taps a place that no main quest names: here, or there?
class StrayfenWindow : public ShadeWindow {
public:
    static void of(UserMap& questMap, UserMap& clickedMap);

    StrayfenWindow(Ref<UserMap> questMap, Ref<UserMap> clickedMap);

protected:
    ~StrayfenWindow() override;

    void onMade() override;
    void onStageResize() override;
    void onShow() override;

private:
    Ref<CommonButton> addButton(Clip& panel, const UserMap& userMap, const char* skin,
                                void (StrayfenWindow::*onClick)());
    void toQuest();
    void toClicked();
    void pop(Clip& panel, double delay);

    Ref<UserMap> questMap;
    Ref<UserMap> clickedMap;
    Ref<UserQuest> quest;
    Ref<UserQuestTask> task;
    Ref<Clip> clickedPanel = part<Clip>("map_1");
    Ref<Clip> questPanel = part<Clip>("map_2");
};

}
