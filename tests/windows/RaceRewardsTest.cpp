#include "tests/windows/RaceRoom.h"

#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/windows/bank/BankWindow.h"
#include "gui/windows/tournament/RacingResultRewardWindow.h"
#include "localization/Localization.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::SizeIs;

// What the players of a race get: while it runs, and when it is over.
class RaceRewards : public RaceRoom {
protected:
    // The community came in at this place and has reached three thresholds.
    static Value results(int place)
    {
        return members({{"lid", 2},
                        {"rank", place},
                        {"lcalc", 1},
                        {"rwrd:r:7", place <= 3 ? Value("1:240|2:4") : Value()},
                        {"rwrd:r:end:7", 0},
                        {"rwrd:t:1:7", "1:100|10:5|6:6"},
                        {"rwrd:t:2:7", "1:140|10:7|141:3"},
                        {"rwrd:t:3:7", "101:1|107:1|109:1"},
                        {"rwrd:t:1:end:7", 0},
                        {"rwrd:t:3:end:7", 0}});
    }
    static void finish(int place)
    {
        race(NOW - 5);
        tell({{"cmmnt", results(place)}});
    }
    static Value taken(std::initializer_list<ValueEntry> tasks, const char* items)
    {
        const Value drop = Value::record({{"item", Value::record({{items, 1}})}});
        return Value::record({{"global", Value::record({{"cmmnt", members(tasks)}})}, {"drop", drop}});
    }
    static CommonButton& button(const char* name) { return window().getContent().need<CommonButton>(name); }
    // A present of a column; both from 1.
    void choose(int column, int present)
    {
        const Ref<Clip> list = window().getContent().part<Clip>("reward_view.scroll_container");
        const Rectangle place = list->getBounds(Game::getStage());
        const double unit = place.width / 1035;
        touch({place.x + unit * (210 * column - 120), place.y + unit * (168 * present - 2)});
    }
};

TEST_F(RaceRewards, AreHiddenWhileTheRaceRuns)
{
    race();
    open();
    tap("btn_bookmark_3");
    EXPECT_TRUE(sees($("racing_rating_reward_desc1")));
    EXPECT_FALSE(sees($("tournament_desc"))) << "one description is enough";
    EXPECT_TRUE(sees($("tournament_take_reward", "0/0")));
    EXPECT_FALSE(button("reward_view.btn_take").touchable());
    EXPECT_FALSE(button("reward_view.btn_shuffle").touchable());
    look("race-presents-hidden");
}

TEST_F(RaceRewards, AreToldOfAtTheStart)
{
    for (int place : {2, 5}) {
        finish(place);
        EXPECT_TRUE(Game::getUser()->getGlobalRacing()->checkOnStart());
        play(1);
        EXPECT_TRUE(dynamic_cast<RacingResultRewardWindow*>(topWindow())) << place;
        closeWindows();
    }
}

TEST_F(RaceRewards, OfAPlaceComeInAChest)
{
    finish(2);
    open();
    ASSERT_TRUE(dynamic_cast<RacingResultRewardWindow*>(topWindow()));
    EXPECT_TRUE(sees($("pvp_place", 2)));
    look("race-result");

    // Refused: the player may try again.
    tap($("receive"));
    EXPECT_THAT(sent("cmmntrwrd"), SizeIs(1));
    EXPECT_TRUE(sees($("receive")));

    answer("cmmntrwrd", taken({{"rwrd:r:end:7", 1}}, "1"));
    tap($("receive"));
    picture("race-result-open");
    play(5);
    EXPECT_EQ(visiblePage(), "reward_view");
}

// The guild is on the podium, but the player has done no task.
TEST_F(RaceRewards, AreForThoseWhoRan)
{
    race(NOW - 5);
    const Value idle = members({{"lid", 2}, {"rank", 2}, {"lcalc", 1}, {"rwrd:r:end:7", 1}});
    answer("cmmntgenrwrd", Value::record({{"global", Value::record({{"cmmnt", idle}})}}));
    open();
    EXPECT_TRUE(sees($("pvp_place", 2)));
    EXPECT_TRUE(sees($("racing_result_desc_no_presents")));
    look("race-result-no-presents");
    tap($("ok"));
    play(1);
    EXPECT_EQ(visiblePage(), "no_race");
}

TEST_F(RaceRewards, OfThresholdsAreChosen)
{
    finish(5);
    open();
    EXPECT_TRUE(sees($("racing_result_desc_no_winner")));
    look("race-result-no-prize");
    tap($("ok"));
    play(1);
    EXPECT_THAT(sent("cmmntrwrd"), SizeIs(0));

    // No way past the presents.
    ASSERT_EQ(visiblePage(), "reward_view");
    touch(Fingers::middleOf(window().getContent().need("btn_bookmark_2")));
    ASSERT_EQ(visiblePage(), "reward_view");
    EXPECT_TRUE(sees($("racing_rating_reward_desc2")));
    EXPECT_TRUE(sees($("tournament_take_reward", "0/3")));

    choose(1, 2);
    choose(3, 1);
    choose(2, 3);
    choose(2, 3);
    EXPECT_TRUE(sees($("tournament_take_reward", "2/3")));
    EXPECT_FALSE(button("reward_view.btn_take").touchable());
    look("race-presents");

    patch({{"items", bag({{gems, 4}})}});
    tap("reward_view.btn_shuffle");
    play(1);
    EXPECT_THAT(sent("cmmntgenrwrd2"), SizeIs(0));
    ASSERT_TRUE(dynamic_cast<BankWindow*>(topWindow())) << "4 gems are not enough";
    topWindow()->hide();
    play(1);
    patch({{"items", bag({{gems, 50}})}});
    answer("cmmntgenrwrd2",
           Value::record(
               {{"global", Value::record({{"cmmnt", members({{"rwrd:t:1:7", "1:100|10:5|6:6"},
                                                             {"rwrd:t:2:7", "1:150|2:7|6:3"},
                                                             {"rwrd:t:3:7", "101:1|107:1|109:1"}})}})}}));
    tap("reward_view.btn_shuffle");
    ASSERT_THAT(sent("cmmntgenrwrd2"), SizeIs(1));
    EXPECT_EQ(sent("cmmntgenrwrd2")[0]["skip"], "2||1|||");
    EXPECT_EQ(sent("cmmntgenrwrd2")[0]["rwrd_win"], "TournamentWindow");
    EXPECT_TRUE(sees($("tournament_take_reward", "2/3")));

    choose(2, 1);
    EXPECT_FALSE(button("reward_view.btn_shuffle").touchable()) << "all is chosen";
    answer("cmmntrwrdthr", taken({{"rwrd:t:1:end:7", 1}, {"rwrd:t:3:end:7", 1}, {"rwrd:r:end:7", 1}}, "10"));
    tap("reward_view.btn_take");
    ASSERT_THAT(sent("cmmntrwrdthr"), SizeIs(1));
    EXPECT_EQ(sent("cmmntrwrdthr")[0]["its"], "2|1|1|||");
    play(2);
    EXPECT_NE(visiblePage(), "reward_view");
}

}
}
