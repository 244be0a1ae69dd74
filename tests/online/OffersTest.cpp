#include "controllers/BankController.h"
#include "controllers/OffersController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildSettings.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "global/mobile/Mobile.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "platform/base/Dates.h"
#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "platform/data/Digest.h"
#include "server/store/Store.h"
#include "social/Queries.h"
#include "social/queries/ServerRequest.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Levels.h"
#include "staticData/quests/Quest.h"
#include "tests/kit/OnlineTest.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"
#include "userData/offers/UserGameOffer.h"
#include "userData/offers/UserOfferAd.h"
#include "userData/offers/UserOfferAdventure.h"
#include "userData/offers/UserOfferChests.h"
#include "userData/offers/UserOfferDailyQuest.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOfferOneTry.h"
#include "userData/offers/UserOfferSales.h"
#include "userData/offers/UserOfferTreasury.h"
#include "userData/offers/UserOfferWF.h"
#include "userData/offers/UserOffers.h"
#include "userData/offers/onStart/UserOfferBF.h"
#include "userData/offers/onStart/UserOfferGA.h"
#include "userData/offers/onStart/UserOfferHW.h"
#include "userData/offers/onStart/UserOfferOff.h"
#include "userData/quests/UserAdventure.h"
#include "userData/quests/UserQuest.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {
namespace {

constexpr int DAY = 86400;
constexpr int GEMS = 2;
constexpr int TICKET = 5368;
constexpr int FAIR = 6;
constexpr auto WINDOW = "Window";
// The calendar begins few offers on this Friday.
constexpr auto FRIDAY = "2027-01-29T12:00:00";

// {item: count}. All parts of the collection that prizes help to complete count as its first one.
using Bag = std::map<int, int>;

void put(Bag& bag, int item, int count)
{
    constexpr int FIRST_PART = 1111, LAST_PART = 1115;
    bag[item >= FIRST_PART && item <= LAST_PART ? FIRST_PART : item] += count;
}

// "item:count|item:count"
Bag bagOf(const std::string& text)
{
    Bag bag;
    for (const std::string& pair : split(text, "|"))
        if (const std::vector<std::string> parts = split(pair, ":"); parts.size() == 2)
            put(bag, Value(parts[0]).toInt(), Value(parts[1]).toInt());
    return bag;
}

// What the client understands of each kind of offer, while the server leads it.
class OffersOnline : public OnlineTest {
protected:
    explicit OffersOnline(const char* day = FRIDAY)
    {
        settings.isForTesters = true;
        facts.actAs(BuildType::MOBILE_ANDROID);
        facts.store = "buy";
        facts.keys["storeKey"] = settings.storeKey = "store";
        // The first day belongs to the game.
        setDay(secondsUntil(day, 0) - DAY);
        startServer();
        enter();
        // Nobody rises beyond the last level, so no prize for that comes in between.
        edit([](const Value& user) { user.set("level", 100); });
        serverClockShift += DAY;
        enter();
    }

