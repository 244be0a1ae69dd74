#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// Which reminders the phone may show, and when.
class NotificationSettingsWindow : public CommonWindow {
public:
    static void of();
};

}
