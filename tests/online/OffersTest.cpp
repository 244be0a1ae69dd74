#include "core/Game.h"
#include "platform/data/Amf3.h"
#include "platform/data/Digest.h"
#include "server/store/Store.h"
#include "social/Queries.h"
#include "social/queries/ServerRequest.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/quests/Quest.h"
#include "tests/kit/OnlineTest.h"
#include "userData/UserData.h"
#include "userData/bank/UserBankItem.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMap.h"
#include "userData/offers/UserGameOffer.h"
#include "userData/offers/UserOfferAd.h"
#include "userData/offers/UserOfferAlchemy.h"
#include "userData/offers/UserOfferChests.h"
#include "userData/offers/UserOfferDailyQuest.h"
#include "userData/offers/UserOfferDiamonds.h"
#include "userData/offers/UserOfferDigger.h"
#include "userData/offers/UserOfferGems.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOfferOneTry.h"
#include "userData/offers/UserOfferSales.h"
#include "userData/offers/UserOfferStars.h"
#include "userData/offers/UserOfferTreasury.h"
#include "userData/offers/UserOfferWF.h"
#include "userData/offers/UserOfferWinLevels.h"
#include "userData/offers/UserOffers.h"
#include "userData/quests/UserQuest.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {
namespace {

constexpr int DAY = 86400;
constexpr int GEMS = 2;
constexpr int TICKET = 5368;

// What the client understands of each kind of offer, while the server leads it.
class OffersOnline : public OnlineTest {
protected:
    OffersOnline()
    {
        settings.isForTesters = true;
        startServer();
        enter();
        UserData::LEVELUP_POPUP_DISABLE();
        // The first day belongs to the game.
        serverClockShift = DAY;
        enter();
    }

    void enter()
    {
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    }
    Value ask(const std::string& action, const Value& get, const Bytes& post = {})
    {
        std::optional<Value> answer;
        ServerRequest{.action = action, .get = get, .post = post}.send(
            Callback([&answer](const Value& reply) { answer = reply; }));
        EXPECT_TRUE(waitFor([&answer] { return answer.has_value(); }, 10)) << action;
        return answer.value_or(Value());
    }
    void play(bool isWon, const Value& report = Value::record(), int place = 1, int series = 0)
    {
        const Value get = Value::record({{"mapid", place}});
        if (series > 0)
            get.set("aid", series);
        const int level = ask("mapstrt", get)["level_data"]["id"].toInt();
        const std::string check = Digest::md5(std::to_string(level) + (isWon ? "1" : "0") +
                                              Runtime::current().facts().key("resultSalt"));
        get.set("rs", isWon ? 1 : 0);
        get.set("score", "3:9000");
        ask("mapend", get, Amf3::encode(Value::namedList({{"sts", report}, {"s", check}})));
    }

