/*
 * Feeds ratings and news into the user as the server would, and checks what the model makes of
 * them and what the windows show. The rating tests give results, legends and the running week in
 * one tell, then open windows through the legends controller. Whether the week is over decides if
 * the opening asks the server for ratings. The news tests work the same way with three dated news
 * and pick between them while things are still moving.
 */
#include "controllers/LegendsController.h"
#include "core/Game.h"
#include "gui/components/CommonWindow.h"
#include "gui/windows/news/NewsWindow2.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/friends/News.h"
#include "userData/friends/UserRating.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

Value entry(const std::string& uid, const Value& score)
{
    return Value::record({{"uid", uid}, {"un", "Baker " + uid}, {"avatar", ""}, {"val", score}});
}

// "1" has 1000 points, "2" 900 and so on.
Value players(int count)
{
    const Value list = Value::record();
    // The scores stay above zero up to player 10, who has 100; player 11 would have 0.
    for (int player = 1; player <= count; ++player)
        list.set(5000 + player, entry(std::to_string(player), 1100 - 100 * player));
    return list;
}

std::string uidsOf(const RatingUsers& users)
{
    std::string uids;
    for (const Ref<RatingUser>& user : users)
        uids += user->isMe() ? "me " : user->getUid() + " ";
    return uids;
}

class Ratings : public WindowTest {
protected:
    static UserRating& ratings() { return *Game::getUser()->getLegends(); }
    static std::string me() { return Game::getUser()->getUid(); }
    static Value weekUntil(int time, const Value& leaders = Value::record())
    {
        return Value::record({{"list", leaders}, {"tm", time}});
    }
    static void tell(const Value& results, const Value& legends, const Value& week)
    {
        Game::getUser()->changeUserDataFromServer(
            Value::record({{"user", Value::record()},
                           {"weektop", results},
                           {"top", Value::record({{"legend", legends}, {"week", week}})}}));
    }
    static bool sees(const std::string& text) { return findText(*topWindow(), text) != nullptr; }
};

TEST_F(Ratings, KnowWhoIsBest)
{
    // Board 3 has a prize waiting and 5 has had its own. The keys of the legends are times: A
    // stands at 100, 200 and 300, which makes one legend with a count of 3 and the latest time,
    // 300.
    tell(Value::record({{"pay3", 2}, {"val3", "1520.37"}, {"pay99", 1}, {"top5", 1}, {"legend", 2}}),
         Value::record({{"100", entry("A", 1)}, {"300", entry("A", 1)}, {"150", entry("B", 1)}, {"200", entry("A", 1)}}),
         weekUntil(NOW + 500));
    ASSERT_THAT(ratings().getPrizesToGet(), SizeIs(1)) << "board 99 is unknown";
    EXPECT_EQ(ratings().getById(3)->getCurrentPrizeScore(), 1520);
    EXPECT_TRUE(ratings().getById(5)->isGot());
    EXPECT_EQ(ratings().getLegendState(), UserRating::LEGEND_PRIZE);
    ASSERT_THAT(ratings().getLegends(), SizeIs(2));
    EXPECT_EQ(ratings().getLegends()[0]->getCount(), 3);
    EXPECT_EQ(ratings().getLegends()[0]->getTime(), 300u);

    // At 550 the player stands behind 5 and 6 and is added after the first four; at 850 the score
    // falls between 900 and 800, and the player takes one of the four places. The case without a
    // score runs first, while the board has been given none.
    const struct {
        int score;
        const char* shown;
    } cases[] = {{0, "1 2 3 "}, {550, "1 2 3 4 me "}, {850, "1 2 me 3 "}};
    for (const auto& [score, shown] : cases) {
        UserRatingAchivement& board = *ratings().getById(1);
        board.updateUsers(players(10));
        if (score > 0)
            board.updateCurrentPlayer(7, score, 5000);
        EXPECT_EQ(uidsOf(board.getUsersLimitWithCurrentPlayer(4)), shown) << score;
    }
}

TEST_F(Ratings, ShowLegendsAndLeaders)
{
    const Value leaders = Value::record({{"1", entry("7", 21)}, {"2", entry(me(), 12)}, {"4", entry("8", 23)}});
    const Value legends = players(9);
    legends.set(9000, entry(me(), 5));
    tell(Value::record({{"top2", 1}}), legends, weekUntil(NOW + 100000, leaders));
    Game::getLegendsController()->showWindow();
    play(2);
    // The week still runs, so what tell gave is enough and nothing is asked.
    EXPECT_THAT(sent("top"), IsEmpty());
    EXPECT_TRUE(sees("Baker 7"));
    picture("ratings");
    EXPECT_THAT(cutTexts(*topWindow()), IsEmpty());
    tap("btn_top_navi_right");
    picture("ratings-next-page");

    const Value best = players(6);
    // The list and the player's own rank come apart from each other; the text below takes its
    // place 2 from that rank.
    answer("top", Value::record({{"curtop", Value::record({{"1", best}})},
                                 {"top1", Value::record({{"rank", 2}, {"score", "950.5100"}})}}));
    Game::getLegendsController()->showInfoWindow(*ratings().getById(1));
    play(2);
    EXPECT_EQ(sent("top").at(0)["topid"], "1");
    EXPECT_TRUE(sees("The first three win a prize when the week ends.\nYou are in place 2."));
    picture("ratings-board");
    EXPECT_THAT(cutTexts(*topWindow()), IsEmpty());
    closeWindows();
    checkClosing([] { Game::getLegendsController()->showWindow(); });
}

