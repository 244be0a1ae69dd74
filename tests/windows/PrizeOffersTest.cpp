#include "controllers/OffersController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "game/GameStats.h"
#include "global/controllers/MainController.h"
#include "gui/components/CommonWindow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/quests/QuestsWindow2.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/collections/ChargeCollectionWindow2.h"
#include "gui/windows/collections/CollectionsWindow2.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/offers/OfferChest.h"
#include "gui/windows/offers/OfferChestPrizeWindow.h"
#include "localization/Localization.h"
#include "server/content/Content.h"
#include "staticData/gameOffers/GameOffer.h"
#include "staticData/items/Item.h"
#include "staticData/levels/Level.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/maps/UserMaps.h"
#include "userData/offers/UserGameOffer.h"
#include "userData/offers/UserOfferDiamonds.h"
#include "userData/offers/UserOfferGems.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOfferStars.h"
#include "userData/offers/UserOffers.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Offers that are won by playing, as the server starts them.
class PrizeOffers : public WindowTest {
protected:
    explicit PrizeOffers(int width = 2340, int height = 1080) : WindowTest(width, height)
    {
        // With all energy nothing stirs beside the windows.
        patch({{"level", 20},
               {"energy", energyRecord(30)},
               {"maps", Value::record({{"id:1", 1}, {"mode:1", 1}})}});
    }

    using Fields = std::vector<ValueEntry>;

    // What a reply tells of an offer.
    static void tell(int id, const Fields& fields)
    {
        const std::string end = ":" + std::to_string(id);
        Value offers = Value::record({{"id" + end, 1}});
        for (const auto& [field, value] : fields)
            offers.set(field + end, value);
        patch({{"action", offers}});
    }
    // As the server begins it, and with what came since.
    static UserOffer& start(int id, const Fields& since = {})
    {
        static const server::Content content(PROJECT_ROOT "/content");
        Fields fields = content.table("action")[id].entries();
        fields.push_back({"tm", NOW + 2 * 86400 + 3605});
        tell(id, fields);
        tell(id, since);
        const UserOffers::List& all = Game::getUser()->getOffers()->getAll();
        return **std::ranges::find_if(all, [id](const auto& offer) { return offer->getId() == id; });
    }
    static void end(int id) { patch({{"action", Value::record({{"id:" + std::to_string(id), 0}})}}); }

    void open(UserOffer& offer, bool needAnim = false)
    {
        Game::getOffersController()->onIconClick(offer, false, needAnim);
        play(1.5);
    }
    // Which of three chests stand open: "02".
    static std::string openChests()
    {
        std::string open;
        for (const char* number : {"0", "1", "2"}) {
            const Clip& holder = topWindow()->getContent().need<Clip>(std::string("chest_") + number);
            if (dynamic_cast<OfferChest&>(*holder.getChildAt(holder.numChildren() - 1)).isOpen())
                open += number;
        }
        return open;
    }
    static std::string text(const std::string& member)
    {
        return topWindow()->getContent().need<ClipText>(member).text();
    }
};

struct Screen {
    const char* name;
    int width;
    int height;
};

class PrizeOfferScreens : public PrizeOffers, public testing::WithParamInterface<Screen> {
protected:
    PrizeOfferScreens() : PrizeOffers(GetParam().width, GetParam().height) {}
};

TEST_P(PrizeOfferScreens, LookFinished)
{
    struct Case {
        int id;
        const char* state;
        Fields since;
    };
    const Case cases[] = {
        {1800, "begun", {{"gmh", 5}}},
        {1801, "gained", {{"gmh", 300}}},
        {1802, "won", {{"gmh", 1100}}},
        {1700, "gained", {{"wh", 5}}},
        {1701, "won", {{"wh", 24}}},
        {1600, "gained", {{"sh", 13}}},
        {1601, "begun", {{"sh", 2}}},
        {1602, "won", {{"sh", 72}}},
        {1300, "begun", {}},
        {1301, "gained", {{"wh", 2}}},
        {1302, "won", {{"wh", 3}}},
        {1500, "gained", {{"ith", 25}}},
        {1501, "reached", {{"ith", 120}}},
        {1502, "won", {{"ith", 430}}},
        {1200, "begun", {}},
        {600, "gained", {{"mapid", 3}, {"cur_lid", 3}, {"was_lid", 2}}},
        {2800, "begun", {}},
    };
    for (const auto& [id, state, since] : cases) {
        open(start(id, since), true);
        ASSERT_TRUE(topWindow()) << id;
        play(1.5);
        look("offer-" + std::to_string(id) + "-" + state + "-" + GetParam().name);
        closeWindows();
        play(1);
        end(id);
    }
}

