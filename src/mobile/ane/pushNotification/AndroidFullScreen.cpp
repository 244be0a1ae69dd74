/*
 * Changes how Android shows its system bars through named calls on the extension context it was
 * given. A mode change first returns the stage to its "normal" display state and then asks the
 * extension, whose answer becomes the result. With a null context or on another platform, sizes
 * come from the runtime's facts and the modes report false, except showSystemUI.
 */
#include "mobile/ane/pushNotification/AndroidFullScreen.h"

#include "mobile/ane/frame/AneWrapper.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

void setNormalState()
{
    Runtime::current().nativeStage().setDisplayState("normal");
}

}

AndroidFullScreen::AndroidFullScreen(Ref<ExtensionContext> context) : context(std::move(context)) {}

AndroidFullScreen::~AndroidFullScreen() = default;

void AndroidFullScreen::onMade()
{
    if (!isSupported())
        return;
    context->call("initFullscreenLib");
    context->addEventListener(StatusEvent::STATUS, Callback(this, [](const StatusEvent& event) {
                                  // The status code becomes the type of the application's event;
                                  // the level isn't passed on.
                                  Application::current().dispatchEventWith(event.code.value_or(""));
                              }));
}

bool AndroidFullScreen::isSupported() const
{
    return context && AneWrapper::isAndroid();
}

bool AndroidFullScreen::isImmersiveModeSupported() const
{
    return isSupported() && context->call("isImmersiveModeSupported").isSet();
}

int AndroidFullScreen::sizeOr(const char* function, int usual) const
{
    // Zero stands for "not asked", so it shares the fallback with useless answers: -1 with a usual
    // size of 1080 gives 1080.
    const int size = isSupported() ? context->call(function).toInt() : 0;
    return size > 0 ? size : usual;
}

int AndroidFullScreen::fullScreenWidth() const
{
    return sizeOr("immersiveWidth", Runtime::current().facts().screenWidth);
}

int AndroidFullScreen::fullScreenHeight() const
{
    return sizeOr("immersiveHeight", Runtime::current().facts().screenHeight);
}

bool AndroidFullScreen::change(const char* function)
{
    if (!isSupported())
        return false;
    setNormalState();
    return context->call(function).isSet();
}

bool AndroidFullScreen::immersiveMode(bool sticky)
{
    // Checked before the stage is touched, so a refusal leaves the display state as it was.
    if (!isImmersiveModeSupported())
        return false;
    setNormalState();
    return context->call("immersiveMode", sticky).isSet();
}

bool AndroidFullScreen::leanMode()
{
    return change("leanMode");
}

bool AndroidFullScreen::showSystemUI()
{
    if (isSupported())
        return change("showSystemUI");
    setNormalState();
    return true;
}

bool AndroidFullScreen::showUnderSystemUI()
{
    return change("showUnderSystemUI");
}

bool AndroidFullScreen::fullScreen()
{
    // This must come first: immersiveMode sets the stage to "normal" and would undo the full
    // screen state set below.
    if (!immersiveMode())
        return false;
    Runtime::current().nativeStage().setDisplayState("fullScreenInteractive");
    return true;
}

}