    void setDay(int64_t moment) { serverClockShift = moment - std::time(nullptr); }
    void enter()
    {
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded() && Mobile::getInAppProducts()->inited(); }));
    }
    void edit(const std::function<void(const Value& user)>& change)
    {
        server::Store store(settings.data);
        const int64_t player = std::stoll(Game::getUser()->getUid());
        const Value record = store.loadPlayer(player);
        change(record["user"]);
        store.savePlayer(player, record);
    }

    Value ask(const std::string& action, const Value& get, const Bytes& post = {})
    {
        std::optional<Value> answer;
        ServerRequest{.action = action, .get = get, .post = post}.send(
            Callback([&answer](const Value& reply) { answer = reply; }));
        EXPECT_TRUE(waitFor([&answer] { return answer.has_value(); }, 10)) << action;
        return answer.value_or(Value());
    }
    Value play(bool isWon, const Value& report = Value::record(), int place = 1, int series = 0)
    {
        const Value get = Value::record({{"mapid", place}});
        if (series > 0)
            get.set("aid", series);
        ask("mapstrt", get);
        const int level = Game::getUser()->getMaps()->getById(place)->getLevel();
        EXPECT_TRUE(Game::getStaticData()->getLevels()->getById(level)) << "there is nothing to play";
        const std::string check = Digest::md5(std::to_string(level) + (isWon ? "1" : "0") +
                                              Runtime::current().facts().key("resultSalt"));
        get.set("rs", isWon ? 1 : 0);
        get.set("score", "3:9000");
        return ask("mapend", get, Amf3::encode(Value::namedList({{"sts", report}, {"s", check}})));
    }

    template <typename Offer = UserOffer>
    static Offer* offer(const char* type)
    {
        return Game::getUser()->getOffers()->get<Offer>(type);
    }
    // The calendar may have begun the next one of its kind.
    static UserOffer* offer(int id)
    {
        for (const Ref<UserOffer>& offer : Game::getUser()->getOffers()->getAll())
            if (offer->getId() == id)
                return offer.get();
        return nullptr;
    }
    template <typename Offer>
    Offer* begin(int id, const char* type)
    {
        if (!offer(id))
            ask("actiontest", Value::record({{"id", id}}));
        auto* begun = offer<Offer>(type);
        EXPECT_TRUE(begun && begun->isAvailable() && begun->isComplete()) << type;
        return begun;
    }

    static int owned(int item)
    {
        return Game::getUser()->getItems()->getCount(Game::getStaticData()->getItems()->getById(item), true);
    }
    static Bag allOwned()
    {
        Bag all;
        for (const auto& [item, held] : Game::getUser()->getItems()->getAll())
            if (const int count = owned(item); count != 0)
                put(all, item, count);
        return all;
    }
    static Bag gainedSince(const Bag& before)
    {
        Bag gained;
        for (const auto& [item, count] : allOwned())
            if (const auto old = before.find(item); old == before.end() || old->second < count)
                gained[item] = count - (old == before.end() ? 0 : old->second);
        return gained;
    }

    // One that can be won or bought. `use` is half of the way to its prize, `take` takes that and answers
    // false when there is none.
    struct Kind {
        const char* type;
        int id;
        void (OffersOnline::*use)(int id);
        bool (OffersOnline::*take)(int id);
        const char* prize;
        // It goes on after that.
        bool isRepeated = false;
    };
    static std::vector<Kind> kinds()
    {
        using Test = OffersOnline;
        return {
            {"al", 1200, &Test::winTwice, &Test::claim, "1:240|101:1|2:2"},
            {"dg", 1300, &Test::winTwice, &Test::claim, "1:95|10:2|3:15"},
            {"st", 1600, &Test::winTwice, &Test::claim, "1:180|1111:1|2:2|101:1|3:60"},
            {"lv", 1700, &Test::winTwice, &Test::claim, "1:240|107:1|2:2|3:60"},
            {"gm", 1800, &Test::winTwice, &Test::claim, "1:280|101:1|1111:1|3:60"},
            {"dm", 1500, &Test::winTwice, &Test::claim, "1:240|101:1|2:2|3:60"},
            {"sm", 600, &Test::playSeries, &Test::claim, "1:140|101:1|3:40"},
            {"qa", 2800, &Test::findKey, &Test::claim, "101:2|102:1"},
            {"ad", 400, &Test::watchTwice, &Test::watch, "1:50|101:1"},
            {"tr", 500, nullptr, &Test::openChest, "1:100", true},
            {"ch", 1, nullptr, &Test::openChest, "", true},
            {"wf", 700, &Test::fillWheel, &Test::spin, "1:50", true},
            // The first of those for money: whoever has paid gets it no more.
            {"na", 1080, nullptr, &Test::buy, "2:120|101:2|102:1|111:1|112:1"},
            {"m", 1000, nullptr, &Test::buy, "2:540"},
            {"np", 1010, nullptr, &Test::buy, "2:725"},
            {"po", 1020, nullptr, &Test::buy, "2:260"},
            {"po2", 1030, nullptr, &Test::buy, "2:100|102:2|104:1|105:2"},
            {"sp", 1040, nullptr, &Test::buy, "2:150|1:2000|101:3|112:2"},
            {"np_3", 1050, nullptr, &Test::buy, "2:200"},
            {"pu", 1060, nullptr, &Test::buy, "2:130"},
            {"rp", 1070, nullptr, &Test::buy, "2:350"},
            {"x2", 2000, nullptr, &Test::buy, "2:200"},
            {"hw", 2100, nullptr, &Test::buy, "2:250|1:4000|101:4|108:3|112:3|113:5|142:5"},
            {"ga", 2300, nullptr, &Test::buy, "2:200|1:3000|105:3|112:3|104:2"},
            {"bf", 2200, nullptr, &Test::buy, "2:831"},
            {"ny", 2700, nullptr, &Test::buy, "2:771"},
            {"vd", 2400, nullptr, &Test::buy, "2:347"},
            {"md", 2500, nullptr, &Test::buy, "2:347"},
        };
    }

    void winTwice(int)
    {
        for (int wins = 0; wins < 2; ++wins)
            play(true, Value::record({{"collected", Value::record({{"3", 20}})}, {"diamonds", 10}}));
    }
    void playSeries(int id)
    {
        for (int levels = 0; levels < 3; ++levels)
            play(true, Value::record(), dynamic_cast<UserOfferLevels*>(offer(id))->getUserMap()->getMapId(),
                 id);
    }
    void findKey(int)
    {
        edit([](const Value& user) { user["items"].set(606, 1); });
    }
    void watchTwice(int id) { EXPECT_TRUE(watch(id) && watch(id)); }
    bool watch(int) { return ask("adfinished", Value::record({{"advert_id", 4}}))["rs"].toInt() == 1; }
    void fillWheel(int)
    {
        edit([](const Value& user) {
            for (int slot = 1; slot <= UserOfferWF::ITEMS_COUNT; ++slot)
                user["action"].set("item:" + std::to_string(slot) + ":700", "1:50");
        });
    }

    bool claim(int id)
    {
        return isPaid("actionrwrs", Value::record({{"id", id}, {"rwrd", ""}, {"rwrd_win", WINDOW}}));
    }
    bool openChest(int id)
    {
        return isPaid("actionrwrs", Value::record({{"id", id}, {"chest_id", 1}, {"rwrd_win", WINDOW}}));
    }
    bool isPaid(const std::string& action, const Value& get)
    {
        const Value reply = ask(action, get);
        Game::getUser()->checkDrop(WINDOW);
        return !reply["error"].isSet();
    }
    bool spin(int id)
    {
        std::optional<bool> isSpun;
        dynamic_cast<UserOfferWF*>(offer(id))
            ->spinWheel()
            .then(Callback([&isSpun] { isSpun = true; }))
            .otherwise(Callback([&isSpun] { isSpun = false; }));
        EXPECT_TRUE(waitFor([&isSpun] { return isSpun.has_value(); }, 10));
        return isSpun.value_or(false);
    }
    // The last pack of those that it sells, in the phone's store.
    bool buy(int id)
    {
        const Ref<UserBankItem> pack = packOf(offer(id));
        if (!pack)
            return false;
        bool isBought = false;
        Game::getBankController()->onBuy(*pack, Callback([&isBought] { isBought = true; }));
        EXPECT_TRUE(waitFor([&isBought] { return isBought; }, 20));
        return isBought;
    }
    static Ref<UserBankItem> packOf(UserOffer* offer)
    {
        if (auto* sale = dynamic_cast<UserOfferMoneySale*>(offer))
            return Ref(sale->getBankItem());
        if (auto* three = dynamic_cast<UserOfferSaleNP*>(offer))
            return three->getBankItems().back();
        if (auto* noAdverts = dynamic_cast<UserOfferNA*>(offer))
            return noAdverts->getBankItems().back();
        if (auto* holiday = dynamic_cast<UserOfferOff*>(offer))
            return Ref(holiday->getPack().get());
        if (auto* friday = dynamic_cast<UserOfferBF*>(offer))
            return Ref(friday->getPack().get());
        if (auto* bundle = dynamic_cast<UserOfferGA*>(offer))
            return Ref(bundle->getBankItem());
        if (auto* bundle = dynamic_cast<UserOfferHW*>(offer))
            return Ref(bundle->getBankItem());
        return Ref(offer ? Game::getUser()->getBank()->getById("2") : nullptr);
    }
};

