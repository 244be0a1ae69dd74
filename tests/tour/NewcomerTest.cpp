/*
 * Lets the simulated player loose on a fresh game until the map Picnic Hill is open. Each pass of
 * the loop makes a move if one can be made, otherwise lets goOn choose a touch once the game is
 * idle. Without the environment variable it stops at the goal or after 20 minutes of play; with
 * it, it plays on for the minutes given.
 */
#include "tests/tour/Newcomer.h"
#include "staticData/maps/Map.h"
#include "staticData/quests/Quest.h"
#include "userData/UserData.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"
#include "userData/quests/UserQuest.h"
#include "userData/quests/UserQuests.h"

#include <cstdlib>
#include <set>

namespace quenbrook {
namespace {

constexpr int PICNIC_HILL = 2;

int firstQuest()
{
    // 0 stands for no quest at all, which is also the value the loop starts from.
    const std::vector<Ref<UserQuest>> quests = Game::getUser()->getQuests()->getAllWithFinishedQuests();
    return quests.empty() ? 0 : quests.front()->getQuest()->getId();
}

// QUENBROOK_NEWCOMER_MINUTES=600 lets him play for so long, tells how he gets on, and films it.
TEST_F(Newcomer, FindsTheWayToPicnicHill)
{
    enter({"newcomer", 1600, 740, "en"});
    const char* wanted = std::getenv("QUENBROOK_NEWCOMER_MINUTES");
    const double minutes = wanted ? std::atof(wanted) : 20;
    double played = 0;
    int level = 0, quest = 0;
    std::set<std::pair<std::string, int>> seen;
    while (played < minutes * 60 && !HasFailure()) {
        // The server's clock goes on with the game's: energy comes back.
        serverClockShift = runtime->clock().microseconds() / 1'000'000;
        if (!topWindow() && playMove()) {
            wait(0.5);
            // Played time is an estimate: 2.5 seconds for a move, 0.5 for any other pass. The
            // longer waits for pictures are not counted.
            played += 2.5;
            continue;
        }
        if (isIdle())
            goOn();
        // Filmed only when he plays for long, and once a level.
        if (const CommonWindow* window = topWindow();
            wanted && window && seen.emplace(window->getClassName(), level).second) {
            wait(3);
            char minute[16];
            // Padded with zeros, 12.5 becomes 012.5, so pictures sort by time.
            std::snprintf(minute, sizeof minute, "%05.1f", played / 60);
            picture(minute);
        }
        wait(0.5);
        played += 0.5;
        if (const int now = Game::getUser()->getLevel(); now != level || firstQuest() != quest) {
            level = now;
            quest = firstQuest();
            std::printf("minute %.1f: player level %d, quest %d\n", played / 60, level, quest);
        }
        if (!wanted && Game::getUser()->getMaps()->getById(PICNIC_HILL)->isEnabled())
            break;
    }
    picture("end");
    EXPECT_TRUE(Game::getUser()->getMaps()->getById(PICNIC_HILL)->isEnabled())
        << "the last touch went to " << last;
}

}
}
