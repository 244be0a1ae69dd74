#pragma once

#include "gui/components/CommonWindow.h"
#include "platform/base/Promise.h"

namespace quenbrook {

// The open windows, the topmost last. The busy screen lies among them and isn't counted.
class WindowContainer : public Clip {
public:
    // A curtain counts as a window.
    bool isEmpty() const;
    CommonWindow* getTopWindow() const;
    bool isBlurWindowOnStage() const;

    void close();
    // Those that wait open then, one by one.
    void closeAll();
    // The game may be going: no window leads on to another one then.
    bool isClosingAll() const { return closingAll; }
    // Resolved when no window with the result of a purchase is left.
    Promise<> onPayWindowsClose();

private:
    // From the top down.
    std::vector<Ref<CommonWindow>> windows() const;

    bool closingAll = false;
};

}
