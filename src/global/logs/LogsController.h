#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class OverlayButton;
struct PointerEvent;

// Desktops and pages offer the log as a file: "Copy logs" in the menu of the right mouse button.
class LogsController : public Disposable {
public:
    LogsController();

    void free() { dispose(); }
    void dispose() override;

protected:
    void onMade() override;
    ~LogsController() override;

private:
    void showMenu(PointerEvent& event);
    void hideMenu();
    void copyLogs();

    Ref<OverlayButton> menu;
};

}
