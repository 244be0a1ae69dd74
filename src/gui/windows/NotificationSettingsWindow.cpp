#include "gui/windows/NotificationSettingsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void NotificationSettingsWindow::of()
{
    notBuiltYet("NotificationSettingsWindow.of");
}

}