TEST_F(OffersOnline, EachKindPaysOnceAcrossARestart)
{
    for (const Kind& kind : kinds())
        begin<UserOffer>(kind.id, kind.type);
    edit([](const Value& user) { user["adverts"].set("4", 5); });
    auto useAll = [this] {
        for (const Kind& kind : kinds())
            if (kind.use)
                (this->*kind.use)(kind.id);
    };
    useAll();
    enter();
    useAll();

    for (const Kind& kind : kinds()) {
        SCOPED_TRACE(kind.type);
        Game::getUser()->checkDrop("GameWinWindow");
        ASSERT_TRUE(offer(kind.id) && offer(kind.id)->isAvailable());
        const Bag before = allOwned();
        EXPECT_TRUE((this->*kind.take)(kind.id));
        const Bag gained = gainedSince(before);
        EXPECT_FALSE(gained.empty());
        if (*kind.prize) {
            EXPECT_EQ(gained, bagOf(kind.prize));
        }
        EXPECT_FALSE((this->*kind.take)(kind.id)) << "twice";
        EXPECT_EQ(gainedSince(before), gained) << "twice";
        EXPECT_EQ(offer(kind.id) && offer(kind.id)->isAvailable(), kind.isRepeated);
    }
    const Bag before = allOwned();
    enter();
    EXPECT_EQ(allOwned(), before) << "the server counts otherwise";
    for (const Kind& kind : kinds())
        EXPECT_EQ(offer(kind.id) != nullptr, kind.isRepeated) << kind.type;
}

