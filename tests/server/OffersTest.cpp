#include "platform/base/Dates.h"
#include "server/rules/OfferCalendar.h"
#include "tests/server/PlayTest.h"

#include <set>

namespace quenbrook::server {
namespace {

constexpr int DAY = 86400;
constexpr int HOUR = 3600;

int64_t at(std::string_view moment)
{
    return secondsUntil(moment, 0);
}

TEST(OfferCalendar, RunsComeAtTheirTime)
{
    const Value third = Value::record({{"week", 3}, {"day", 5}, {"days", 3}});
    const Value friday = Value::record({{"date", "11-23"}, {"day", 5}, {"days", 4}});
    const Value newYear = Value::record({{"date", "12-24"}, {"days", 15}});
    const struct {
        Value rule;
        const char* now;
        const char* end;
    } cases[] = {
        // Week 1 began on the 5th of January 1970, and so does every 13th after it.
        {third, "1970-01-22T23:59:59", ""},
        {third, "1970-01-23T00:00:00", "1970-01-26T00:00:00"},
        {third, "1970-01-25T23:59:59", "1970-01-26T00:00:00"},
        {third, "1970-01-26T00:00:00", ""},
        {third, "2027-02-12T12:00:00", "2027-02-15T00:00:00"},
        {friday, "2026-11-26T12:00:00", ""},
        {friday, "2026-11-27T00:00:00", "2026-12-01T00:00:00"},
        {newYear, "2026-12-23T12:00:00", ""},
        {newYear, "2027-01-07T12:00:00", "2027-01-08T00:00:00"},
        {Value::record({{"own", 1}, {"days", 3}}), "2027-01-07T12:00:00", "2027-01-10T12:00:00"},
        {Value::record(), "2027-01-07T12:00:00", "2038-01-19T03:14:07"},
    };
    for (const auto& [rule, now, end] : cases) {
        const auto run = runAt(rule, at(now));
        EXPECT_EQ(run ? momentText(run->end) : "", end) << rule.dump() << now;
    }
}

class OffersTest : public PlayTest {
protected:
    OffersTest()
    {
        // The first day belongs to the game.
        now += DAY;
        state();
    }

