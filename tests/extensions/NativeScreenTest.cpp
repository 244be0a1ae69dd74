/*
 * Checks the panels that stand in for system screens when there is a window. The fixture opens
 * panels through ask(), finds their buttons in the overlay and taps them through the native stage,
 * while one list records both the stage events and the choices. The order of that list shows that
 * the game stays deactivated from the first panel until the last is answered.
 */
#include "platform/extensions/NativeScreen.h"
#include "platform/display/Fonts.h"
#include "platform/display/Overlay.h"
#include "platform/display/Touch.h"
#include "tests/kit/FixedFont.h"
#include "tests/kit/PictureTest.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

// Screens of the system, as a machine with a window shows them.
class NativeScreens : public PictureTest {
protected:
    NativeScreens()
    {
        Fonts::add(fixedFont());
        // What a new window tells.
        step();
        // Listening starts after that first turn, so the list holds only what the tests cause.
        for (const char* type : {NativeStage::ACTIVATE, NativeStage::DEACTIVATE})
            runtime->nativeStage().addEventListener(
                type, Callback([this](Event& event) { told.push_back(event.type); }));
    }

    void ask(const std::string& name)
    {
        NativeScreen::ask(name, {"Buy", "Not now"}, Callback([this, name](int choice) {
                              told.push_back(name + " " + std::to_string(choice));
                          }));
        step();
    }
    // The buttons of the last panel, from the top.
    std::vector<Ref<OverlayButton>> buttons()
    {
        std::vector<Ref<OverlayButton>> found;
        Overlay& overlay = Overlay::current();
        // The last child of the overlay is the topmost panel and its last child is the card with
        // the buttons. A panel must be open, or the index would be -1.
        auto* panel = dynamic_cast<DisplayObjectContainer*>(overlay.getChildAt(overlay.numChildren() - 1));
        auto* card = dynamic_cast<DisplayObjectContainer*>(panel->getChildAt(panel->numChildren() - 1));
        for (int i = 0; i < card->numChildren(); ++i)
            if (auto* button = dynamic_cast<OverlayButton*>(card->getChildAt(i)))
                found.emplace_back(button);
        return found;
    }
    void tap(const OverlayButton& button) { tap(button.getBounds(&Overlay::current()).center()); }
    void tap(Point place)
    {
        // Press and lift are both given before the two turns, and callers look at the outcome only
        // after the second.
        runtime->nativeStage().press(1, place);
        runtime->nativeStage().lift(1, place);
        step();
        step();
    }

    std::vector<std::string> told;
};

TEST_F(NativeScreens, CoverTheGameUntilOneChooses)
{
    int touches = 0;
    // The quad lies under the tapped point (5, 5), so a count of zero shows that the panel kept
    // the touch from the game.
    addQuad("game", {0, 0, 1000, 600})->addEventListener(TouchEvent::TOUCH, Callback([&] { ++touches; }));
    ask("offer");
    EXPECT_THAT(told, testing::ElementsAre("deactivate"));
    tap({5, 5});
    EXPECT_EQ(touches, 0);
    // The window is minimised and comes back.
    runtime->nativeStage().deactivate();
    runtime->nativeStage().activate();
    step();
    EXPECT_THAT(told, testing::ElementsAre("deactivate"));

    // Another one opens above it.
    ask("rating");
    // The resize happens with two panels open, and the buttons are looked up afterwards so that
    // the taps hit their new places.
    runtime->nativeStage().resize(500, 900);
    step();
    // Index 1 is "Not now" of the upper panel. Closing it brings no "activate", because the offer
    // is still open; that comes after "offer 0".
    tap(*buttons()[1]);
    EXPECT_THAT(told, testing::ElementsAre("deactivate", "rating 1"));
    tap(*buttons()[0]);
    EXPECT_THAT(told, testing::ElementsAre("deactivate", "rating 1", "offer 0", "activate"));
    EXPECT_EQ(Overlay::current().numChildren(), 0);
}

}
}
