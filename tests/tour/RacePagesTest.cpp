/*
 * Walks through the pages of the race window while a race is on. enterDuringRace moves the
 * server's clock into the next race and raises the player's level. run then founds a guild and
 * enters a pet, which has to be done before the window shows a race of one's own. The pages are
 * pictured one by one, with the list of members opened from the track.
 */
#include "gui/windows/tournament/RacingRatingParticipantWindow.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "localization/Localization.h"
#include "server/rules/races/Race.h"
#include "social/Queries.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {
namespace {

// Somebody who runs for a guild of their own looks at all pages of the race window.
class RacePages : public TourKit {
protected:
    static RacingCommunity* mine() { return Game::getUser()->getGlobalRacing()->getMyRacing(); }

    void enterDuringRace()
    {
        const int64_t now = std::time(nullptr);
        // Puts the server 100 seconds past the start of next week's race. If that start is 200000
        // seconds away, the shift is 200100, and 286500 once the day below is added.
        serverClockShift = server::raceTimeOf(server::raceTimeAt(now).week + 1).start + 100 - now;
        const Device tablet{"race-pages", 1024, 768, "ru"};
        enter(tablet);
        changeRecord([](const Value& user) {
            user.set("level", 30);
            user["items"].set("1", 5000);
        });
        // The second start of a day would have to wait a minute for the race.
        serverClockShift += 86400;
        enter(tablet);
        closeWindows();
    }
    void run()
    {
        const Ref<Community> form = Community::getTempCommunity();
        form->setName("Bakers");
        form->setLanguage("en");
        UserCommunity::init(*form, {});
        ASSERT_TRUE(waitUntil([] { return Game::getUser()->getUserCommunity()->getCommunity(); }, 40));
        // The race is taken up in the callback, once the pet is there. mine() stays null until the
        // game knows of the race, so the wait below watches it.
        Queries::animalInit(1, Callback([] { GlobalRacing::takeInitRace(1); }));
        ASSERT_TRUE(waitUntil([] { return mine() != nullptr; }, 40));
    }
    void look(int bookmark, const std::string& name)
    {
        tap("btn_bookmark_" + std::to_string(bookmark));
        // Pets walk, pictures load.
        wait(3);
        picture(name);
    }
    void lookAtMembers()
    {
        const DisplayObject& tracks = topWindow()->getContent().need("racing_view.scroll_container");
        const Rectangle place = tracks.getBounds(Game::getStage());
        // Both distances are scaled by the width, since the track keeps its proportions. At a
        // width of 643 the touch lies 600 to the right and 44 down.
        touch({place.x + 1200.0 / 1286 * place.width, place.y + 88.0 / 1286 * place.width});
        ASSERT_TRUE(waitForWindow<RacingRatingParticipantWindow>());
        wait(3);
        picture("members");
        tap("btn_close");
        ASSERT_TRUE(waitForWindow<TournamentWindow>());
    }
};

TEST_F(RacePages, ShowTheRace)
{
    enterDuringRace();
    // A failed ASSERT leaves just the helper it stands in. This wrapper ends the test as well.
    ASSERT_NO_FATAL_FAILURE(run());
    GlobalRacing::showRacingWindow();
    ASSERT_TRUE(waitForWindow<TournamentWindow>());
    wait(1);
    picture("help");
    look(TournamentWindow::BOOKMARK_TASKS, "tasks");
    look(TournamentWindow::BOOKMARK_RACING, "track");
    ASSERT_NO_FATAL_FAILURE(lookAtMembers());
    look(TournamentWindow::BOOKMARK_LEAGUES, "leagues");
    look(TournamentWindow::BOOKMARK_REWARD, "presents");
    // Eight guilds run in one race, the player's own among them.
    EXPECT_EQ(Game::getUser()->getGlobalRacing()->getAll().size(), 8u);
}

}
}