TEST_F(Ratings, AskWhoIsBestOnceTheWeekIsOver)
{
    // The end lies one second back, so opening the window sends a request, unlike with a week that
    // still runs.
    tell(Value::record(), Value::record(), weekUntil(NOW - 1));
    Game::getLegendsController()->showWindow();
    play(2);
    ASSERT_THAT(sent("top"), SizeIs(1));
    EXPECT_EQ(sent("top")[0]["topid"], "0");
    EXPECT_TRUE(topWindow());
    picture("ratings-empty");
}

TEST_F(Ratings, PrizesAreClaimedWhenTheirWindowsClose)
{
    answer("topwpay", Value::record({{"drop", Value::record({{"item", Value::record({{"1", 300}})}})}}));
    tell(Value::record({{"pay3", 2}, {"val3", "1520.37"}, {"legend", 2}}), Value::record(), weekUntil(NOW + 500));
    Game::getLegendsController()->onStart();
    play(3);
    picture("ratings-prize");
    EXPECT_THAT(cutTexts(*topWindow()), IsEmpty());
    // Nothing is claimed while the window is up. Closing it sends the claim and lets the legend
    // window follow, which is claimed by its closing in the same way.
    EXPECT_THAT(sent("topwpay"), IsEmpty());
    tap("Lovely!");
    ASSERT_THAT(sent("topwpay"), SizeIs(1));
    EXPECT_EQ(sent("topwpay")[0]["topid"], "3");
    play(3);
    picture("ratings-legend");
    EXPECT_THAT(cutTexts(*topWindow()), IsEmpty());
    tap("btn_close");
    EXPECT_THAT(sent("toplpay"), SizeIs(1));
}

class NewsWindows : public WindowTest {
protected:
    // The size has to be known when WindowTest is built, so another screen needs a fixture of its
    // own, as the tablet has.
    explicit NewsWindows(int width = 1600, int height = 900) : WindowTest(width, height) {}

    static void tell()
    {
        // The dates lie 604800 seconds, one week, apart, and the newest is marked as coming soon.
        auto news = [](int date, int count) { return Value::record({{"date", date}, {"cnt", count}}); };
        const Value later = news(1797292800, 2);
        later.set("coming_soon", 1);
        Game::getUser()->changeUserDataFromServer(Value::record(
            {{"news", Value::record({{"1", news(1796083200, 3)}, {"2", news(1796688000, 2)}, {"3", later}})}}));
    }
};

TEST_F(NewsWindows, ShowWhatIsPicked)
{
    tell();
    Ref<NewsWindow2> window = NewsWindow2::of();
    play(4);
    picture("news");
    EXPECT_EQ(window->getCurrentNews()->getId(), 3) << "the newest";
    EXPECT_THAT(cutTexts(*window), IsEmpty());

    // The second tap comes while the first one's things are still going.
    const auto& all = Game::getUser()->getNews()->getAll();
    // The list runs from the newest back: all[1] is id 2 and all[2] is id 1. Only 0.1 seconds are
    // played between the picks, and the later one has to win.
    window->onNewsClick(*all[1]);
    play(0.1);
    window->onNewsClick(*all[2]);
    play(4);
    EXPECT_EQ(window->getCurrentNews()->getId(), 1);
    EXPECT_TRUE(findText(*window, all[2]->getSubitems()[0]->getText()));
    picture("news-older");
    checkClosing([] { NewsWindow2::of(); });
}

class NewsWindowsOnTablet : public NewsWindows {
protected:
    NewsWindowsOnTablet() : NewsWindows(1200, 900) {}
};

TEST_F(NewsWindowsOnTablet, LookFinished)
{
    // Opened once before tell has given any news, then closed: the opening with news must not be
    // left with anything of this one.
    NewsWindow2::of();
    play(4);
    closeWindows();
    tell();
    NewsWindow2::of();
    play(4);
    picture("news-tablet");
    EXPECT_THAT(cutTexts(*topWindow()), IsEmpty());
}

}
}
