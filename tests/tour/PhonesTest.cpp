/*
 * Starts the game as it would run on several phones and compares what it finds out about them with
 * a table of expectations. PhonesTour checks memory, notch, support and notifications, then the
 * back key and signing in to the games service. UprightNotch checks on a tall screen that the
 * panels and a window's title and close button stay below the notch. In both, the constructor
 * takes on the phone's facts before the server starts.
 */
#include "global/mobile/Mobile.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "global/mobile/other/MobileNotifications.h"
#include "global/mobile/support/Support.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/HudExpAndEnergy.h"
#include "gui/hud/HudMoneyPanel.h"
#include "gui/windows/GameExitWindow.h"
#include "platform/display/Overlay.h"
#include "platform/extensions/ExtensionHost.h"
#include "tests/tour/TourKit.h"

namespace quenbrook {
namespace {

// What the game takes this phone for.
struct Phone {
    // The name also picks the facts to take on, so it must be one that facts.become knows, or
    // "desk".
    const char* name;
    // This flag and those below are expectations. They set nothing up and are compared with the
    // game's answers in PlaysOnIt.
    bool isLowMemory;
    bool hasNotch;
    bool hasGames;
    bool hasSupport;
};

// GoogleTest finds this by its argument's namespace and prints the name in messages instead of raw
// bytes.
void PrintTo(const Phone& phone, std::ostream* out)
{
    *out << phone.name;
}

class PhonesTour : public TourKit, public testing::WithParamInterface<Phone> {
protected:
    PhonesTour()
    {
        // The desk is the default: it keeps the facts as they are.
        if (std::string(GetParam().name) == "desk")
            return;
        facts.become(GetParam().name);
        startServer();
    }
    void start() { enter({GetParam().name, facts.windowWidth, facts.windowHeight, "en"}); }

    static bool wasCalled(const std::string& function)
    {
        // Looks through all calls recorded so far, not just the latest.
        const auto& calls = ExtensionHost::current().calls();
        return std::ranges::count(calls, function, &ExtensionCall::function) > 0;
    }
};

TEST_P(PhonesTour, PlaysOnIt)
{
    const Phone& phone = GetParam();
    start();
    closeWindows();
    picture("map");
    EXPECT_EQ(Mobile::getDeviceInfo()->isLowMemory(), phone.isLowMemory);
    EXPECT_EQ(Mobile::getUtils()->getSafeArea().left > 0, phone.hasNotch);
    EXPECT_EQ(Mobile::getSupport()->isSupported(), phone.hasSupport);
    // The token is asked for exactly on the phones that have support.
    EXPECT_EQ(wasCalled("fcmGetToken"), phone.hasSupport);
    EXPECT_EQ(Mobile::getNotifications()->getStartGameCount(), 1);

    // The back key closes what is open, and then asks.
    runtime->nativeStage().pressKey(27);
    EXPECT_TRUE(waitForWindow<GameExitWindow>());
    // The first press opened the exit window, this one must close it again.
    runtime->nativeStage().pressKey(27);
    EXPECT_TRUE(waitUntil([] { return !topWindow(); }, 5));

    bool isSigned = false;
    // The callback writes to a local by reference, so it must not run after the test's body has
    // ended.
    Mobile::getGooglePlayGames()->signIn(Callback([&isSigned] { isSigned = true; }));
    wait(0.5);
    EXPECT_EQ(isSigned, false) << "the service's screen asks first";
    // A phone without the service shows no question, and then there is nothing to touch.
    if (const auto answer = answers(); !answer.empty())
        touchPanel(answer[0]->getBounds(&Overlay::current()).center());
    wait(0.5);
    EXPECT_EQ(Mobile::getGooglePlayGames()->isSigned(), phone.hasGames);
}

// What a notch takes at the top of an upright screen stays free.
class UprightNotch : public TourKit {
protected:
    UprightNotch()
    {
        facts.become("notched-iphone");
        startServer();
    }
    static double topOf(const DisplayObject& object) { return object.getBounds(Game::getStage()).y; }
};

TEST_F(UprightNotch, CoversNothing)
{
    enter({"upright-notch", 828, 1792, "fr"});
    closeWindows();
    picture("map");
    const double notch = Mobile::getUtils()->getSafeArea().top;
    // With a notch of 0 the comparisons below would prove nothing.
    ASSERT_GT(notch, 0);
    const HudContainer& hud = *Game::getMainContainer()->getHudContainer();
    EXPECT_GE(topOf(*hud.getExpAndEnergyPanel()), notch);
    EXPECT_GE(topOf(hud.getMoneyPanel()->getContent()->need("btn_add_money2")), notch);

    runtime->nativeStage().pressKey(27);
    auto* exit = waitForWindow<GameExitWindow>();
    ASSERT_TRUE(exit);
    wait(2);
    picture("window");
    EXPECT_GE(topOf(exit->getContent().need("title")), notch);
    // The middle of the button lies at least 20 below the notch, so a finger can reach it.
    EXPECT_GE(Fingers::middleOf(exit->getContent().need("btn_close")).y, notch + 20);
}

INSTANTIATE_TEST_SUITE_P(Phones, PhonesTour,
                         testing::Values(Phone{"android", false, false, true, true},
                                         Phone{"old-android", true, false, true, true},
                                         Phone{"iphone", false, false, false, true},
                                         Phone{"notched-iphone", false, true, false, true},
                                         Phone{"old-ipad", true, false, false, true},
                                         Phone{"desk", false, false, false, false}),
                         [](const auto& info) {
                             // GoogleTest allows no hyphen in a parameter's name, so
                             // notched-iphone becomes notchediphone.
                             std::string name = info.param.name;
                             std::erase(name, '-');
                             return name;
                         });

}
}