    Value offers() { return state()["action"]; }
    // Of the calendar's slots and those beside them.
    std::set<std::string> shown()
    {
        std::set<std::string> types;
        for (const auto& [key, value] : offers().entries())
            if (key.starts_with("type:"))
                types.insert(value.toText());
        return types;
    }
    Value switchOffer(int id)
    {
        return player.act("actiontest", {{"id", std::to_string(id)}})["user"]["action"];
    }
    Value claim(int id, Variables more = {})
    {
        more["id"] = std::to_string(id);
        return player.act("actionrwrs", more);
    }
    Value winWith(const Value& more, Variables query = {{"mapid", "1"}})
    {
        const int level = player.act("mapstrt", query)["level_data"]["id"].toInt();
        query.insert({{"rs", "1"}, {"score", "3:9000"}});
        return player.act("mapend", query, report(level, true, more));
    }
    int owned(int item) { return state()["items"][item].toInt(); }
};

TEST_F(OffersTest, TheCalendarFillsItsSlots)
{
    const struct {
        const char* now;
        int level;
        std::set<std::string> types;
    } cases[] = {
        // Nothing before its level, and the first sale is the player's own.
        {"2027-01-18T12:00:00", 4, {}},
        {"2027-01-18T12:00:00", 7, {"dq", "lv", "tr"}},
        // What was begun stays, though another run would fit by now.
        {"2027-01-18T12:00:00", 10, {"dq", "lv", "sp", "tr", "wf", "ch"}},
        // A clock that is put right, and one without a battery
        {"2027-01-18T11:55:00", 10, {"dq", "lv", "sp", "tr", "wf", "ch"}},
        {"2020-01-01T00:05:00", 10, {"dq", "lv", "sp", "tr", "wf", "ch"}},
        {"2027-01-21T13:00:00", 30, {"dq", "lv", "tr", "wf", "ch", "na"}},
        {"2027-01-25T12:00:00", 30, {"dq", "gm", "tr", "wf", "ch", "na"}},
        {"2027-01-29T12:00:00", 30, {"dq", "lv", "tr", "wf", "ch", "na", "m"}},
        {"2027-01-30T12:00:00", 30, {"dq", "lv", "tr", "wf", "ch", "na", "m", "ot"}},
    };
    for (const auto& [moment, level, types] : cases) {
        now = at(moment);
        setLevel(level);
        EXPECT_EQ(shown(), types) << moment << " " << level;
    }
}

// Clients keep what they know of an offer until they hear of its end.
TEST_F(OffersTest, ItsNextRunIsAnotherOffer)
{
    now = at("2027-01-21T12:00:00");
    setLevel(7);
    EXPECT_TRUE(shown().contains("lv"));
    now += DAY;
    auto told = [this] { return player.act("online")["user"]["action"]; };
    const Value over = told();
    EXPECT_TRUE(over.has("id:1700"));
    EXPECT_FALSE(over["id:1700"].isSet());
    // Nobody reads the replies to these.
    player.act("fllogs", {{"act", "gl"}});
    player.act("setnotif", {{"notif", "3:1"}, {"notif_tm", "8:22"}});
    EXPECT_EQ(told()["type:1700"].toText(), "lv");
}

TEST_F(OffersTest, OnlyTestersStartThemAtWill)
{
    settings.isForTesters = false;
    restart();
    player.moveTo(address);
    EXPECT_TRUE(player.act("actiontest", {{"id", "1700"}})["error"].isSet());
    EXPECT_FALSE(player.act("info").has("tester"));
    EXPECT_FALSE(offers().has("id:1700"));
}

TEST_F(OffersTest, TheFirstDayBelongsToTheGame)
{
    player = newPlayer();
    setLevel(30);
    EXPECT_EQ(shown(), (std::set<std::string>{"dq", "tr", "wf", "ch"}));
    now += 20 * HOUR;
    EXPECT_EQ(player.act("online")["user"]["action"].size(), 0u) << "before the next login";
    EXPECT_GT(shown().size(), 4u);
}

TEST_F(OffersTest, WhatOpensWindowsComesWithOneLoginADay)
{
    setLevel(30);
    switchOffer(2300);
    now += DAY - HOUR;
    EXPECT_TRUE(offers().has("id:2300"));
    EXPECT_FALSE(offers().has("id:2300"));
    EXPECT_FALSE(player.act("online")["user"].has("action"));
    const Value next = start("1")["user"]["action"];
    EXPECT_EQ(next["id:2300"].toInt(), 1);
    EXPECT_EQ(next["pos:2300"].toInt(), 51);
    EXPECT_FALSE(start("1")["user"]["action"].has("id:2300"));
}

TEST_F(OffersTest, GoalsAreReachedByWinsAndPaidOnce)
{
    const struct {
        int id;
        // How far the player is before the last win, and what that brings.
        const char* field;
        int before;
        Value report;
        Value prize;
    } cases[] = {
        {1700, "wh:1700", 11, Value::record(), Value::record({{"1", 240}, {"107", 1}, {"2", 2}, {"3", 60}})},
        {1300, "wh:1300", 2, Value::record(), Value::record({{"1", 95}, {"10", 2}, {"3", 15}})},
        {1600, "sh:1600", 21, Value::record(), Value::record({{"1", 180}, {"2", 2}, {"101", 1}, {"3", 60}})},
        {1800, "gmh:1800", 350, Value::record({{"collected", Value::record({{"3", 10}, {"2", 99}})}}),
         Value::record({{"1", 280}, {"101", 1}, {"3", 60}})},
    };
    for (const auto& [id, field, before, report, prize] : cases) {
        SCOPED_TRACE(id);
        EXPECT_EQ(switchOffer(id)["id:" + std::to_string(id)].toInt(), 1);
        keep("action", field, before);
        const int coins = owned(1);
        EXPECT_TRUE(claim(id)["error"].isSet());
        EXPECT_EQ(owned(1), coins);

        winWith(report);
        const Value paid = claim(id, {{"rwrd", ""}, {"rwrd_win", "OfferWindow"}});
        for (const auto& [item, count] : prize.entries())
            EXPECT_EQ(paid["drop"]["OfferWindow"][item].toInt(), count.toInt()) << item;
        EXPECT_EQ(paid["user"]["action"]["id:" + std::to_string(id)].toInt(), 0);
        EXPECT_TRUE(claim(id)["error"].isSet());
    }
}

TEST_F(OffersTest, AReachedGoalWaitsForThePlayer)
{
    switchOffer(1700);
    switchOffer(1600);
    keep("action", "wh:1700", 12);
    now += 2 * DAY;
    const Value left = offers();
    EXPECT_TRUE(left.has("id:1700"));
    EXPECT_FALSE(left.has("id:1600"));
    EXPECT_FALSE(left.has("sh:1600"));
    EXPECT_FALSE(claim(1700)["error"].isSet());
}

TEST_F(OffersTest, ThePotTakesItsItems)
{
    switchOffer(1200);
    own(522, 11);
    EXPECT_TRUE(claim(1200)["error"].isSet());
    EXPECT_EQ(winWith(Value::record())["user"]["items"]["522"].toInt(), 12);
    own(522, 14);
    EXPECT_FALSE(claim(1200)["error"].isSet());
    EXPECT_EQ(owned(522), 0);
}

TEST_F(OffersTest, DiamondsPayEachStepThatIsReached)
{
    switchOffer(1500);
    winWith(Value::record({{"diamonds", 85}}));
    const Value paid = claim(1500);
    EXPECT_EQ(paid["drop"]["item"]["1"].toInt(), 100);
    EXPECT_EQ(paid["drop"]["item"]["101"].toInt(), 1);
    EXPECT_TRUE(paid["user"]["action"].has("rwrd:2:1500"));
    EXPECT_EQ(paid["user"]["action"]["rwrd:2:1500"].toText(), "");
    EXPECT_TRUE(claim(1500)["error"].isSet());
    winWith(Value::record({{"diamonds", 55}}));
    EXPECT_EQ(claim(1500)["drop"]["item"]["1"].toInt(), 140);
    EXPECT_TRUE(claim(1500)["error"].isSet());

    // Who didn't come for them in time gets them at the end.
    switchOffer(1500);
    winWith(Value::record({{"diamonds", 85}}));
    const int hammers = owned(101);
    now += 2 * DAY;
    const Value ended = player.act("info");
    EXPECT_EQ(ended["payment_drop"]["1"].toInt(), 100);
    EXPECT_EQ(ended["user"]["items"]["101"].toInt(), hammers + 1);
    EXPECT_FALSE(player.act("online").has("payment_drop"));
}

TEST_F(OffersTest, TheHuntGoesOnOnceADay)
{
    now = at("2027-02-01T12:00:00");
    setLevel(30);
    for (int id : {1300, 1301, 1302}) {
        const std::string name = std::to_string(id);
        EXPECT_TRUE(offers().has("id:" + name));
        keep("action", "wh:" + name, 3);
        EXPECT_FALSE(claim(id)["error"].isSet());
        EXPECT_FALSE(shown().contains("dg"));
        EXPECT_FALSE(shown().contains("lv")) << "its slot is taken";
        now += DAY;
    }
}

TEST_F(OffersTest, ASeriesNeedsAPlaceOfItsOwn)
{
    edit([](const Value& user) { user.set("maps", Value::record()); });
    EXPECT_TRUE(player.act("actiontest", {{"id", "600"}})["error"].isSet());
    EXPECT_FALSE(shown().contains("sm"));
}

TEST_F(OffersTest, ASeriesOfLevelsEndsWithAChest)
{
    setLevel(20);
    now += HOUR;
    state();
    const Value started = switchOffer(600);
    const std::string place = started["mapid:600"].toText();
    const int own = state()["maps"]["lid:" + place].toInt();
    const Variables query = {{"mapid", place}, {"aid", "600"}};
    std::vector<int> difficulties;
    auto play = [&](bool isWon) {
        const Value level = player.act("mapstrt", query)["level_data"];
        difficulties.push_back(level["difficulty"].toInt());
        Variables result = query;
        result.insert({{"rs", isWon ? "1" : "0"}});
        return player.act("mapend", result, report(level["id"].toInt(), isWon))["user"]["action"];
    };
    play(true);
    Value moved = play(true);
    EXPECT_EQ(moved["was_lid:600"].toInt(), 2);
    EXPECT_EQ(moved["cur_lid:600"].toInt(), 3);
    EXPECT_EQ(play(false)["cur_lid:600"].toInt(), 2);
    for (int step = 2; step <= 5; ++step) {
        EXPECT_TRUE(claim(600)["error"].isSet());
        play(true);
    }
    EXPECT_EQ(difficulties, (std::vector{1, 2, 2, 2, 2, 3, 3}));
    EXPECT_EQ(state()["maps"]["lid:" + place].toInt(), own);
    const Value paid = claim(600, {{"rwrd_win", "OfferChestPrizeWindow"}});
    EXPECT_EQ(paid["drop"]["OfferChestPrizeWindow"]["1"].toInt(), 140);
    // The client had changed the place's mode.
    EXPECT_EQ(paid["user"]["maps"]["lid:" + place].toInt(), own);
    EXPECT_EQ(winWith(Value::record(), query)["user"]["action"]["cur_lid:600"].toInt(), 0);
}

// The place has no other levels while it lasts.
TEST_F(OffersTest, ASeriesPlaysWhatAQuestWantsThere)
{
    setLevel(20);
    state();
    switchOffer(600);
    edit([](const Value& user) {
        user["action"].set("mapid:600", 3);
        user["maps"].set("id:3", 1).set("mode:3", 1).set("lid:3", 30101);
        user["quests"].set("qst:1", 4).set("tsk:1", "3:0").set("tm:1", 0);
    });
    const Variables query = {{"mapid", "3"}, {"aid", "600"}};
    constexpr int WANTED = 2;
    EXPECT_EQ(winWith(Value::record(), query)["user"]["action"]["mode:600"].toInt(), WANTED);
    EXPECT_EQ(winWith(Value::record(), query)["user"]["quests"]["tsk:1"].toText(), "1:0");
}

TEST_F(OffersTest, AHardLevelPromisesMoreForTheFirstTry)
{
    switchOffer(1100);
    auto startHard = [this] {
        for (;;) {
            const Value started = start("1");
            if (started["level_data"]["difficulty"].toInt() == 3)
                return started;
            EXPECT_FALSE(started["user"].has("one_try_event"));
            player.act("mapend", {{"mapid", "1"}, {"rs", "1"}},
                       report(started["level_data"]["id"].toInt(), true));
        }
    };
    Value hard = startHard();
    EXPECT_EQ(hard["user"]["one_try_event"].toText(), "1:60|6:2");
    EXPECT_FALSE(start("1")["user"].has("one_try_event"));
    now += DAY / 2;
    switchOffer(1100);
    switchOffer(1100);
    now += DAY / 2;
    hard = startHard();
    const Value won =
        player.act("mapend", {{"mapid", "1"}, {"rs", "1"}}, report(hard["level_data"]["id"].toInt(), true));
    EXPECT_EQ(won["drop"]["GameEventDropForLevelWinWindow"]["6"].toInt(), 2);
}

TEST_F(OffersTest, TheWheelTurnsForNothingOrForTickets)
{
    switchOffer(700);
    const Value first = claim(700)["user"]["action"];
    EXPECT_GE(first["win_slot:700"].toInt(), 1);
    EXPECT_LE(first["win_slot:700"].toInt(), 12);
    EXPECT_EQ(first["free_tm:700"].toInt(), now + 22 * HOUR);

    // A fifth of the wait has gone, and a little more.
    now += 5 * HOUR;
    own(5368, 3);
    EXPECT_TRUE(claim(700)["error"].isSet());
    own(5368, 4);
    EXPECT_FALSE(claim(700)["error"].isSet());
    EXPECT_EQ(owned(5368), 0);

    // Three times gems in a row.
    edit([](const Value& user) {
        user["action"].set("in_row:700", 0);
        for (int slot = 1; slot <= 12; ++slot)
            user["action"].set("item:" + std::to_string(slot) + ":700", "2:5");
    });
    own(2, 0);
    for (int gems : {5, 20, 120}) {
        own(5368, 5);
        const Value spun = claim(700)["user"];
        EXPECT_EQ(spun["items"]["2"].toInt(), gems);
        EXPECT_EQ(spun["action"]["jackpot_win:700"].toInt(), gems == 120 ? 1 : 0);
    }
    const Value wheel = offers();
    EXPECT_EQ(wheel["last_jackpot_cnt:700"].toInt(), 100);
    EXPECT_EQ(wheel["jackpot_win:700"].toInt(), 0);
    EXPECT_EQ(wheel["item:6:700"].toText(), "6:5");
    EXPECT_EQ(start("1")["user"]["action"]["item:6:700"].toText(), "121:1");
}

TEST_F(OffersTest, TheTreasuryOpensAChestADay)
{
    setLevel(5);
    const int coins = owned(1);
    for (int chest = 1; chest <= 8; ++chest) {
        const Value opened = claim(500, {{"chest_id", "1"}, {"rwrd_win", "BankWindow"}});
        EXPECT_EQ(opened["user"]["action"]["day:500"].toInt(), chest % 7 + 1);
        EXPECT_GT(opened["drop"]["BankWindow"].size(), 0u);
        EXPECT_TRUE(claim(500, {{"chest_id", "1"}})["error"].isSet());
        // A missed day loses nothing.
        now += chest == 3 ? 3 * DAY : 20 * HOUR;
    }
    EXPECT_EQ(owned(1), coins + 100 + 250 + 100);
}

TEST_F(OffersTest, AdvertsBringChestsNearerAndPayTheirOffer)
{
    switchOffer(1);
    auto watch = [this](const char* place) { return player.act("adfinished", {{"advert_id", place}}); };
    EXPECT_EQ(watch("3")["rs"].toInt(), 0) << "nothing is closed";
    const Value opened = claim(1, {{"chest_id", "1"}, {"rwrd_win", "OfferChestsWindow"}});
    EXPECT_GT(opened["drop"]["OfferChestsWindow"].size(), 0u);
    EXPECT_EQ(opened["user"]["action"]["otm:1:1"].toInt(), now + 8 * HOUR);
    EXPECT_EQ(opened["user"]["action"]["adverts:1:1"].toInt(), 4);
    for (const char* chest : {"1", "0", "4"})
        EXPECT_TRUE(claim(1, {{"chest_id", chest}})["error"].isSet());
    const Value watched = watch("3");
    EXPECT_EQ(watched["rs"].toInt(), 1);
    EXPECT_EQ(watched["user"]["action"]["otm:1:1"].toInt(), now + 6 * HOUR);
    EXPECT_EQ(watched["user"]["action"]["adverts:1:1"].toInt(), 3);

    EXPECT_EQ(watch("4")["rs"].toInt(), 0);
    switchOffer(400);
    EXPECT_EQ(watch("17")["rs"].toInt(), 0) << "that one is for the other offer";
    EXPECT_EQ(watch("4")["drop"]["item"]["1"].toInt(), 50);
    keep("action", "rwrd_num:400", 5);
    const Value last = watch("4");
    EXPECT_EQ(last["drop"]["item"]["101"].toInt(), 1);
    EXPECT_EQ(last["user"]["action"]["rwrd_num:400"].toInt(), 6);
    EXPECT_EQ(watch("4")["rs"].toInt(), 0);
}

TEST_F(OffersTest, ThreeQuestsADayForFiveDays)
{
    now = at("2027-02-01T12:00:00");
    setLevel(8);
    for (int day = 1; day <= 5; ++day) {
        SCOPED_TRACE(day);
        const Value user = state();
        EXPECT_EQ(user["action"]["day:101"].toInt(), day);
        EXPECT_EQ(user["action"]["payed_day_rwrd:101"].toInt(), 0);
        EXPECT_TRUE(claim(101, {{"rwrd", "day_rwrd"}})["error"].isSet());
        const int coins = owned(1);
        for (const char* line : {"1001", "1002", "1003"}) {
            const int quest = user["quests"][std::string("qst:") + line].toInt();
            EXPECT_GT(quest, 10000) << "it is taken";
            edit([&](const Value& kept) { kept["quests"].set(std::string("tsk:") + line, "0"); });
            player.act("questend", {{"qgr", line}});
            EXPECT_TRUE(claim(101, {{"rwrd", "day_rwrd"}})["error"].isSet());
            EXPECT_FALSE(player.act("questpay", {{"qid", std::to_string(quest)}})["error"].isSet());
        }
        EXPECT_EQ(owned(1), coins + 40);
        EXPECT_TRUE(claim(101, {{"rwrd", "5day_rwrd"}})["error"].isSet());
        const Value paid = claim(101, {{"rwrd", "day_rwrd"}, {"rwrd_win", "OfferDailyQuestWindow2"}});
        EXPECT_EQ(paid["user"]["action"]["payed_day_rwrd:101"].toInt(), 1);
        EXPECT_TRUE(claim(101, {{"rwrd", "day_rwrd"}})["error"].isSet());
        EXPECT_EQ(offers()["day:101"].toInt(), day) << "the next one waits for midnight";
        if (day == 5)
            break;
        now += DAY;
        // Whoever plays on past midnight gets a whole new offer: the client has let go of the old one.
        EXPECT_EQ(player.act("online")["user"]["action"]["type:101"].toText(), "dq");
    }
    EXPECT_EQ(claim(101, {{"rwrd", "5day_rwrd"}})["drop"]["item"]["5368"].toInt(), 1);
    EXPECT_TRUE(claim(101, {{"rwrd", "5day_rwrd"}})["error"].isSet());
    now += DAY;
    EXPECT_EQ(offers()["day:101"].toInt(), 5);
    now += 2 * DAY;
    EXPECT_EQ(offers()["day:101"].toInt(), 1);
}

TEST_F(OffersTest, ThePlaceBehindAKeyPaysOnceItCanOpen)
{
    switchOffer(2800);
    EXPECT_TRUE(claim(2800)["error"].isSet());
    own(606, 1);
    EXPECT_EQ(claim(2800)["drop"]["item"]["101"].toInt(), 2);
    EXPECT_TRUE(claim(2800)["error"].isSet());
}

TEST_F(OffersTest, WhatWasBoughtEndsItsSale)
{
    settings.takesUnsignedReceipts = true;
    restart();
    player.moveTo(address);
    auto buy = [this](int pack) {
        const std::string data = R"({"productId":"qdm_)" + std::to_string(pack) + R"("})";
        const Bytes receipt = Amf3::encode(Value::record({{"data", data}}));
        return player.act("payment", {}, std::string(textOf(receipt)));
    };
    const struct {
        int offer;
        int pack;
        int gems;
    } cases[] = {{1080, 49, 120}, {2000, 2, 200}, {2200, 53, 831}, {1010, 32, 350}};
    for (const auto& [offer, pack, gems] : cases) {
        switchOffer(offer);
        const Value bought = buy(pack);
        EXPECT_FALSE(bought["error"].isSet()) << pack;
        EXPECT_TRUE(bought["user"]["action"].has("id:" + std::to_string(offer))) << offer;
        EXPECT_EQ(bought["user"]["action"]["id:" + std::to_string(offer)].toInt(), 0) << offer;
        EXPECT_EQ(bought["payment"]["2"].toInt(), gems) << pack;
    }
}

TEST_F(OffersTest, TheBankGivesMoreWhileAnOfferRuns)
{
    auto bonus = [](const Value& reply) { return reply["user"]["bank"]["2"]["bonus_val"].toInt(); };
    EXPECT_EQ(bonus(player.act("actiontest", {{"id", "2000"}})), 100);
    EXPECT_EQ(bonus(player.act("info")), 100);
    const Value over = player.act("actiontest", {{"id", "2000"}});
    EXPECT_TRUE(over["user"]["bank"].isSet());
    EXPECT_EQ(bonus(over), 0);

    // Who stands in the store when it ends gets it, too.
    player.act("actiontest", {{"id", "2000"}});
    now = offers()["tm:2000"].toUint() + 60;
    EXPECT_EQ(bonus(player.act("info")), 100);
    now += 600;
    EXPECT_EQ(bonus(player.act("info")), 0);
}

}
}
