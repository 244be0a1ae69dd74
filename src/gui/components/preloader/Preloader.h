#pragma once

#include "gui/components/preloader/IInternetConnectorView.h"
#include "gui/components/preloader/IPreloader.h"
#include "platform/display/Sprite.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

class Clip;
class ClipAnim;
class ClipText;

// The loading screen of the start. It reports progress, and ends the start with its play button; it also
// turns into the screen that asks to reload or to update.
class Preloader : public Sprite, public IPreloader, public IInternetConnectorView {
public:
    Preloader(DisplayObjectContainer& container, bool needConnectButtons, Callback<> onPreloaderLoad);

    void onProgress(int percent) override;
    void refreshUid() override;

    // The data is there. Calls `onPlay` at once where nothing is to be asked.
    void drawPlayBtns(Callback<> onPlay, Callback<> onConnect);
    // The client is older than the server wants.
    void onVersionError();

    // Before that it can ask nothing.
    bool isDrawn() const { return content != nullptr; }
    void showReloadBtn(const std::string& reason, Callback<> onConnect) override;
    void showLoader() override;
    void hideLoader() override;
    void out(Callback<> onComplete = {}) override;

    void free() override;

protected:
    void onMade() override;

private:
    void onAssetsLoaded(bool generateHitMask);
    void draw();
    void drawBack();
    void drawLogo();
    void onResize();
    void showMessage(const std::string& text);
    void showButton(const std::string& label, Callback<> onClick);

    DisplayObjectContainer& container;
    bool needConnectButtons;
    Callback<> onPreloaderLoad;

    // None until the screen's own art is there.
    Ref<Clip> content;
    Ref<Sprite> back;
    Ref<ClipAnim> backAnim;
    Ref<Sprite> logo;
    Ref<Clip> connect;
    Ref<ClipText> version;
    Ref<ClipText> uid;
    Ref<DisplayObject> brand;
    TweenHandle progressing;
};

}
