#pragma once

#include "gui/components/ShadeWindow.h"
#include "platform/base/Run.h"

namespace quenbrook {

// Asks whether the game may notify, before the system does.
class PushNotificationsWindow : public ShadeWindow {
public:
    // Once in a run is enough.
    inline static const PerRun<bool> WAS_SHOWED;

    // Its buttons don't close it. It shows once the picture of the postman is there.
    static Ref<PushNotificationsWindow> of(Callback<> onGrant, Callback<> onDeny = {});

    explicit PushNotificationsWindow(Callback<> onDeny);

    std::string getClassName() const override { return "PushNotificationsWindow"; }

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;

private:
    Ref<DisplayObject> title = part("title");
    Ref<DisplayObject> description = part("txt_desc");
    Ref<Clip> pers = part<Clip>("pers");
    Ref<Clip> btnPlay = part<Clip>("btn_play");
    Ref<Clip> btnExit = part<Clip>("btn_exit");
};

}