    template <typename Offer = UserOffer>
    static Offer* offer(const char* type)
    {
        return Game::getUser()->getOffers()->get<Offer>(type);
    }
    template <typename Offer>
    Offer* begin(int id, const char* type)
    {
        ask("actiontest", Value::record({{"id", id}}));
        auto* begun = offer<Offer>(type);
        EXPECT_TRUE(begun && begun->isAvailable() && begun->isComplete()) << type;
        return begun;
    }
    // Takes the prize that waits, and finds the offer gone.
    void takePrize(int id, const char* type)
    {
        SCOPED_TRACE(type);
        ASSERT_TRUE(offer(type) && offer(type)->canGetReward());
        const Value paid =
            ask("actionrwrs", Value::record({{"id", id}, {"rwrd", ""}, {"rwrd_win", "Window"}}));
        EXPECT_GT(paid["drop"]["Window"].size(), 0u);
        EXPECT_EQ(offer(type), nullptr);
        EXPECT_TRUE(ask("actionrwrs", Value::record({{"id", id}}))["error"].isSet());
        Game::getUser()->checkDrop("Window");
    }
    static int owned(int item)
    {
        return Game::getUser()->getItems()->getCount(Game::getStaticData()->getItems()->getById(item), true);
    }
};

TEST_F(OffersOnline, GoalsAreReachedByWinsAcrossARestart)
{
    begin<UserOfferWinLevels>(1700, "lv");
    begin<UserOfferStars>(1600, "st");
    begin<UserOfferGems>(1800, "gm");
    begin<UserOfferAlchemy>(1200, "al");
    begin<UserOfferDigger>(1300, "dg");
    begin<UserOfferDiamonds>(1500, "dm");
    const Value report = Value::record({{"collected", Value::record({{"3", 60}})}, {"diamonds", 20}});
    for (int wins = 0; wins < 6; ++wins)
        play(true, report);
    enter();
    EXPECT_EQ(offer<UserOfferWinLevels>("lv")->getLevelsWin(), 6);
    EXPECT_EQ(offer<UserOfferStars>("st")->getStarsCount(), 18);
    EXPECT_EQ(offer<UserOfferDiamonds>("dm")->getDiamondsHave(), 120);
    EXPECT_EQ(offer<UserOfferDiamonds>("dm")->checkOldRewards(), 2);
    EXPECT_EQ(offer<UserOfferAlchemy>("al")->getHaveCount(), 6);
    takePrize(1800, "gm");
    takePrize(1300, "dg");

    ask("actionrwrs", Value::record({{"id", 1500}, {"rwrd", ""}}));
    EXPECT_EQ(offer<UserOfferDiamonds>("dm")->checkOldRewards(), 0);
    for (int wins = 0; wins < 6; ++wins)
        play(true, report);
    for (const auto& [id, type] : {std::pair(1700, "lv"), {1600, "st"}, {1200, "al"}, {1500, "dm"}})
        takePrize(id, type);
}

TEST_F(OffersOnline, ASeriesLeadsOverItsPlace)
{
    auto* series = begin<UserOfferLevels>(600, "sm");
    const int place = series->getUserMap()->getMapId();
    EXPECT_EQ(series->getUserMap()->getOffer(), series);
    play(true, Value::record(), place, 600);
    play(true, Value::record(), place, 600);
    EXPECT_EQ(series->getWasLevel(), 2);
    EXPECT_EQ(series->getCurrentLevel(), 3);
    play(false, Value::record(), place, 600);
    EXPECT_EQ(series->getCurrentLevel(), 2);
    enter();
    EXPECT_EQ(offer<UserOfferLevels>("sm")->getWasLevel(), 0);
    for (int step = 2; step <= 5; ++step)
        play(true, Value::record(), place, 600);
    takePrize(600, "sm");
}

TEST_F(OffersOnline, ThreeTasksADay)
{
    auto* daily = begin<UserOfferDailyQuest>(101, "dq");
    ASSERT_EQ(daily->getQuests().size(), 3u);
    EXPECT_EQ(daily->getCurrentState(), 0);
    EXPECT_FALSE(daily->canGetReward());
    // Whatever the three ask for, except a certain place or dipling.
    Value pieces = Value::record();
    for (int kind : {1, 2, 3, 6, 10, 67, 70, 1002})
        pieces.set(kind, 99);
    for (int wins = 0; wins < 3; ++wins)
        play(true, Value::record({{"collected", pieces}}));
    UserQuests& book = *Game::getUser()->getQuests();
    ASSERT_TRUE(waitFor([&] { return book.getFinishedQuests().size() >= 2; }, 10));
    EXPECT_GE(daily->getCurrentState(), 2);
    enter();
    daily = offer<UserOfferDailyQuest>("dq");
    EXPECT_TRUE(daily->canGetReward());
    for (const UserOfferDailyQuest::DayTask& task : daily->getQuests()) {
        if (!task.isToPay())
            continue;
        const ItemCount& prize = *daily->getQuestPrize(task.number);
        const int before = owned(prize.getItem()->getId());
        ask("questpay", Value::record({{"qid", task.userQuest->getQuest()->getId()}}));
        EXPECT_EQ(owned(prize.getItem()->getId()), before + prize.getCount());
    }
}

TEST_F(OffersOnline, ThreeHitsOnGemsBreakTheJackpot)
{
    auto* wheel = begin<UserOfferWF>(700, "wf");
    server::Store store(settings.data);
    const int64_t player = std::stoll(Game::getUser()->getUid());
    const Value record = store.loadPlayer(player);
    for (int slot = 1; slot <= UserOfferWF::ITEMS_COUNT; ++slot)
        record["user"]["action"].set("item:" + std::to_string(slot) + ":700", "2:5");
    record["user"]["items"].set(TICKET, 12);
    store.savePlayer(player, record);

    const int gems = owned(GEMS);
    std::vector<int> won;
    for (int spins = 0; spins < 4; ++spins) {
        std::optional<bool> isSpun;
        wheel->spinWheel().then(Callback([&isSpun] { isSpun = true; })).otherwise(Callback([&isSpun] {
            isSpun = false;
        }));
        ASSERT_TRUE(waitFor([&isSpun] { return isSpun.has_value(); }, 10));
        EXPECT_EQ(*isSpun, spins < 3) << "two tickets are too few";
        EXPECT_EQ(wheel->isJackpotWin(), spins >= 2);
        won.push_back(owned(GEMS) - gems);
    }
    EXPECT_EQ(won, (std::vector{5, 20, 120, 120}));
    EXPECT_EQ(wheel->getLastJackpotValue(), 100);
    EXPECT_EQ(owned(TICKET), 2);
}

TEST_F(OffersOnline, ChestsWheelAndAdverts)
{
    auto* treasury = begin<UserOfferTreasury>(500, "tr");
    EXPECT_TRUE(treasury->canOpenChest());
    ask("actionrwrs", Value::record({{"id", 500}, {"chest_id", 1}}));
    EXPECT_EQ(treasury->getCurrentDay(), 2);
    EXPECT_FALSE(treasury->canOpenChest());

    auto* chests = begin<UserOfferChests>(1, "ch");
    UserOfferOneChest* first = chests->getChestById(1);
    EXPECT_FALSE(first->isWaiting());
    ask("actionrwrs", Value::record({{"id", 1}, {"chest_id", 1}, {"rwrd_win", "OfferChestsWindow"}}));
    EXPECT_TRUE(first->isWaiting());
    const int wait = first->getTimeLeft();
    ask("adfinished", Value::record({{"advert_id", 3}}));
    EXPECT_NEAR(first->getTimeLeft(), wait - 2 * 3600, 2);

    auto* wheel = begin<UserOfferWF>(700, "wf");
    EXPECT_EQ(wheel->getMoneyItemsOnWheel(), 1);
    EXPECT_EQ(wheel->needTicketCountForTime(), 0);
    bool isSpun = false;
    wheel->spinWheel().then(Callback([&isSpun] { isSpun = true; }));
    ASSERT_TRUE(waitFor([&isSpun] { return isSpun; }, 10));
    EXPECT_GE(wheel->getLastWinRealSlot(), 0);
    EXPECT_EQ(wheel->needTicketCountForTime(), 5);

    auto* adverts = begin<UserOfferAd>(400, "ad");
    EXPECT_EQ(adverts->getCurrentStep(), 1);
    ask("adfinished", Value::record({{"advert_id", 4}}));
    EXPECT_EQ(adverts->getCurrentStep(), 2);

    enter();
    EXPECT_EQ(offer<UserOfferTreasury>("tr")->getCurrentDay(), 2);
    EXPECT_TRUE(offer<UserOfferChests>("ch")->getChestById(1)->isWaiting());
    EXPECT_EQ(offer<UserOfferAd>("ad")->getCurrentStep(), 2);
}

// Each is there after a restart, and goes when it is over.
TEST_F(OffersOnline, SalesComeAndGo)
{
    const std::pair<int, const char*> sales[] = {
        {1000, "m"},  {1010, "np"}, {1020, "po"}, {1030, "po2"}, {1040, "sp"}, {1050, "np_3"},
        {1060, "pu"}, {1070, "rp"}, {1080, "na"}, {2000, "x2"},  {2100, "hw"}, {2200, "bf"},
        {2300, "ga"}, {2400, "vd"}, {2500, "md"}, {2700, "ny"},  {2800, "qa"}, {1100, "ot"},
    };
    for (const auto& [id, type] : sales)
        begin<UserOffer>(id, type);
    enter();
    play(false);
    for (const auto& [id, type] : sales)
        EXPECT_TRUE(offer(type) && offer(type)->isComplete() && offer(type)->getTimeLeft() <= DAY) << type;
    // Some the console ends, the others their time.
    for (size_t i = 0; i < std::size(sales); i += 2)
        ask("actiontest", Value::record({{"id", sales[i].first}}));
    for (size_t i = 0; i < std::size(sales); ++i)
        EXPECT_EQ(offer(sales[i].second) == nullptr, i % 2 == 0) << sales[i].second;
    serverClockShift = 3 * DAY;
    ask("actionend", Value::record({{"id", 2700}}));
    for (const auto& [id, type] : sales)
        EXPECT_EQ(offer(type), nullptr) << type;
}

}
}
