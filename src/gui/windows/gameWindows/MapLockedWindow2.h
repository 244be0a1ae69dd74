#pragma once

#include "gui/windows/gameWindows/LocationWindow.h"

namespace quenbrook {

class UserMap;
class UserQuestTask;

// A place that is still closed, and why. Who holds its key opens it here.
class MapLockedWindow2 : public LocationWindow {
public:
    // The task is the one for which the place was asked for, or none.
    static Ref<MapLockedWindow2> of(UserMap& userMap, UserQuestTask* task);

    MapLockedWindow2(Ref<UserMap> userMap, Ref<UserQuestTask> task);

    UserMap* getUserMap() const { return userMap.get(); }
    DisplayObject* getOkButton() const { return okButton.get(); }

    std::string getClassName() const override { return "MapLockedWindow"; }
    Ref<ServerLogsParams> getLogParams() const override;

protected:
    ~MapLockedWindow2() override;

    void onMade() override;
    void onBarShown() override;

private:
    // Greys it out until the place opens.
    void coverPicture();
    void drawReason();
    void drawKey();
    void openMap();
    void onMapUnlock();
    void playUnlock();
    void goOn();

    Ref<UserMap> userMap;
    Ref<UserQuestTask> task;
    Ref<ClipAnim> lockAnim;
    Ref<DisplayObject> greyPicture;
    bool clicked = false;
    bool hasGoneOn = false;
};

}
