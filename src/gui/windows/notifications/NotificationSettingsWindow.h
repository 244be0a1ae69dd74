#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class Notifications;
class NotificationTimeSettings;

// Which reminders the phone may show, and when. The player's settings save themselves.
class NotificationSettingsWindow : public CommonWindow {
public:
    static Ref<NotificationSettingsWindow> of();

    using CommonWindow::CommonWindow;
    ~NotificationSettingsWindow() override;

    std::string getClassName() const override { return "NotificationSettingsWindow"; }

protected:
    void onMade() override;

private:
    void drawList();
    void onTimeChange();

    Ref<Notifications> settings;
    Ref<NotificationTimeSettings> hours;
};

}
