#include "global/mobile/Mobile.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "global/mobile/other/MobileNotifications.h"
#include "global/mobile/support/Support.h"
#include "gui/windows/GameExitWindow.h"
#include "platform/display/Overlay.h"
#include "platform/extensions/ExtensionHost.h"
#include "tests/tour/TourKit.h"

namespace quenbrook {
namespace {

// What the game takes this phone for.
struct Phone {
    const char* name;
    bool isLowMemory;
    bool hasNotch;
    bool hasGames;
    bool hasSupport;
};

void PrintTo(const Phone& phone, std::ostream* out)
{
    *out << phone.name;
}

class PhonesTour : public TourKit, public testing::WithParamInterface<Phone> {
protected:
    PhonesTour()
    {
        if (std::string(GetParam().name) == "desk")
            return;
        facts.become(GetParam().name);
        startServer();
    }
    void start() { enter({GetParam().name, facts.windowWidth, facts.windowHeight, "en"}); }

    static bool wasCalled(const std::string& function)
    {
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
    EXPECT_EQ(wasCalled("fcmGetToken"), phone.hasSupport);
    EXPECT_EQ(Mobile::getNotifications()->getStartGameCount(), 1);

    // The back key closes what is open, and then asks.
    runtime->nativeStage().pressKey(27);
    EXPECT_TRUE(waitForWindow<GameExitWindow>());
    runtime->nativeStage().pressKey(27);
    EXPECT_TRUE(waitUntil([] { return !topWindow(); }, 5));

    bool isSigned = false;
    Mobile::getGooglePlayGames()->signIn(Callback([&isSigned] { isSigned = true; }));
    wait(0.5);
    EXPECT_EQ(isSigned, false) << "the service's screen asks first";
    if (const auto answer = answers(); !answer.empty())
        touchPanel(answer[0]->getBounds(&Overlay::current()).center());
    wait(0.5);
    EXPECT_EQ(Mobile::getGooglePlayGames()->isSigned(), phone.hasGames);
}

INSTANTIATE_TEST_SUITE_P(Phones, PhonesTour,
                         testing::Values(Phone{"android", false, false, true, true},
                                         Phone{"old-android", true, false, true, true},
                                         Phone{"iphone", false, false, false, true},
                                         Phone{"notched-iphone", false, true, false, true},
                                         Phone{"old-ipad", true, false, false, true},
                                         Phone{"desk", false, false, false, false}),
                         [](const auto& info) {
                             std::string name = info.param.name;
                             std::erase(name, '-');
                             return name;
                         });

}
}
