#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ButtonClipOver;

// A bar that slides up from the settings button, and closes at a tap beside it.
class AbstractSettingsPanel : public Clip {
public:
    AbstractSettingsPanel();

    virtual void show(double time = 0.3) = 0;
    virtual void hide(double time = 0.3) = 0;

    virtual void toArea();
    virtual void toGame();
    virtual void toPVPArea();

    Clip* getContent() const { return content.get(); }

protected:
    ~AbstractSettingsPanel() override;

    void onMade() override;

    // Makes `content`.
    virtual void draw() = 0;
    virtual void updateSound() = 0;
    virtual void updateFullscreen() = 0;
    virtual void onStageResize();

    void onExit();
    void onNotificationsClick();
    void onInfoClick();
    void onConnect();
    void onSupportClick();
    void onMusicClick();
    void onSoundClick();
    void onFullscreenClick();

    Ref<Clip> content;
    Ref<ButtonClipOver> settingsBtn;
    // Takes the taps beside the open bar.
    Ref<Clip> back;
    bool shown = false;
    bool inGame = false;
    // 0 open, 1 closed.
    double slide = 1;
    TweenHandle tween;

private:
    void drawBack();
};

}