INSTANTIATE_TEST_SUITE_P(Screens, PrizeOfferScreens,
                         testing::Values(Screen{"phone", 2340, 1080}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

// The reward

struct Won {
    int id;
    std::vector<ValueEntry> since;
    const char* window;
};

class WonOffers : public PrizeOffers {
protected:
    static inline const std::vector<Won> all{
        {1800, {{"gmh", 360}}, "OfferGemsWindow"},
        {1700, {{"wh", 12}}, "OfferWinLevelsWindow"},
        {1600, {{"sh", 24}}, "OfferStarsWindow"},
        {1300, {{"wh", 3}}, "OfferDiggerWindow"},
        {1500, {{"ith", 140}}, "OfferDiamondsWindow"},
        {1200, {{"it", 522}, {"itn", 0}}, "OfferAlchemyWindow"},
    };
};

TEST_F(WonOffers, PayOnceTheServerAgrees)
{
    for (const Won& won : all) {
        SCOPED_TRACE(won.window);
        transport->sent.clear();
        UserOffer& offer = start(won.id, won.since);
        answer("actionrwrs", Value::record({{"error", "too late"}}));
        open(offer);
        EXPECT_FALSE(topWindow()->getContent().need("btn_close").visible());
        tap("btn");
        EXPECT_TRUE(topWindow()) << "refused: the player may try again";

        const int before = Game::getUser()->getMoney1();
        answer("actionrwrs",
               Value::record(
                   {{"drop", Value::record({{won.window, bag({{coins, 50}})}})},
                    {"user",
                     Value::record({{"action", Value::record({{"id:" + std::to_string(won.id), 0}})}})}}));
        tap("btn");
        ASSERT_TRUE(topWindow()) << "it celebrates";
        picture(std::string("offer-prize-") + won.window);
        play(6);
        EXPECT_FALSE(topWindow());
        ASSERT_THAT(sent("actionrwrs"), SizeIs(2));
        server::Variables claim = sent("actionrwrs").back();
        EXPECT_EQ(claim["id"], std::to_string(won.id));
        EXPECT_EQ(claim["rwrd_win"], won.window);
        EXPECT_EQ(Game::getUser()->getMoney1(), before + 50);
    }
}

TEST_F(WonOffers, MayBeClosedAtAnyMoment)
{
    for (const Won& won : all) {
        SCOPED_TRACE(won.window);
        UserOffer& offer = start(won.id, won.since);
        checkClosing([&] { Game::getOffersController()->onIconClick(offer); });
        end(won.id);
    }
}

TEST_F(PrizeOffers, WithoutARewardTheButtonOnlyGoesOn)
{
    for (int id : {1800, 1700, 1600, 1500}) {
        open(start(id));
        // What comes meanwhile waits for the next time.
        tell(id, {{"gmh", 360}, {"wh", 12}, {"sh", 24}});
        tap($("next"));
        play(1);
        EXPECT_FALSE(topWindow()) << id;
        end(id);
    }
    for (int id : {1300, 1200}) {
        open(start(id));
        EXPECT_FALSE(topWindow()->getContent().need("btn").touchable()) << id;
        tap("btn_close");
        play(1);
        EXPECT_FALSE(topWindow()) << id;
        end(id);
    }
    EXPECT_THAT(sent("actionrwrs"), IsEmpty());
}

TEST_F(PrizeOffers, CloseWhenTheirTimeIsOver)
{
    for (int id : {1800, 1200, 600, 2800}) {
        UserOffer& offer = start(id, {{"tm", NOW + 1000}, {"mapid", 3}});
        open(offer);
        ASSERT_TRUE(topWindow()) << id;
        tell(id, {{"tm", NOW}});
        play(2.5);
        EXPECT_FALSE(topWindow()) << id;
        end(id);
    }
}

// What is new

TEST_F(PrizeOffers, AGainIsAddedOnceBeforeThePlayersEyes)
{
    auto& offer = dynamic_cast<UserOfferGems&>(start(1800, {{"gmh", 36}}));
    offer.resetDelta();
    tell(1800, {{"gmh", 180}});
    Game::getOffersController()->onIconClick(offer);
    play(0.3);
    EXPECT_EQ(text("txt_progress"), "36/360");
    play(2);
    EXPECT_EQ(text("txt_progress"), "180/360");
    EXPECT_EQ(topWindow()->getContent().need("progress.bar").width(), 473 / 2.0);
    EXPECT_EQ(offer.getDelta(), 0);
    closeWindows();
    Game::getOffersController()->onIconClick(offer);
    play(0.3);
    EXPECT_EQ(text("txt_progress"), "180/360");
}

TEST_F(PrizeOffers, ChestsOpenAsTheirPointIsReached)
{
    struct Case {
        int before, now;
        const char* atFirst;
        const char* then;
    };
    // Chests at 2, 5 and 10 stars. Only one opens before the player's eyes.
    for (const auto& [before, now, atFirst, then] :
         {Case{0, 0, "", ""}, {4, 6, "0", "01"}, {3, 3, "0", "0"}, {0, 6, "", "0"}, {10, 10, "01", "012"}}) {
        SCOPED_TRACE(now);
        UserOffer& stars = start(1600, {{"sn", 10}, {"sh", before}});
        dynamic_cast<UserOfferStars&>(stars).resetDelta();
        tell(1600, {{"sh", now}});
        Game::getOffersController()->onIconClick(stars);
        play(0.3);
        EXPECT_EQ(openChests(), atFirst);
        play(2);
        EXPECT_EQ(openChests(), then);
        closeWindows();
        end(1600);
    }
    // The hunt shows its last win only on the way back from it.
    UserOffer& hunt = start(1300, {{"wh", 2}});
    for (bool isBack : {true, false}) {
        Game::getOffersController()->onIconClick(hunt, false, isBack);
        play(0.3);
        EXPECT_EQ(openChests(), isBack ? "0" : "01");
        play(2);
        EXPECT_EQ(openChests(), "01");
        closeWindows();
    }
}

TEST_F(PrizeOffers, StepsOfDiamondsArePaidFromTheFirstReachedOn)
{
    struct Case {
        int before, now;
        // Steps that were paid.
        std::vector<int> paid;
        const char* button;
        // The step whose prizes show, and those that can be chosen.
        int shown;
        std::vector<int> open;
    };
    // At 10, 25 and 50.
    const Case cases[] = {{22, 30, {}, "receive", 2, {1, 2}},  {30, 30, {}, "receive", 2, {1, 2}},
                          {60, 60, {1, 2}, "receive", 3, {3}}, {15, 20, {1}, "next", 2, {2}},
                          {5, 30, {}, "receive", 1, {1, 2}},   {60, 60, {1, 2, 3}, "next", 3, {}}};
    for (const Case& steps : cases) {
        SCOPED_TRACE(&steps - cases);
        auto& offer = dynamic_cast<UserOfferDiamonds&>(
            start(1500, {{"itn:1", 10}, {"itn:2", 25}, {"itn:3", 50}, {"ith", steps.before}}));
        offer.resetDelta();
        tell(1500, {{"ith", steps.now}});
        for (int step : steps.paid)
            tell(1500, {{"rwrd:" + std::to_string(step), ""}});
        open(offer);
        EXPECT_EQ(dynamic_cast<CommonButton&>(topWindow()->getContent().need("btn")).getText(),
                  $(steps.button));
        const Clip& marks = topWindow()->getContent().need<Clip>("steps");
        for (int step = 1; step <= 3; ++step) {
            const Clip& mark = dynamic_cast<Clip&>(*marks.getChildAt(step - 1));
            EXPECT_EQ(mark.need("selector.back").visible(), step == steps.shown) << step;
            EXPECT_EQ(mark.need("selector.check").visible(), std::ranges::count(steps.paid, step) > 0)
                << step;
            const bool isGrey = mark.need<ButtonClipOver>("selector").isLocked();
            if (std::ranges::count(steps.open, step) > 0) {
                EXPECT_FALSE(isGrey) << step;
                tap(mark.need("selector.diamond_icon_prize"));
                EXPECT_TRUE(mark.need("selector.back").visible()) << step;
                tap(*dynamic_cast<Clip&>(*marks.getChildAt(steps.shown - 1))
                         .find("selector.diamond_icon_prize"));
            }
        }
        closeWindows();
        end(1500);
    }
}

// Ways on

TEST_F(PrizeOffers, ASeriesLeadsToItsNextLevel)
{
    auto& series = dynamic_cast<UserOfferLevels&>(
        start(600, {{"mapid", 1}, {"max_lid", 4}, {"cur_lid", 2}, {"was_lid", 1}}));
    open(series);
    play(1);
    EXPECT_EQ(text("progress_text"), "25%");
    EXPECT_EQ(topWindow()->getContent().need("progress").width(), 269.25);
    EXPECT_EQ(topWindow()->getContent().need<Clip>("levels").numChildren(), 1) << "the former one has gone";
    EXPECT_EQ(series.getWasLevel(), 0);
    InfoWindow::of("", "", {.inQueue = true});
    tap($("play"));
    waitForWindow();
    ASSERT_TRUE(dynamic_cast<GameEnterWindow2*>(topWindow()));
    EXPECT_EQ(CommonWindow::queueLength(), 1) << "the next one lies below";
    ASSERT_THAT(sent("mapstrt"), SizeIs(1));
    EXPECT_EQ(sent("mapstrt").front()["aid"], "600");
    tell(600, {{"cur_lid", 5}});
    closeWindows();
    play(1);
    open(series);
    EXPECT_TRUE(dynamic_cast<OfferChestPrizeWindow*>(topWindow())) << "the chest at its end";
}

TEST_F(PrizeOffers, TheRoadToAPlaceLeadsOverItsKey)
{
    auto& offer = dynamic_cast<UserGameOffer&>(start(2800));
    const Item& key = *offer.getGameOffer().getOpenMapItem();
    open(offer);
    EXPECT_EQ(text("item_0.count"), "0/1");
    tap($("chargeCollection"));
    play(2);
    EXPECT_TRUE(dynamic_cast<CollectionsWindow2*>(topWindow())) << "where the key is made";
    closeWindows();
    play(1);

    patch({{"quests", Value::record({{"qst:11", 301}, {"tsk:11", "1"}})}});
    open(offer);
    tap($("to_offer_tasks"));
    play(1);
    EXPECT_TRUE(dynamic_cast<QuestsWindow2*>(topWindow()));
    closeWindows();
    play(1);

    // Its parts went into the key.
    patch({{"items", Value::record({{std::to_string(key.getId()), 1}})}});
    EXPECT_EQ(offer.getProgress(), 100);
    open(offer);
    EXPECT_TRUE(dynamic_cast<OfferChestPrizeWindow*>(topWindow()));
    closeWindows();
    play(1);

    // Whoever has just made the key is led to it, unless the game starts anew.
    for (const bool isRestart : {false, true}) {
        ChargeCollectionWindow2::of(*key.getResultOfCollection());
        play(3);
        if (isRestart)
            Game::getMainContainer()->getWindowContainer()->closeAll();
        else
            topWindow()->hide();
        play(2);
        EXPECT_EQ(topWindow() == nullptr, isRestart);
        closeWindows();
        play(1);
    }
}

// Around a level

class LevelOffers : public PrizeOffers {
protected:
    using PrizeOffers::PrizeOffers;

    static UserMap& place() { return *Game::getUser()->getMaps()->getById(1); }
    template <typename Window>
    void waitFor()
    {
        waitForWindow();
        ASSERT_TRUE(dynamic_cast<Window*>(topWindow()));
        play(1);
    }
    void enter()
    {
        Game::getMainController()->toMap(place());
        waitFor<GameEnterWindow2>();
    }
    static Ref<GameStats> makeStats()
    {
        static const server::Content content(PROJECT_ROOT "/content");
        Ref<Level> level = Level::ofServer(content.levels().begin()->second);
        level->getTargets().getNeedObjects() = {make<ObjectCount>(1, 12), make<ObjectCount>(3, 20)};
        return make<GameStats>(*level);
    }
    void runOutOfMoves()
    {
        Ref<GameStats> stats = makeStats();
        stats->setScore(stats->getMaxScore());
        GameTargetsFailWindow2::of(&place(), nullptr, *stats, false, false, {},
                                   Callback([this] { ++surrendered; }));
        waitFor<GameTargetsFailWindow2>();
    }
    int surrendered = 0;
};

class LevelOfferScreens : public LevelOffers, public testing::WithParamInterface<Screen> {
protected:
    LevelOfferScreens() : LevelOffers(GetParam().width, GetParam().height) {}
};

TEST_P(LevelOfferScreens, ShowAnOffer)
{
    for (int id : {1200, 1302, 1500, 1600, 1701, 600}) {
        start(id, {{"mapid", 1}, {"wh", 1}});
        enter();
        look("enter-" + std::to_string(id) + "-" + GetParam().name);
        closeWindows();
        play(1);
        end(id);
    }
    for (int id : {1301, 1600}) {
        start(id, {{"mapid", 1}, {"wh", 1}});
        runOutOfMoves();
        tap("btn_close");
        play(2);
        look("loss-" + std::to_string(id) + "-" + GetParam().name);
        closeWindows();
        play(1);
        end(id);
    }
}

INSTANTIATE_TEST_SUITE_P(Screens, LevelOfferScreens,
                         testing::Values(Screen{"phone", 2340, 1080}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(LevelOffers, WhoGivesUpIsToldWhatThatCosts)
{
    start(1600);
    runOutOfMoves();
    tap("btn_close");
    play(2);
    EXPECT_EQ(surrendered, 0);
    EXPECT_EQ(text("txt_desc"), $("offer_rollback_desc_type_st"));
    tap("btn_close");
    play(1);
    EXPECT_EQ(surrendered, 1);
    EXPECT_FALSE(topWindow());
    end(1600);

    runOutOfMoves();
    tap("btn_close");
    play(1);
    EXPECT_EQ(surrendered, 2) << "without an offer it is over at once";
}

TEST_F(LevelOffers, ShowWhereTheLevelMatters)
{
    auto shown = [](const GameStats* stats) {
        std::vector<int> ids;
        for (const Ref<UserOfferWindowAnim>& offer :
             Game::getOffersController()->getActiveWindowAnimOffers(&place(), nullptr, stats, !stats))
            ids.push_back(offer->getId());
        return ids;
    };
    for (int id : {1800, 1700, 1600, 1500, 1300, 1200})
        start(id);
    EXPECT_THAT(shown(nullptr), ElementsAre(1300, 1600, 1200, 1800, 1500, 1700));
    const Ref<GameStats> stats = makeStats();
    EXPECT_THAT(shown(stats.get()), ElementsAre(1200)) << "nothing else was won that could be lost";
    stats->setScore(stats->getMaxScore());
    tell(1300, {{"wh", 1}});
    EXPECT_THAT(shown(stats.get()), ElementsAre(1300, 1600, 1200));
    start(600, {{"mapid", 1}});
    EXPECT_THAT(shown(nullptr), ElementsAre(600)) << "the place belongs to it";
}

}
}
