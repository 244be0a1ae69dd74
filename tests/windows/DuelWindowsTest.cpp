#include "core/buildSettings/BuildSettings.h"
#include "customDisplayObjects/ClipAnim.h"
#include "game/pvp/PVPFightData.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/pvp/PVPBankWindow.h"
#include "gui/windows/pvp/PVPFoeFindWindow.h"
#include "gui/windows/pvp/PVPLeagueRewardWindow.h"
#include "gui/windows/pvp/PVPLeaguesInfo.h"
#include "localization/Localization.h"
#include "staticData/items/Items.h"
#include "tests/kit/AdvertPortal.h"
#include "tests/kit/Sight.h"
#include "tests/windows/DuelRoom.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class DuelWindows : public DuelRoom {
protected:
    using DuelRoom::DuelRoom;

    static Items& items() { return *Game::getStaticData()->getItems(); }
    static ItemCounts prize(const std::vector<std::pair<Item*, int>>& entries)
    {
        ItemCounts counts;
        for (auto [item, count] : entries)
            counts.push_back(make<ItemCount>(Ref(item), count));
        return counts;
    }
    // An opponent with three hammers, two rolling pins and a colour bomb to start with.
    static Ref<PVPFightData> opponent()
    {
        const Value foe = Value::record(
            {{"uid", "9"}, {"fn", "Olive"}, {"ln", "Tart"}, {"avatar", Settings::getAvaUrl(5)}});
        const Value boosts = Value::record({{"101", 3}, {"103", 2}, {"112", 1}});
        return make<PVPFightData>(Value::record({{"league", Value::record({{"ud", foe}, {"bd", boosts}})}}));
    }
    void search()
    {
        PVPFoeFindWindow::of(found.promise(),
                             Callback([this](const std::vector<Ref<Item>>& boosts, Item* adBoost) {
                                 chosen.emplace();
                                 for (const Ref<Item>& boost : boosts)
                                     chosen->push_back(boost->getId());
                                 chosen->push_back(adBoost ? adBoost->getId() : 0);
                             }));
        play(2);
    }
    void find()
    {
        found.resolve(opponent());
        play(3);
    }
    void tapStartBoost(int index)
    {
        tap(*topWindow()->getContent().need<Clip>("left_preboost_container").getChildAt(index));
    }

    Deferred<Ref<PVPFightData>> found;
    // By item id, the advert's boost last; none before the duel begins.
    std::optional<std::vector<int>> chosen;
};

class DuelScreens : public DuelWindows, public testing::WithParamInterface<Screen> {
protected:
    DuelScreens() : DuelWindows(GetParam()) {}
};

TEST_P(DuelScreens, ShowTheirWindows)
{
    const std::string device = "-" + std::string(GetParam().name);
    patch({{"fn", "Clementine"}});
    CommunityModeChooseWindow::of();
    look("modes" + device);
    closeWindows();
    PVPBankWindow::of();
    look("duel-coins" + device);
    closeWindows();
    PVPLeaguesInfo::of();
    look("duel-leagues" + device);
    closeWindows();
    PVPLeagueRewardWindow::of(prize({{gems, 3}, {coins, 250}}), pvp().getPlayers(), {});
    look("duel-league-reward" + device);
    closeWindows();
    search();
    look("duel-search" + device);
    find();
    look("duel-found" + device);
    tap("btn");
    play(3);
    look("duel-boosts" + device);
}

