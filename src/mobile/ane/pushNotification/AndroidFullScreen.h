#pragma once

#include "platform/base/EventDispatcher.h"

namespace quenbrook {

class ExtensionContext;

// What Android shows of its own bars around the game. Elsewhere nothing changes.
class AndroidFullScreen : public Disposable {
public:
    // Told on the application, like every message of the extension.
    static constexpr auto ANDROID_WINDOW_FOCUS_IN = "androidWindowFocusIn";
    static constexpr auto ANDROID_WINDOW_FOCUS_OUT = "androidWindowFocusOut";

    explicit AndroidFullScreen(Ref<ExtensionContext> context);

    bool isSupported() const;
    bool isImmersiveModeSupported() const;
    // Of the screen with its bars hidden, in pixels.
    int fullScreenWidth() const;
    int fullScreenHeight() const;

    // Each tells whether it was done. The sticky mode hides the bars again after they were pulled in.
    bool immersiveMode(bool sticky = true);
    bool leanMode();
    bool showSystemUI();
    bool showUnderSystemUI();
    bool fullScreen();

protected:
    void onMade() override;
    ~AndroidFullScreen() override;

private:
    int sizeOr(const char* function, int usual) const;
    bool change(const char* function);

    Ref<ExtensionContext> context;
};

}
