#pragma once

#include "game/GameFieldController.h"
#include "game/area/AreaContainer.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "tests/board/SensiblePlayer.h"
#include "tests/kit/Fingers.h"
#include "tests/kit/OnlineTest.h"

namespace quenbrook {

class ClipCommon;
class OverlayButton;

struct Device {
    const char* name;
    int width;
    int height;
    const char* language;
};

// Somebody new with the game and its real server, touch by touch. At the end no art may be missing.
class TourKit : public OnlineTest {
protected:
    ~TourKit() override;

    // Up to the map.
    void enter(const Device& used);
    // Faster than life, but the server must get its turn.
    virtual void wait(double seconds);
    // What others tell comes unasked, in real time: `waitFor` waits for it.
    bool waitUntil(const std::function<bool()>& condition, double seconds);
    template <typename Window>
    Window* waitForWindow(double seconds = 40)
    {
        Window* found = nullptr;
        waitUntil(
            [&found] {
                found = dynamic_cast<Window*>(topWindow());
                return found && found->isShown();
            },
            seconds);
        return found;
    }
    static CommonWindow* topWindow()
    {
        const WindowContainer* layer = Game::getMainContainer()->getWindowContainer();
        return layer ? layer->getTopWindow() : nullptr;
    }

    // They load in real time, which the game's clock runs ahead of.
    void waitForPictures();

    // A named part of the top window, whatever shows this text, or the object itself. It fails where a finger
    // would not reach it.
    void tap(const std::string& memberOrText);
    void tap(const DisplayObject& object);
    void touch(Point place);
    // All that a finger would reach now.
    static std::vector<const ClipCommon*> buttons();

    // Of a question of the phone's system, which covers the game.
    static std::vector<Ref<OverlayButton>> answers();
    void touchPanel(Point place);

    // What the server keeps of the player, who hears of it with his next start.
    void changeRecord(const std::function<void(const Value& user)>& change);

    // Swaps by touch, as a sensible player would. False where no move is awaited now.
    bool playMove();
    void playLevel();

    // The top window as the back key closes it; all that come within some seconds.
    void closeWindow();
    void closeWindows();
    // With nothing on its way, the player sees what the server holds for him.
    void expectTrueCounts();

    // Nothing that flew or lay above them is left, as after a restart.
    void expectOnlyTheScreens();

    // Saved as build/scenes/tour-DEVICE-WHAT.png. No text may be cut off.
    void picture(const std::string& what);

    Device device;
    Fingers fingers;
    SensiblePlayer player{7};
};

}
