#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class GameFieldController;
class KeyboardEvent;
class Level;
class OverlayLabel;
class OverlayTextArea;
class TextInput;

// The console of tester accounts: a command line, buttons for the usual commands, and the log.
class Cheats : public Clip {
public:
    Cheats();

    void show();
    void hide();
    bool isShown() const { return shown; }
    // Shows or hides it, for testers only.
    static void mobileShow();

    void updateLastLevel(const Level& level);

    // "moves 5": the first word is the command.
    void run(const std::string& text);
    // Those that act on a running level.
    static void runInLevel(GameFieldController& level, const std::string& command, int number);

    void dispose() override;

protected:
    void onMade() override;
    ~Cheats() override;

private:
    void makeButtons();
    void makeLogView();
    void makeInput();
    void onResize();
    void onKeyUp(KeyboardEvent& event);

    Ref<TextInput> input;
    // Above the stage, on the overlay layer.
    Ref<Sprite> nativeContainer;
    Ref<OverlayLabel> label;
    Ref<OverlayTextArea> logView;
    bool shown = false;
};

}
