/*
 * Checks that a window laid out again after the screen turns looks the same as one opened on that
 * screen. It records where every visible text stands in a freshly opened window, then reaches the
 * same upright screen in two other ways and compares. The texts serve as landmarks, so nothing
 * needs to be known about how each window is built.
 */
#include "controllers/AddEnergyController.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/GameExitWindow.h"
#include "gui/windows/notifications/NotificationSettingsWindow.h"
#include "gui/windows/pvp/PVPLeaguesInfo.h"
#include "gui/windows/tutor/TutorWindow.h"
#include "platform/display/Stage.h"
#include "platform/runtime/NativeStage.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserSettings.h"

#include <map>

namespace quenbrook {
namespace {

class TurnedPhone : public WindowTest {
protected:
    TurnedPhone() : WindowTest(720, 1280) {}

    // Time has to run after the resize so that the window can settle before its texts are
    // measured.
    void turn(int width, int height)
    {
        runtime->nativeStage().resize(width, height);
        play(1);
    }
    // Where each text of the open window stands.
    static std::map<std::string, Rectangle> texts()
    {
        // Keyed by the text itself: if the same words stand twice, the one visited last is kept.
        std::map<std::string, Rectangle> found;
        // A lambda cannot name itself, so it is handed in as self. A hidden object ends the walk
        // for its whole branch.
        const auto collect = [&found](const auto& self, const DisplayObject& object) -> void {
            if (!object.visible())
                return;
            if (auto* text = dynamic_cast<const ClipText*>(&object); text && !text->text().empty())
                found[text->text()] = text->getBounds(Game::getStage());
            if (auto* container = dynamic_cast<const DisplayObjectContainer*>(&object))
                for (int i = 0; i < container->numChildren(); ++i)
                    self(self, *container->getChildAt(i));
        };
        collect(collect, Game::getMainContainer()->getWindowContainer()->getTopWindow()->getContent());
        return found;
    }
    static void expectAt(const std::map<std::string, Rectangle>& places)
    {
        const std::map<std::string, Rectangle> now = texts();
        // Guards against a comparison of nothing: with no texts recorded, the loop below would
        // pass.
        EXPECT_GE(now.size(), 2u);
        for (const auto& [text, place] : places) {
            ASSERT_TRUE(now.contains(text)) << text;
            // Centre and width may differ by up to 2 to allow for rounding; height is not
            // compared.
            EXPECT_NEAR(now.at(text).center().x, place.center().x, 2) << text;
            EXPECT_NEAR(now.at(text).center().y, place.center().y, 2) << text;
            EXPECT_NEAR(now.at(text).width, place.width, 2) << text;
        }
    }
};

TEST_F(TurnedPhone, ShowsWindowsAsIfTheyHadOpenedThere)
{
    Game::getUser()->getSettings()->setTutor(UserSettings::Tutor::ENERGY_REFILL);
    const std::pair<const char*, std::function<void()>> windows[] = {
        {"leagues", [] { PVPLeaguesInfo::of(); }},
        {"reminders", [] { NotificationSettingsWindow::of(); }},
        {"lessons", [] { TutorWindow::of(); }},
        {"leaving", [] { GameExitWindow::of({}, {}); }},
        {"energy", [] { Game::getAddEnergyController()->showWindow(0); }}};
    for (const auto& [name, open] : windows) {
        SCOPED_TRACE(name);
        open();
        waitForWindow();
        // The measure for both comparisons, taken at 720 by 1280 before any turn.
        const std::map<std::string, Rectangle> places = texts();
        turn(1280, 720);
        turn(720, 1280);
        expectAt(places);
        closeWindows();

        // The second way: the window opens on the wide screen and meets the upright one only
        // afterwards.
        turn(1280, 720);
        open();
        waitForWindow();
        turn(720, 1280);
        expectAt(places);
        closeWindows();
        play(1);
    }
}

}
}
