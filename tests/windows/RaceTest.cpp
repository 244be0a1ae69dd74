/*
 * Opens the race window in different states of the race and checks which page greets the player.
 * The state is set first, through race, schedule, joined and settings, and open then picks the
 * page by it. Where the window must react while it is open, the clock is moved or an update is fed
 * in, and play gives it time to notice. Bookmarks lead between the pages.
 */
#include "tests/windows/RaceRoom.h"

#include "customDisplayObjects/ClipText.h"
#include "localization/Localization.h"
#include "userData/racing/RacingSchedules.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

// The race window: which page it opens, what it says between races, its help and its leagues.
class RaceWindows : public RaceRoom {
protected:
    static bool isBookmarkOut(int id)
    {
        return window().getContent().need("btn_bookmark_" + std::to_string(id)).x() < 60;
    }
    // The button at the end of a track.
    static Point onTrack(const char* view, int row)
    {
        // The view is laid out 1286 wide, so its width on the stage gives the scale. Rows are 176
        // high with the button halfway down, at x 1200: at half scale, row 1 lies 600 to the right
        // of the view's corner and 132 below it. This holds only while the rows aren't scrolled.
        const Rectangle place = topWindow()->getContent().need(view).getBounds(Game::getStage());
        const double unit = place.width / 1286;
        return {place.x + 1200 * unit, place.y + (176 * row + 88) * unit};
    }
};

TEST_F(RaceWindows, FirstExplainThemselves)
{
    settings({{"tutor_racing", 0}});
    open();
    EXPECT_EQ(visiblePage(), "help_view");
    EXPECT_TRUE(saved().wasTutor(UserSettings::Tutor::RACING));
    EXPECT_TRUE(sees($("tutor_racing_title_1")));
    look("race-help");
    // Page 1 is already open, so four taps reach page 5. The touch after them lands at the
    // button's place and must not lead beyond the end.
    for (int page = 2; page <= 5; ++page) {
        tap("help_view.btn_right");
        EXPECT_TRUE(sees($("tutor_racing_text_" + std::to_string(page))));
    }
    touch(Fingers::middleOf(window().getContent().need("help_view.btn_right")));
    EXPECT_TRUE(sees("5/5"));

    closeWindows();
    open();
    EXPECT_EQ(visiblePage(), "no_race");
}

