#pragma once

#include "gui/components/ShadeWindow.h"

namespace quenbrook {

// Asks whoever pressed the phone's back key on the map whether to leave the game.
class GameExitWindow : public ShadeWindow {
public:
    // Shows once its pictures are there, or can't be had. The back key closes it without an answer.
    static Ref<GameExitWindow> of(Callback<> onExit, Callback<> onResume);

    GameExitWindow(Callback<> onExit, Callback<> onResume);

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;

private:
    void answer(Clip& button, const std::string& text, Callback<> callback);
    void showParts();

    Callback<> onExit;
    Callback<> onResume;
    Ref<Clip> title = part<Clip>("title");
    Ref<DisplayObject> description = part("txt_desc");
    Ref<Clip> pers = part<Clip>("pers");
    Ref<Clip> playButton = part<Clip>("btn_play");
    Ref<Clip> exitButton = part<Clip>("btn_exit");
    Ref<DisplayObject> closeButton = part("btn_close");
};

}
