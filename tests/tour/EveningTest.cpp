#include "otherutils/Utils.h"
#include "tests/tour/Newcomer.h"
#include "tests/tour/PastDays.h"
#include "userData/UserData.h"

#include <cstdlib>

namespace quenbrook {
namespace {

constexpr int64_t HOUR = 3600;
// Before the map is free, or a level's window opens.
constexpr size_t MOST_WINDOWS = 3;

// Somebody who has lived in the game for some days comes back. QUENBROOK_EVENING_DAYS=15 lets him play a
// morning and an evening after so many, and films every window.
class Evening : public Newcomer {
protected:
    void liveFor(int days)
    {
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
        const Value guest = Utils::readAmf("user.amf");
        endGame();
        http = nullptr;
        game = nullptr;
        midnight = PastDays::live(settings, guest, days);
    }

    void comeAt(int hour)
    {
        started = midnight + hour * HOUR;
        played = 0;
        live(0);
        startServer();
        enter({"evening", 1600, 740, "en"});
    }
    // The server's clock goes with the game's.
    void live(double seconds)
    {
        wait(seconds);
        played += seconds;
        serverClockShift = started + static_cast<int64_t>(played) - std::time(nullptr);
    }
    // Until he has played for so long, or a level has begun.
    void playFor(double minutes, bool isFilmed)
    {
        Weak<const CommonWindow> seen;
        while (played < minutes * 60 && !HasFailure()) {
            const CommonWindow* window = topWindow();
            if (!window && playMove()) {
                if (!isFilmed)
                    return;
                live(2.5);
                continue;
            }
            if (window && window->isShown() && window != seen.get()) {
                seen = window;
                // One of the first windows may lead there, too.
                if (!windowsAtStart && window->getClassName() == "GameEnterWindow")
                    windowsAtStart = windows.size();
                windows.push_back(window->getClassName());
                live(isFilmed ? 3 : 0);
                if (isFilmed)
                    picture(std::to_string(1000 + windows.size()));
            }
            if (isIdle()) {
                if (!window && !windowsAtStart)
                    windowsAtStart = windows.size();
                goOn();
            }
            live(0.5);
        }
    }

    int64_t midnight = 0, started = 0;
    double played = 0;
    std::vector<std::string> windows;
    std::optional<size_t> windowsAtStart;
};

TEST_F(Evening, SoonLeadsIntoALevel)
{
    const char* wanted = std::getenv("QUENBROOK_EVENING_DAYS");
    liveFor(wanted ? std::atoi(wanted) : 3);
    comeAt(8);
    playFor(10, wanted);
    if (wanted) {
        comeAt(20);
        return playFor(30, wanted);
    }
    EXPECT_TRUE(Game::inGame());
    EXPECT_LE(windowsAtStart.value_or(windows.size()), MOST_WINDOWS) << testing::PrintToString(windows);
}

}
}