TEST_F(RaceWindows, TellBetweenRacesWhatComes)
{
    open();
    EXPECT_TRUE(sees($("racing_plug_desc_without_racing")));
    closeWindows();

    schedule(NOW + 3700, NOW + 90'000);
    open();
    EXPECT_TRUE(sees($("racing_plug_type_desc_time_left", $("race_type_4_genitive"))));
    EXPECT_FALSE(window().getContent().need("no_race.btn").visible());
    look("race-waiting");

    // It begins while the window is open.
    GameTimer::update(NOW + 3701);
    play(1.5);
    EXPECT_TRUE(sees($("racing_plug_desc_started_type", $("race_type_4_genitive"))));
    EXPECT_TRUE(window().getContent().need("no_race.btn").visible());
    look("race-start");
}

TEST_F(RaceWindows, TellLatecomersToWait)
{
    // The player, "7", isn't among "8:9" and so counts as a latecomer. The track can still be
    // looked at through its bookmark.
    race(NOW + 50'000, "8:9");
    open();
    EXPECT_EQ(visiblePage(), "no_race");
    EXPECT_TRUE(sees($("racing_plug_desc_late_comin")));
    tap("btn_bookmark_1");
    EXPECT_EQ(visiblePage(), "racing_view");
    EXPECT_TRUE(isBookmarkOut(TournamentWindow::BOOKMARK_RACING));
}

TEST_F(RaceWindows, ShowTheLeagueAndHowItChanged)
{
    joined(CommunityParticipant::ROLE_LEADER, 3);
    race();
    open();
    tap("btn_bookmark_2");
    EXPECT_TRUE(sees($("racing_league_2")));
    EXPECT_TRUE(sees($("leagues_result_up", "The Early Buns")));
    look("race-leagues");
    joined(CommunityParticipant::ROLE_LEADER, 2);
    closeWindows();
    open();
    tap("btn_bookmark_2");
    EXPECT_FALSE(window().getContent().need("leagues_view.result").visible());
}

TEST_F(RaceWindows, LetPetsWalkFromWhereThePlayerSawThem)
{
    race();
    // The setting holds pairs of guild and score. Guild 12 walks from 30 to its 60, while 13 is
    // already at its 46.
    settings({{"last_racing_positions", "12:30|13:46"}});
    open();
    tap("btn_bookmark_1");
    look("race-track-walking");
    play(2);
    EXPECT_TRUE(sees("60"));
    EXPECT_TRUE(sees("46"));
    picture("race-track");

    // Another guild comes in late, and one goes for it.
    const Value late = Value::record({{"cmmnts", 5},
                                      {"num:1", "12"},
                                      {"num:2", "17"},
                                      {"num:3", "14"},
                                      {"num:4", "15"},
                                      {"num:5", "16"},
                                      {"nm:17", "Late Loaves"},
                                      {"img:17", "2:3:4:1"},
                                      {"res:17", 50}});
    // Guild 17 takes the place of 13, and only its score is sent; the others keep theirs, as the
    // 12:60 saved below shows.
    tell({{"reces", Value::record({{"data", late}})}});
    play(2.5);
    EXPECT_TRUE(sees("50"));
    EXPECT_FALSE(sees("46"));
    look("race-track-late");
    tap("btn_bookmark_0");
    // Leaving the page saves the positions in the order of the track, from 60 down to 4, in the
    // form the walk starts from.
    EXPECT_EQ(sent("flash").back()["last_racing_positions"], "12:60|17:50|14:32|15:18|16:4");
}

TEST_F(RaceWindows, ShowWhoRunsForAGuildAndLetLeadersRemoveThem)
{
    race();
    open();
    tap("btn_bookmark_1");
    play(2.5);
    answer("cmmntraceinfo", Value::record({{"global", Value::record({{"cmmnt", taskOf("8", 2, 1)}})}}));
    touch(onTrack("racing_view.scroll_container", 0));
    ASSERT_THAT(sent("cmmntraceinfo"), testing::SizeIs(1));
    EXPECT_EQ(sent("cmmntraceinfo")[0]["id"], "12");
    play(3);
    look("race-members");
    EXPECT_TRUE(sees("Rosie"));
    EXPECT_TRUE(sees(std::to_string(mine().getUser("8")->getScore())));

    // Row 1 of the list is Rosie, user "8". After her removal the same spot must not ask about her
    // again.
    touch(onTrack("list", 1));
    EXPECT_TRUE(sees($("kick_question", "Rosie")));
    picture("race-remove-member");
    tap($("yes"));
    ASSERT_THAT(sent("cmmntrole"), testing::SizeIs(1));
    EXPECT_EQ(sent("cmmntrole")[0]["fid"], "8");
    touch(onTrack("list", 1));
    EXPECT_FALSE(sees($("kick_question", "Rosie")));
    tap("btn_close");
    play(1);
    EXPECT_TRUE(window().getContent().visible());
}

TEST_F(RaceWindows, OpenWhereThePlayerIsNeeded)
{
    race();
    open();
    EXPECT_EQ(visiblePage(), "tasks_view");
    closeWindows();
    // A task to be told of goes before the tasks page and leads to the track instead.
    settings({{"nearest_notify_task_id", 4}});
    open();
    EXPECT_EQ(visiblePage(), "racing_view");
    closeWindows();

    // Over, and nothing left to take: once the leagues, while the next race runs already.
    settings({{"nearest_notify_task_id", 0}});
    schedule(NOW - 10, NOW + 90'000);
    race(NOW - 5);
    // With the result counted and both rewards taken there is nothing left to claim, so the
    // leagues come up. They are then marked as shown, and the next opening passes them by.
    mine().setCounted(true);
    mine().setResultRewardTaken(true);
    mine().setThresholdsRewardTaken(true);
    open();
    EXPECT_EQ(visiblePage(), "leagues_view");
    EXPECT_TRUE(saved().isLeaguesShowed());
    closeWindows();
    open();
    EXPECT_EQ(visiblePage(), "no_race");
}

TEST_F(RaceWindows, LeadToTheResultsWhenTheRaceEnds)
{
    race(NOW + 100);
    open();
    EXPECT_TRUE(sees(timeTo(NOW + 100)));
    GameTimer::update(NOW + 101);
    play(2);
    // Exactly one request: the clock stays past the end while 2 seconds are played, and the window
    // must not ask again meanwhile.
    EXPECT_EQ(sent("cmmntgenrwrd").size(), 1u);
}

TEST_F(RaceWindows, CloseWhenThePlayerHasLeftTheGuild)
{
    race();
    open();
    // The update doesn't go through the window, which has to find out and close by itself.
    AMF::read(Value::record({{"user", Value::record({{"cmmnt", Value::record({{"id", ""}})}})}}));
    play(2);
    EXPECT_FALSE(topWindow());
}

TEST_F(RaceWindows, CloseAtAnyMoment)
{
    race();
    checkClosing([] { GlobalRacing::showRacingWindow(); });
}

}
}
