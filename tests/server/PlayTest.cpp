/*
 * Plays levels and uses items through the server's actions and checks both the replies and the
 * stored state. A level begins with mapstrt, which takes energy and boosts, and ends with mapend,
 * whose report must fit the started level. The reply to a win has rewards in drop that the client
 * adds itself, while the state read afterwards already includes them. State carries over within a
 * test, so expected numbers build on the requests before them; own, keep and edit set up what a
 * test needs.
 */
#include "tests/server/PlayTest.h"
#include "platform/base/Text.h"

#include <set>

namespace quenbrook::server {
namespace {

TEST_F(PlayTest, AWonLevelPaysAndLaysTheNextOne)
{
    // With info set the request tells the difficulty and takes no energy, which stays at 30.
    EXPECT_EQ(player.act("mapstrt", {{"mapid", "1"}, {"info", "1"}})["level_dif"].toInt(), 1);
    EXPECT_EQ(energy(), 30);
    const Value started = start("1");
    EXPECT_EQ(started["level_data"]["id"].toInt(), 10101);
    EXPECT_TRUE(started["level_data"]["matrix"].isSet());
    EXPECT_EQ(energy(), 25);

    const Value won =
        player.act("mapend", {{"mapid", "1"}, {"rs", "1"}, {"score", "3:9000"}}, report(10101, true));
    // The win gives it back, and the new level adds ten.
    EXPECT_EQ(energy(), 40);
    const Value window = won["drop"]["GameWinWindow"];
    EXPECT_EQ(window["1"].toInt(), 20);
    EXPECT_EQ(window["3"].toInt(), 10);
    EXPECT_GT(won["maprwrd"]["item"].size(), 0u);
    EXPECT_EQ(won["user"]["maprwrds"]["chst"].toInt(), 1);
    EXPECT_EQ(won["user"]["maps"]["lid:1"].toInt(), 10102);
    EXPECT_EQ(won["user"]["stsmaps"]["w:1"].toInt(), 1);
    // The client adds these when the windows close.
    EXPECT_FALSE(won["user"]["items"].has("1"));

    // Ten points of experience make level 2.
    EXPECT_EQ(won["user"]["level"].toInt(), 2);
    EXPECT_EQ(won["user"]["levelup"]["2"]["5367"].toInt(), 1);
    EXPECT_EQ(won["drop"]["LevelUpWindow_2"]["1"].toInt(), 60);
    const Value user = state();
    EXPECT_EQ(user["items"]["1"].toInt(), 200 + 20 + 60);
    // The 10 points were spent on level 2, and levelup is news for the reply only.
    EXPECT_EQ(user["items"]["3"].toInt(), 0);
    EXPECT_FALSE(user.has("levelup"));
}

TEST_F(PlayTest, ALostLevelCostsItsEnergy)
{
    // Six starts at 5 each use up the 30, since a defeat gives nothing back. Energy returns one
    // per 180 seconds, so 900 seconds make exactly one more start possible.
    for (int tries = 1; tries <= 6; ++tries) {
        start("1");
        const Value lost = player.act("mapend", {{"mapid", "1"}, {"rs", "0"}}, report(10101, false));
        EXPECT_FALSE(lost.has("drop"));
    }
    EXPECT_EQ(energy(), 0);
    EXPECT_TRUE(start("1")["error"].isSet());
    now += 5 * 180;
    EXPECT_EQ(energy(), 5);
    EXPECT_FALSE(start("1")["error"].isSet());
}

TEST_F(PlayTest, BoostsAreTakenAtTheStartOfALevel)
{
    own(103, 1);
    const Variables query = {{"mapid", "1"}, {"boosts", "102:103"}};
    const Value started = player.act("mapstrt", query);
    EXPECT_TRUE(started["level_data"].isSet());
    EXPECT_EQ(started["user"]["items"]["102"].toInt(), 0);
    EXPECT_EQ(started["user"]["items"]["103"].toInt(), 0);
    // Now 102 is there and 103 isn't. The start is refused as a whole, so neither the boost nor
    // the energy is taken.
    own(102, 1);
    EXPECT_TRUE(player.act("mapstrt", query)["error"].isSet());
    EXPECT_EQ(state()["items"]["102"].toInt(), 1);
    EXPECT_EQ(energy(), 25);
}

TEST_F(PlayTest, BuffsBringTheirBoostsForNothing)
{
    // Two moves of a charm, three of VIP, and a start boost for an hour.
    for (int item : {157, 171, 153}) {
        own(item, 1);
        player.act("itemuse", {{"itemid", std::to_string(item)}, {"cnt", "1"}});
    }
    own(113, 1);
    // 129 stands five times, which the 2 + 3 free moves cover. Of the two 113 one is free by the
    // start boost and the other comes from the stock, which is then empty.
    const Variables query = {{"mapid", "1"}, {"boosts", "113:129:129:113:129:129:129"}};
    EXPECT_TRUE(player.act("mapstrt", query)["level_data"].isSet());
    EXPECT_EQ(state()["items"]["113"].toInt(), 0);
    EXPECT_TRUE(player.act("mapstrt", query)["error"].isSet()) << "the second one has to be paid";

    const Variables onlyFree = {{"mapid", "1"}, {"boosts", "129:129:113:129:129:129"}};
    EXPECT_TRUE(player.act("mapstrt", onlyFree)["level_data"].isSet());
    now += 2592000;
    EXPECT_TRUE(player.act("mapstrt", onlyFree)["error"].isSet());
}

TEST_F(PlayTest, AResultCountsOnceAndOnlyWithItsCheckValue)
{
    const Variables query = {{"mapid", "1"}, {"rs", "1"}};
    EXPECT_TRUE(player.act("mapend", query, report(10101, true))["error"].isSet());
    start("1");
    // Three refusals: another level's report, one that says lost where rs says won, and one that
    // can't be read. None of them ends the level, so the right report still counts.
    EXPECT_TRUE(player.act("mapend", query, report(10102, true))["error"].isSet());
    EXPECT_TRUE(player.act("mapend", query, report(10101, false))["error"].isSet());
    EXPECT_TRUE(player.act("mapend", query, "no report")["error"].isSet());
    const Value won = player.act("mapend", query, report(10101, true));
    EXPECT_FALSE(won["error"].isSet());

    // The reply was lost on the way: the same one comes again, even from a server that started anew.
    EXPECT_TRUE(player.repeat().equalsDeeply(won));
    // The same result as a new request is refused, unlike the repeated one, and the wins stay at
    // 1.
    EXPECT_TRUE(player.act("mapend", query, report(10101, true))["error"].isSet());
    EXPECT_EQ(state()["stsmaps"]["w:1"].toInt(), 1);
}

TEST_F(PlayTest, PlacesOpenByLevelOrKey)
{
    EXPECT_TRUE(player.act("mapadd", {{"mapid", "3"}})["error"].isSet());
    // The win brings level 2 and with it the key 5367, which opening the place uses up.
    win("1");
    const Value opened = player.act("mapadd", {{"mapid", "3"}});
    EXPECT_EQ(opened["user"]["maps"]["id:3"].toInt(), 1);
    EXPECT_EQ(opened["user"]["maps"]["lid:3"].toInt(), 30101);
    EXPECT_EQ(opened["user"]["items"]["5367"].toInt(), 0);
    EXPECT_FALSE(win("3")["error"].isSet());
    EXPECT_TRUE(start("9")["error"].isSet());
}

TEST_F(PlayTest, ItemsAreBoughtAndUsed)
{
    Value reply = player.act("itembuy", {{"itemid", "102"}, {"prid", "1021"}, {"cnt", "2"}, {"drop", "1"}});
    // Two cost 8 each; a new player has 20 gems and one of item 102.
    EXPECT_EQ(reply["user"]["items"]["2"].toInt(), 20 - 16);
    EXPECT_EQ(reply["user"]["items"]["102"].toInt(), 3);
    EXPECT_EQ(reply["drop"]["item"]["102"].toInt(), 2);

    reply = player.act("itemuse", {{"itemid", "102,113"}, {"cnt", "2,1"}});
    EXPECT_EQ(reply["user"]["items"]["102"].toInt(), 1);
    EXPECT_EQ(reply["user"]["items"]["113"].toInt(), 1);

    reply = player.act("itembuyuse", {{"itemid", "141"}, {"prid", "1411"}, {"cnt", "1"}, {"ucnt", "1"}});
    EXPECT_EQ(reply["user"]["addenrg"].toInt(), 5);
    EXPECT_EQ(reply["user"]["items"]["141"].toInt(), 0);

    reply = player.act("shopbuy", {{"shopid", "61"}, {"rwrd_win", "PVPBankWindow"}});
    EXPECT_EQ(reply["drop"]["PVPBankWindow"]["6"].toInt(), 10);
    EXPECT_EQ(reply["user"]["items"]["1"].toInt(), 50);

    // A negative count must not turn a price into a gain, and 1411 is a price of item 141, not of
    // 102.
    for (const Variables& refused : {Variables{{"itemid", "104"}, {"prid", "1041"}},
                                     Variables{{"itemid", "102"}, {"prid", "1021"}, {"cnt", "-5"}},
                                     Variables{{"itemid", "102"}, {"prid", "1411"}}, Variables{}})
        EXPECT_TRUE(player.act("itembuy", refused)["error"].isSet());
    EXPECT_EQ(state()["items"]["2"].toInt(), 3);
}

TEST_F(PlayTest, OneHammerADayIsFree)
{
    // The stock goes first; the free one comes only when it is empty. p101 then holds the time
    // from which the next is free, and that very second already counts.
    for (int i = 0; i < 3; ++i)
        player.act("itemuse", {{"itemid", "101"}, {"cnt", "1"}});
    const Value free = player.act("itemuse", {{"itemid", "101"}, {"cnt", "1"}});
    EXPECT_EQ(free["user"]["items"]["p101"].toInt(), now + 86400);
    EXPECT_TRUE(player.act("itemuse", {{"itemid", "101"}, {"cnt", "1"}})["error"].isSet());
    now += 86400;
    EXPECT_FALSE(player.act("itemuse", {{"itemid", "101"}, {"cnt", "1"}})["error"].isSet());
}

TEST_F(PlayTest, BuffsWorkWhileTheyLast)
{
    // Yeast: energy comes back half as fast again for a day.
    own(1, 300);
    const Value bought =
        player.act("itembuyuse", {{"itemid", "151"}, {"prid", "1511"}, {"cnt", "1"}, {"ucnt", "1"}});
    EXPECT_EQ(bought["user"]["buff"]["energy_recovery_rate"]["tm"].toInt(), now + 86400);
    EXPECT_EQ(bought["user"]["tmenrg"].toInt(), 120);
    // Ten minutes of it, then half an hour without.
    now += 86400 - 600;
    // energy is stored as the time from which it is counted, so now means none. The time is split
    // where the buff ends: 600 / 120 makes 5 and 1800 / 180 makes 10.
    edit([this](const Value& user) { user.set("energy", int(now)); });
    now += 600 + 1800;
    EXPECT_EQ(player.act("online")["user"]["tmenrg"].toInt(), 180);
    EXPECT_EQ(energy(), 5 + 10);
}

TEST_F(PlayTest, UsedItemsGiveWhatLiesInThem)
{
    own(146, 7);
    EXPECT_EQ(player.act("itemuse", {{"itemid", "146"}, {"cnt", "1"}})["user"]["maxenrg"].toInt(), 35);
    EXPECT_EQ(energy(), 30);
    // Six are still in stock, so the refusal isn't for want of items.
    EXPECT_TRUE(player.act("itemuse", {{"itemid", "146"}, {"cnt", "6"}})["error"].isSet());

    own(181, 2);
    const Value opened = player.act("itemuse", {{"itemid", "181"}, {"cnt", "2"}});
    EXPECT_EQ(opened["drop"]["item"]["1"].toInt(), 400);
    EXPECT_EQ(opened["user"]["items"]["1"].toInt(), 600);
}

TEST_F(PlayTest, AGuestLeavesForItsToolOrForGems)
{
    const Variables byTool = {{"mapid", "1"}};
    const Variables forGems = {{"mapid", "1"}, {"m2", "1"}};
    own(441, 1);
    EXPECT_TRUE(player.act("phenom", byTool)["error"].isSet());
    for (const Variables& query : {byTool, forGems}) {
        // Mode 11 is a guest. Leaving sets mode 1, so each round has to bring it in again.
        keep("maps", "mode:1", 11);
        const Value left = player.act("phenom", query)["user"];
        EXPECT_EQ(left["maps"]["mode:1"].toInt(), 1);
        EXPECT_TRUE(left["maps"]["lid:1"].isSet());
    }
    keep("maps", "mode:1", 11);
    // The tool went in the first round and 4 gems in the second. Without m2 the server doesn't
    // fall back on gems, so 16 stay.
    EXPECT_TRUE(player.act("phenom", byTool)["error"].isSet());
    EXPECT_EQ(state()["items"]["441"].toInt(), 0);
    EXPECT_EQ(state()["items"]["2"].toInt(), 20 - 4);
}

TEST_F(PlayTest, ACollectionTakesItsPartsAndPays)
{
    for (int part = 1021; part <= 1025; ++part)
        own(part, 2);
    // One part, 532, is missing, so the others must stay untouched.
    EXPECT_TRUE(player.act("colluse", {{"collid", "2"}})["error"].isSet());
    EXPECT_EQ(state()["items"]["1021"].toInt(), 2);
    own(532, 1);
    const Value reply = player.act("colluse", {{"collid", "2"}});
    EXPECT_EQ(reply["user"]["items"]["1025"].toInt(), 1);
    EXPECT_EQ(reply["user"]["items"]["532"].toInt(), 0);
    EXPECT_EQ(reply["user"]["items"]["602"].toInt(), 1);
    EXPECT_EQ(reply["user"]["items"]["1"].toInt(), 200 + 60);

    // The parts of a second one are there, its curl isn't.
    EXPECT_TRUE(player.act("colluse", {{"collid", "2"}})["error"].isSet());
    EXPECT_EQ(state()["items"]["1025"].toInt(), 1);
    EXPECT_EQ(state()["items"]["602"].toInt(), 1);

    // Forty points of experience make two levels. The client takes them off as it closes the windows.
    EXPECT_EQ(reply["user"]["items"]["3"].toInt(), 40);
    EXPECT_EQ(reply["user"]["level"].toInt(), 3);
    EXPECT_EQ(reply["user"]["levelup"].size(), 2u);
    // Level 2 takes 10 points and level 3 takes 20, which leaves 10 of the 40.
    EXPECT_EQ(state()["items"]["3"].toInt(), 10);
}

TEST_F(PlayTest, ModesChangeForACard)
{
    setLevel(10);
    auto change = [this] { return player.act("mapmode", {{"mapid", "1"}, {"type", "1"}}); };
    own(421, 0);
    EXPECT_TRUE(change()["error"].isSet());
    own(421, 10);
    // None comes again before all others did; then the deck is whole again.
    std::set<int> seen{1};
    for (int left = 3; left > 0; --left) {
        const Value changed = change()["user"];
        EXPECT_EQ(changed["items"]["421"].toInt(), 6 + left);
        EXPECT_EQ(changed["mapmode"]["m:1"].toInt(), changed["maps"]["mode:1"].toInt());
        // The place begins in mode 1, which is in seen from the start; insert gives false for a
        // mode that came before.
        EXPECT_TRUE(seen.insert(changed["maps"]["mode:1"].toInt()).second);
    }
    EXPECT_EQ(seen, (std::set{1, 2, 3, 4}));
    EXPECT_EQ(state()["maps"]["was_mode:1:1"].toText(), "");
    EXPECT_FALSE(change()["error"].isSet());
}

TEST_F(PlayTest, ALevelStaysUntilItIsWonAndNoHardOneFollowsAnother)
{
    const int first = start("1")["level_data"]["id"].toInt();
    player.act("mapend", {{"mapid", "1"}, {"rs", "0"}}, report(first, false));
    EXPECT_EQ(start("1")["level_data"]["id"].toInt(), first);

    bool wasHard = false;
    std::set<int> modes;
    // A win returns the energy of its start, so forty in a row need no waiting. wasHard tells of
    // the level before.
    for (int wins = 0; wins < 40; ++wins) {
        const Value level = start("1")["level_data"];
        const bool isHard = level["difficulty"].toInt() == 3;
        EXPECT_FALSE(wasHard && isHard) << level["id"].toInt();
        wasHard = isHard;
        const Value won =
            player.act("mapend", {{"mapid", "1"}, {"rs", "1"}}, report(level["id"].toInt(), true));
        modes.insert(won["user"]["maps"]["mode:1"].toInt());
        EXPECT_FALSE(won["user"]["monster"].isPresent()) << "nobody comes before their quest";
    }
    EXPECT_GT(modes.size(), 2u);
    // The set is sorted, so its last entry is the highest mode; a guest such as 11 would lie above
    // 6.
    EXPECT_LE(*modes.rbegin(), 6) << "no guest comes before its quest";
}

TEST_F(PlayTest, ADiplingComesIsBeatenOnceAndPays)
{
    keep("quests", "qst:1", 11);
    // With the quest at this point monsters may come, and the fourth win brings the first one.
    for (int wins = 0; wins < 3; ++wins)
        EXPECT_FALSE(win("1")["user"]["monster"].isPresent());
    const std::string name = win("1")["user"]["monster"].keys().at(0);
    EXPECT_TRUE(state()["mnstr"].isSet());

    const std::vector<std::string> ids = split(name, ":");
    // The key is area:id:mt, and the requests want the three apart. The level follows from mt: 3
    // would give 990001 + 300 = 990301.
    Variables query = {{"area", ids[0]}, {"id", ids[1]}, {"mt", ids[2]}};
    const int level = player.act("mapstrt", query)["level_data"]["id"].toInt();
    EXPECT_EQ(level, 990001 + std::stoi(ids[2]) * 100);
    // The fight doesn't count as a result for place 1. The refusal leaves it open, and the same
    // report counts with the right query.
    EXPECT_TRUE(player.act("mapend", {{"mapid", "1"}, {"rs", "1"}}, report(level, true))["error"].isSet());
    query["rs"] = "1";
    const Value won = player.act("mapend", query, report(level, true));
    EXPECT_GT(won["drop"]["MonsterOutWindow"]["1"].toInt(), 0);
    // The client would take it for a new one.
    EXPECT_FALSE(won["user"]["monster"].isPresent());
    EXPECT_EQ(state()["monster"].size(), 0u);
    EXPECT_TRUE(player.act("mapstrt", query)["error"].isSet());

    own(191, 5);
    for (int spot = 0; spot < 3; ++spot)
        EXPECT_EQ(player.act("itemuse", {{"itemid", "191"}, {"area", "1"}})["user"]["monster"].size(), 1u);
    // Three have come to the area and it takes no more; the refused item isn't used up, 5 - 3 = 2.
    EXPECT_TRUE(player.act("itemuse", {{"itemid", "191"}, {"area", "1"}})["error"].isSet());
    EXPECT_EQ(state()["items"]["191"].toInt(), 2);
}

}
}