INSTANTIATE_TEST_SUITE_P(Screens, DuelScreens,
                         testing::Values(Screen{"phone", 1600, 720}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(DuelWindows, CoinsAreSoldToWhoCanPay)
{
    int bought = 0;
    PVPBankWindow::of(Callback([&bought] { ++bought; }));
    play(1);
    tap("150");
    play(1);
    EXPECT_THAT(sent("shopbuy"), IsEmpty()) << "100 coins are not enough";
    topWindow()->hide();
    play(1);

    patch({{"items", bag({{coins, 200}, {gems, 9}})}});
    answer("shopbuy", Value::record({{"error", "no"}}));
    tap("150");
    EXPECT_TRUE(topWindow()) << "the server refused";
    answer("shopbuy", Value::record({{"user", Value::record({{"items", bag({{coins, 50}})}})}}));
    tap("150");
    play(1);
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(bought, 1);
    ASSERT_THAT(sent("shopbuy"), SizeIs(2));
    EXPECT_EQ(sent("shopbuy")[1]["shopid"], "61");
    checkClosing([] { PVPBankWindow::of(); });
}

TEST_F(DuelWindows, ARoomsRewardNamesBothCurrencies)
{
    struct Case {
        ItemCounts reward;
        std::vector<std::string> shown;
    };
    const Case cases[] = {{{}, {"txt_nothing"}},
                          {prize({{gems, 3}}), {"diamond_icon"}},
                          {prize({{coins, 50}}), {"money_icon"}},
                          {prize({{gems, 3}, {coins, 50}}), {"diamond_icon", "money_icon"}},
                          {prize({{items().getBoostRow(), 1}}), {}}};
    for (const Case& one : cases) {
        int closed = 0;
        PVPLeagueRewardWindow::of(one.reward, pvp().getPlayers(), Callback([&closed] { ++closed; }));
        play(2);
        const Clip& bottom = topWindow()->getContent().need<Clip>("bottom");
        std::vector<std::string> shown;
        for (const char* part : {"txt_nothing", "diamond_icon", "money_icon"})
            if (bottom.need(part).visible())
                shown.emplace_back(part);
        EXPECT_EQ(shown, one.shown);
        // Alone, they stand where coins would.
        if (shown == std::vector<std::string>{"diamond_icon"}) {
            EXPECT_NEAR(bottom.need("diamond_icon").x(), bottom.need("money_icon").x(), 5);
        }
        tap($("next"));
        play(1);
        EXPECT_EQ(closed, 1);
    }
    checkClosing([] { PVPLeagueRewardWindow::of({}, pvp().getPlayers(), {}); });
}

TEST_F(DuelWindows, ANewLeagueOpensBeforeOnesEyes)
{
    int closed = 0;
    PVPLeaguesInfo::of(true, Callback([&closed] { ++closed; }));
    play(0.9);
    picture("duel-league-opening");
    play(2);
    picture("duel-league-new");
    topWindow()->hide();
    play(1);
    EXPECT_EQ(closed, 1);
    checkClosing([] { PVPLeaguesInfo::of(true); }, 1.8);
}

TEST_F(DuelWindows, BoostsAreChosenBeforeTheDuel)
{
    Item& moves = *items().getBoostFiveMoves();
    Item& colour = *items().getBoostStartColorRemove();
    Item& bomb = *items().getBoostStartBomb9();
    patch({{"items", bag({{gems, 50}, {&moves, 2}, {&bomb, 1}})}});
    search();
    EXPECT_TRUE(topWindow()->getContent().need<ButtonClipOver>("btn").isLocked());
    find();
    tap("btn");
    play(4);

    for (int index : {0, 2, 0, 0})
        tapStartBoost(index);
    const CommonWindow* search = topWindow();
    tapStartBoost(1);
    // It comes with its picture.
    ASSERT_TRUE(playUntil([search] { return topWindow() != search && topWindow()->isShown(); }));
    play(3);
    answer("shopbuy", Value::record({{"user", Value::record({{"items", bag({{&colour, 4}})}})}}));
    tap("x4");
    play(1);
    look("duel-boosts-chosen");
    ASSERT_THAT(sent("shopbuy"), SizeIs(1));
    EXPECT_FALSE(chosen);
    tap("btn");
    ASSERT_TRUE(chosen);
    EXPECT_THAT(*chosen, ElementsAre(bomb.getId(), moves.getId(), colour.getId(), 0));
}

// It stands where the two names meet.
TEST_F(DuelWindows, TheSearchTellsHowMuchAWinCounts)
{
    const std::pair<int, std::string> cases[] = {{3, ""}, {4, "st_1"}, {7, "st_2"}};
    for (const auto& [step, badge] : cases) {
        SCOPED_TRACE(step);
        patch({{"league", Value::record({{"st", step}})}});
        search();
        const Clip& content = topWindow()->getContent();
        EXPECT_EQ(content.need("vs").visible(), badge.empty());
        const auto& place = content.need<Clip>("plus_anim");
        const auto* shown = place.numChildren() > 0
                                ? dynamic_cast<ClipAnim*>(place.getChildAt(place.numChildren() - 1))
                                : nullptr;
        EXPECT_EQ(shown ? shown->getLabel() : "", badge);
        picture("duel-search-step-" + std::to_string(step));
        closeWindows();
    }
}

TEST_F(DuelWindows, AnAdvertGivesOneMoreBoost)
{
    const Ref<BuildSettings> web = make<BuildSettings>(BuildType::WEB);
    Ref<AdvertPortal> portal = make<AdvertPortal>();
    Social::setAdapter(portal);
    loadPlayer(
        Value::record({{"tm", NOW}, {"user", Value::record({{"adverts", Value::record({{"9", 2}})}})}}));
    answer("adfinished", Value::record({{"rs", 1}}));
    for (bool isWatched : {false, true}) {
        SCOPED_TRACE(isWatched);
        portal->canShow = isWatched;
        found = {};
        search();
        find();
        tap("btn");
        play(4);
        look("duel-advert-offered");
        tapStartBoost(3);
        play(2);
        look(isWatched ? "duel-advert-watched" : "duel-advert-failed");
        // Once for each search.
        portal->canShow = true;
        tapStartBoost(3);
        play(2);
        tap("btn");
        ASSERT_TRUE(chosen);
        ASSERT_THAT(*chosen, SizeIs(1)) << "it is none of those to be spent";
        const Items& all = items();
        const int given = chosen->front();
        EXPECT_EQ(isWatched, given == all.getBoostFiveMoves()->getId() ||
                                 given == all.getBoostStartColorRemove()->getId() ||
                                 given == all.getBoostStartBomb9()->getId());
    }
}

TEST_F(DuelWindows, WhoClosesTheSearchStartsNoDuel)
{
    search();
    tap("btn_close");
    find();
    EXPECT_FALSE(topWindow());
    EXPECT_FALSE(chosen);
}

TEST_F(DuelWindows, TheSearchMayBeClosedAtAnyMoment)
{
    found.resolve(opponent());
    checkClosing([this] { PVPFoeFindWindow::of(found.promise(), {}); }, 3);
}

TEST_F(DuelWindows, GuildsAndRacesOpenLater)
{
    patch({{"level", 3}});
    CommunityModeChooseWindow::of();
    look("modes-locked");
    const Clip& menu = topWindow()->getContent();
    for (const char* closed : {"img_1", "img_2", "btn_1", "btn_2"})
        touch(Fingers::middleOf(menu.need(closed)));
    EXPECT_TRUE(topWindow());
    closeWindows();

    patch({{"level", 20}});
    CommunityModeChooseWindow::of();
    play(1);
    tap("btn_2");
    play(1);
    EXPECT_TRUE(findText(*Game::getStage(), $("tournament_no_community_desc")));
    tap($("got_it"));
    play(1);
    EXPECT_TRUE(dynamic_cast<CommunityModeChooseWindow*>(topWindow()));
    closeWindows();
    checkClosing([] { CommunityModeChooseWindow::of(); });
}

}
}