TEST_F(OffersOnline, SalesThatOpenByThemselvesWaitForTheirPrices)
{
    facts.store = "slow";
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded() && Game::inArea(); }));
    const auto isShown = [] {
        const CommonWindow* window = Game::getMainContainer()->getWindowContainer()->getTopWindow();
        return window && window->getClassName() == "OfferRPWindow";
    };
    Game::getOffersController()->onIconClick(*begin<UserOffer>(1070, "rp"), true);
    AppTest::play(2);
    EXPECT_FALSE(isShown());
    EXPECT_FALSE(Mobile::getInAppProducts()->inited());
    AppTest::play(60);
    EXPECT_TRUE(isShown());
}

TEST_F(OffersOnline, ASeriesLeadsOverItsPlace)
{
    auto* series = begin<UserOfferLevels>(600, "sm");
    const int place = series->getUserMap()->getMapId();
    EXPECT_EQ(series->getUserMap()->getOffer(), series);
    // The first one from the screen of the level.
    Game::getMainContainer()->startGame({.userMap = Ref(series->getUserMap())});
    const auto level = [] { return Game::getMainContainer()->getGameContainer(); };
    ASSERT_TRUE(waitFor([&] { return level() != nullptr; }, 30));
    GameStats& stats = *level()->getController()->getStats();
    stats.setResult(GameStats::RESULT_WIN);
    bool isReported = false;
    Queries::gameEnd(series->getUserMap(), nullptr, level()->getOfferId(), stats,
                     Callback([&isReported](const Value&) { isReported = true; }));
    ASSERT_TRUE(waitFor([&isReported] { return isReported; }, 10));
    EXPECT_EQ(series->getCurrentLevel(), 2);
    play(true, Value::record(), place, 600);
    EXPECT_EQ(series->getWasLevel(), 2);
    EXPECT_EQ(series->getCurrentLevel(), 3);
    play(false, Value::record(), place, 600);
    EXPECT_EQ(series->getCurrentLevel(), 2);
    enter();
    EXPECT_EQ(offer<UserOfferLevels>("sm")->getWasLevel(), 0);
    for (int step = 2; step <= 5; ++step)
        play(true, Value::record(), place, 600);
    EXPECT_TRUE(claim(600));
}

