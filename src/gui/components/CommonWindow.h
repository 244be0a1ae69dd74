#pragma once

#include "core/TouchLock.h"
#include "customDisplayObjects/Clip.h"
#include "gui/components/CommonWindowEvent.h"

#include <string>

namespace quenbrook {

class ServerLogsParams;

// How a window's content lies on the screen, in the content's own units.
struct CommonWindowParameters {
    int marginLeft = 0;
    int marginTop = 0;
    // 0 is taken from the content.
    int contentWidth = 0;
    int contentHeight = 0;
    double contentScale = 1;
};

struct CommonWindowOptions {
    CommonWindowParameters params = {};
    // Only for the close button, before the window goes.
    Callback<> onCloseBtn = {};
    // Darkens what lies below. The screen behind takes no touches either way.
    bool needBack = true;
    bool needBlur = true;
};

// Base of every window. A window is built by its class's `of`, shows above the others or waits for them, and
// is over once it was hidden.
class CommonWindow : public Clip {
public:
    // Seconds.
    static constexpr double SHOW_TIME = 0.6;

    explicit CommonWindow(Ref<Clip> content = make<Clip>(), CommonWindowOptions options = {});
    ~CommonWindow() override;

    // With `inQueue` it waits for the map, and until no other window is open there.
    void show(bool inQueue = false, double tweenTime = SHOW_TIME, bool sound = true);
    void hide(bool sound = true);
    // Unseen, for a window that still loads what it shows: the others wait for it from now on, and the map
    // behind opens no second one.
    void takePlace();
    bool isShown() const { return content->stage() != nullptr; }

    // At which a content fills the screen, but for so much above and below it.
    static double scaleToFit(const Clip& content, double margin);

    // The next of those that wait, when none is open.
    static void checkQueue();
    static int queueLength();
    // Those that wait don't follow the player to another screen. They come back on the map, after whatever
    // belongs to his arrival.
    static void postpone();
    static void resume();

    // While it is locked, touches reach only the callback.
    void lockWindow();
    void unlockWindow();
    void setOnWindowClick(Callback<> callback);
    // On every way of closing.
    void setOnCloseCallback(Callback<> callback) { onCloseCallback = std::move(callback); }
    void setBackBtnAvailable(bool value) { backBtnAvailable = value; }
    bool isBackBtnAvailable() const { return backBtnAvailable; }
    // Whether the shades around it fade in.
    void setNeedShadeAnim(bool value) { needShadeAnim = value; }
    bool isShadeAnimNeeded() const { return needShadeAnim; }

    Clip& getContent() const { return *content; }
    bool isNeedBlur() const { return options.needBlur; }
    // Stands beside other windows without counting as one.
    virtual bool isOverlay() const { return false; }

    // As the server knows it.
    virtual std::string getClassName() const;
    // Under which rewards wait for it to close.
    virtual std::string getWindowNameForReward() const { return getClassName(); }
    // None for a window that isn't reported.
    virtual Ref<ServerLogsParams> getLogParams() const;

protected:
    struct Placement {
        double x;
        double y;
        double scale;
    };

    void onMade() override;

    // A named part of the content, to be kept as a member:
    //     Ref<ClipText> title = part<ClipText>("title.title");
    template <typename T = DisplayObject>
    Ref<T> part(std::string_view path) const
    {
        return content->part<T>(path);
    }

    // It stands on the screen.
    virtual void onShow() {}
    // It begins to go, however that came. Once.
    virtual void onHide() {}
    virtual void onBtnClose();
    // Lays the content out: before it is first seen, and whenever the screen changes.
    virtual void onStageResize();
    virtual Placement showContentParams() const;
    virtual Placement hideContentParams() const;
    // How dark the back is when the window stands.
    virtual double backAlpha() const { return 1; }
    void center();

    // The way in and the way out, for windows that have one of their own. The latter ends in
    // `onCompleteHideTween`, which removes the window.
    virtual void realShow(double tweenTime, bool sound);
    virtual void realHide(bool sound);
    void onCompleteHideTween();

private:
    void addParts(double tweenTime);
    void onShown();
    void placeContent(const Placement& placement);

    Ref<Clip> content;
    CommonWindowOptions options;
    Ref<Clip> back;
    Ref<Clip> lockLayer;
    Callback<> onCloseCallback;
    TouchLock showing;
    bool backBtnAvailable = true;
    bool needShadeAnim = true;
    bool isClosed = false;
};

}