TEST_F(OffersOnline, ThreeHitsOnGemsBreakTheJackpot)
{
    auto* wheel = begin<UserOfferWF>(700, "wf");
    edit([](const Value& user) {
        for (int slot = 1; slot <= UserOfferWF::ITEMS_COUNT; ++slot)
            user["action"].set("item:" + std::to_string(slot) + ":700", "2:5");
        user["items"].set(TICKET, 12);
    });

    const int gems = owned(GEMS);
    std::vector<int> won;
    for (int spins = 0; spins < 4; ++spins) {
        EXPECT_EQ(spin(700), spins < 3) << "two tickets are too few";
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
    EXPECT_TRUE(spin(700));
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

// By the client's clock or by the server's, whoever is first.
TEST_F(OffersOnline, EachKindEndsByItsTime)
{
    std::vector<Kind> all = kinds();
    for (const auto& [type, id] : {std::pair("dq", 101), {"ot", 1100}})
        all.push_back({type, id, nullptr, nullptr, ""});
    EXPECT_EQ(all.size(), UserOfferType::getAll().size() - 1) << "all but the adventure";
    for (const Kind& kind : all)
        begin<UserOffer>(kind.id, kind.type);
    const int64_t end = std::time(nullptr) + serverClockShift + DAY / 2;
    edit([&](const Value& user) {
        // Nothing new begins here.
        user.set("level", 1);
        for (const Kind& kind : all)
            for (const char* field : {"tm:", "login_show_time:"})
                user["action"].set(field + std::to_string(kind.id), end);
    });
    enter();
    // Some come only with a level, since they open by themselves.
    play(false);
    for (const Kind& kind : all)
        EXPECT_TRUE(offer(kind.id) && offer(kind.id)->isComplete()) << kind.type;
    setDay(end - 3);
    ask("online", Value::record());
    EXPECT_TRUE(waitFor([] { return offer(2100) == nullptr; }, 20)) << "its icon ends it";
    serverClockShift += 2 * DAY;
    ask("online", Value::record());
    for (const Kind& kind : all)
        EXPECT_EQ(offer(kind.id), nullptr) << kind.type;
    enter();
    for (const Kind& kind : all)
        EXPECT_EQ(offer(kind.id), nullptr) << kind.type;
}

// The week of the daily quests, from Monday to Friday.
class DailyQuestsOnline : public OffersOnline {
protected:
    DailyQuestsOnline() : OffersOnline("2027-02-01T12:00:00") {}

    static UserOfferDailyQuest* daily() { return offer<UserOfferDailyQuest>("dq"); }
    bool claimDay(const std::string& prize)
    {
        return isPaid("actionrwrs", Value::record({{"id", 101}, {"rwrd", prize}, {"rwrd_win", WINDOW}}));
    }
    // Whatever they ask for: some pieces, some stars or some wins on one of these places.
    void doTasks()
    {
        Value pieces = Value::record();
        for (int kind : {1, 2, 3, 6, 10, 67, 70, 1002})
            pieces.set(kind, 99);
        for (int place : {1, 2, 3, 1, 2, 3})
            if (Game::getUser()->getMaps()->getById(place)->isEnabled())
                play(true, Value::record({{"collected", pieces}}), place);
        Game::getUser()->checkDrop("GameWinWindow");
    }
};

TEST_F(DailyQuestsOnline, PayEachQuestEachDayAndTheWeek)
{
    const char* const prizes[] = {"141:1", "421:1", "111:1", "142:1", "112:1"};
    for (int day = 1; day <= 5; ++day) {
        SCOPED_TRACE(day);
        ASSERT_TRUE(daily());
        EXPECT_EQ(daily()->getCurDay(), day);
        EXPECT_FALSE(daily()->canGetReward());
        doTasks();
        ASSERT_TRUE(
            waitFor([] { return Game::getUser()->getQuests()->getFinishedQuests().size() == 3; }, 10));
        EXPECT_EQ(daily()->getCurrentState(), 3);
        // The prizes wait over night.
        if (day % 2 == 0)
            enter();
        EXPECT_TRUE(daily()->canGetReward());
        EXPECT_FALSE(claimDay("day_rwrd")) << "quests first";
        Bag before = allOwned();
        for (const UserOfferDailyQuest::DayTask& task : daily()->getQuests())
            EXPECT_TRUE(isPaid("questpay", Value::record({{"qid", task.userQuest->getQuest()->getId()}})));
        EXPECT_EQ(gainedSince(before), bagOf("1:40|6:2|10:1"));

        before = allOwned();
        EXPECT_TRUE(claimDay("day_rwrd"));
        EXPECT_FALSE(claimDay("day_rwrd"));
        EXPECT_EQ(gainedSince(before), bagOf(prizes[day - 1]));
        EXPECT_EQ(daily() != nullptr, day == 5) << "the next day comes as a new offer";
        if (day == 5)
            break;
        serverClockShift += DAY;
        // Some play on past midnight.
        if (day % 2 == 0)
            enter();
        else
            ask("online", Value::record());
    }
    const Bag before = allOwned();
    enter();
    EXPECT_TRUE(daily()->canGetReward()) << "the week's prize waits";
    EXPECT_TRUE(claimDay("5day_rwrd"));
    EXPECT_FALSE(claimDay("5day_rwrd"));
    EXPECT_EQ(gainedSince(before), bagOf("5368:1"));
    EXPECT_EQ(daily(), nullptr);
}

TEST_F(OffersOnline, AHardLevelPaysForTheFirstTry)
{
    begin<UserOffer>(1100, "ot");
    EXPECT_EQ(offer<UserOfferOneTry>("ot")->getRewards().size(), 2u);
    int paid = 0;
    for (int wins = 0; wins < 30; ++wins)
        if (const Value prize = play(true)["drop"]["GameEventDropForLevelWinWindow"]; prize.isPresent()) {
            ++paid;
            EXPECT_EQ(prize["1"].toInt(), 60);
            EXPECT_EQ(prize["6"].toInt(), 2);
        }
    EXPECT_EQ(paid, 1);
}

class FairOnline : public OffersOnline {
protected:
    // In a week of full moon.
    FairOnline() : OffersOnline("2027-02-21T12:00:00") {}
};

TEST_F(FairOnline, IsAnOfferUntilItsChestIsOpen)
{
    const auto fair = [] { return offer<UserOfferAdventure>("uoa"); };
    ASSERT_TRUE(fair() && fair()->isAvailable());
    EXPECT_EQ(fair()->getUserAdventure().getId(), FAIR);
    // Its last quest, with nothing left to do.
    edit([](const Value& user) {
        user["quests"].set("qst:16", 354);
        user["quests"].set("tsk:16", "0:0");
    });
    enter();
    ASSERT_TRUE(waitFor([&] { return fair() && fair()->getUserAdventure().isPrizeWaiting(); }, 10));
    const Bag before = allOwned();
    EXPECT_TRUE(isPaid("boxrwrd", Value::record({{"id", FAIR}})));
    EXPECT_FALSE(isPaid("boxrwrd", Value::record({{"id", FAIR}})));
    EXPECT_EQ(gainedSince(before), bagOf("1:200|101:1"));
    EXPECT_FALSE(fair() && fair()->isAvailable());
    enter();
    EXPECT_FALSE(fair());
}

}
}
