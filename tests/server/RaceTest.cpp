#include "server/rules/races/Race.h"
#include "platform/base/Text.h"
#include "server/player/Player.h"
#include "tests/server/ChannelEar.h"
#include "tests/server/PlayTest.h"

namespace quenbrook::server {
namespace {

constexpr int COMMUNITY_PRICE = 1000;

class RaceServer : public PlayTest {
protected:
    RaceServer()
    {
        now = raceTimeOf(raceTimeAt(now).week + 1).start + 3600;
        makeBaker(player);
        guild = found(player, "Bakers");
    }

    void makeBaker(TestClient& client)
    {
        Store store(settings.data);
        const int64_t id = std::stoll(client.player);
        const Value record = store.loadPlayer(id);
        record["user"].set("level", 20);
        record["user"]["items"].set(COINS, COMMUNITY_PRICE).set(GEMS, 100);
        store.savePlayer(id, record);
    }
    static std::string found(TestClient& client, const std::string& name)
    {
        return client
            .act("cmmntinit", {{"type", "1"}, {"level", "9"}, {"img", "1:2:3:4"}, {"lang", "en"}},
                 "name=" + name + "&desc=")["user"]["cmmnt"]["id"]
            .toText();
    }

    Value enter(TestClient& client, int later = 0)
    {
        const std::string week = std::to_string(raceTimeAt(now).week + later);
        return client.act("cmmntraceinit", {{"tid", week}, {"aid", "1"}});
    }
    // Puts a task on the board, as if it had been drawn.
    void offer(const std::string& slot, int type, const std::string& its, int award = 30)
    {
        Store store(settings.data);
        const int64_t id = store.communities().load(Value(guild).toInt())["notes"]["race"].toInt();
        const Race race = *Race::find(store, id);
        race.community(Value(guild).toInt())["slots"].set(slot, Value::record({{"tm", now.load()},
                                                                               {"type", type},
                                                                               {"its", its},
                                                                               {"time", 7200},
                                                                               {"rwrd", award},
                                                                               {"weight", 1},
                                                                               {"lv", 9}}));
        race.save(store);
    }
    Value take(const std::string& slot, const std::string& its)
    {
        return player.act("cmmnttskinit", {{"id", slot}, {"its", its}, {"type", "2"}});
    }
    // The board, takes one of its tasks and does it.
    void doTask(const std::string& slot, int award)
    {
        offer(slot, 2, "0:3", award);
        take(slot, "0:3");
        win("1");
        player.act("cmmnttskend");
    }

    static Value race(const Value& reply) { return reply["global"]["reces"]["data"]; }
    static Value tasks(const Value& reply) { return reply["global"]["cmmnt"]["tasks"]; }
    Value task(const Value& reply, const char* field, int number = 1)
    {
        return tasks(reply)["tsk:" + std::string(field) + ":" + player.player + ":" + std::to_string(number)];
    }
    Value won(const Value& reply, const std::string& what)
    {
        return tasks(reply)["rwrd:" + what + player.player];
    }
    static bool isRefused(const Value& reply) { return reply["error"].isSet(); }

    std::string guild;
};

}

TEST_F(RaceServer, RunsFromThursdayToSunday)
{
    const Value times = player.act("info")["global"]["reces"]["time"];
    EXPECT_EQ(times.size(), 2u);
    for (const auto& [week, time] : times.entries()) {
        // The first of January 1970 was a Thursday.
        EXPECT_EQ(time["stime"].toUint() % (7 * 86400), 10 * 3600u);
        EXPECT_EQ(time["etime"].toUint() - time["stime"].toUint(), 84 * 3600u);
        EXPECT_EQ(time["type"].toInt(), Value(week).toInt() % 4 + 1);
    }
    const Value again = player.act("info")["global"]["reces"]["time"];
    EXPECT_EQ(again.values().at(0)["stime"].toUint(), now + 60) << "else it opens a window at each start";

    EXPECT_TRUE(isRefused(enter(player, 1)));
    const std::string week = std::to_string(raceTimeAt(now).week);
    EXPECT_TRUE(isRefused(player.act("cmmntraceinit", {{"tid", week}, {"aid", "3"}}))) << "a pet that costs";
    now = raceTimeAt(now).end;
    EXPECT_TRUE(isRefused(enter(player)));
    now = raceTimeAt(now).start - 1;
    EXPECT_TRUE(isRefused(enter(player)));
    now += 1;
    EXPECT_FALSE(isRefused(enter(player)));

    own(10, 50);
    player.act("raceaniminit", {{"id", "1"}});
    EXPECT_TRUE(isRefused(player.act("raceanimupgr", {{"id", "1"}, {"type", "1"}}))) << "it is running";
    now = raceTimeAt(now).end;
    EXPECT_FALSE(isRefused(player.act("raceanimupgr", {{"id", "1"}, {"type", "1"}})));
}

TEST_F(RaceServer, ALonelyGuildHasSevenOthersAgainstIt)
{
    const Value entered = enter(player);
    ASSERT_EQ(race(entered)["cmmnts"].toInt(), 8);
    EXPECT_TRUE(entered["user"]["cmmnt"]["rid"].isSet());
    std::set<std::string> guilds, board;
    for (int i = 1; i <= 8; ++i)
        guilds.insert(race(entered)["num:" + std::to_string(i)].toText());
    EXPECT_EQ(guilds.size(), 8u);
    EXPECT_TRUE(guilds.contains(guild));
    for (int i = 1; i <= 12; ++i) {
        const std::string slot = ":" + guild + ":" + std::to_string(i);
        board.insert(race(entered)["type" + slot].toText() + " " + race(entered)["its" + slot].toText());
    }
    EXPECT_EQ(board.size(), 12u);

    // They go on in time, each by its own tasks, whatever the player does.
    auto scores = [&](const Value& reply) {
        std::map<std::string, int> stars;
        for (const std::string& id : guilds)
            stars[id] = race(reply)["res:" + id].toInt();
        return stars;
    };
    const auto early = scores(entered);
    now = raceTimeAt(now).end - 1;
    const auto late = scores(player.act("online"));
    int moved = 0;
    for (const std::string& id : guilds) {
        EXPECT_GE(late.at(id), early.at(id));
        moved += late.at(id) > early.at(id);
        if (id == guild)
            continue;
        const Value reply = player.act("cmmntraceinfo", {{"id", id}});
        const std::string racer = race(reply)["ru:" + id].toText();
        EXPECT_EQ(racer.find(':'), std::string::npos) << "as few run as for the player's guild";
        EXPECT_TRUE(reply["global"]["cmmnt"]["users"].has(racer));
        EXPECT_EQ(tasks(reply)["tsk:num:" + racer].toInt() > 0, late.at(id) > 0);
    }
    EXPECT_GE(moved, 6);
    EXPECT_EQ(late.at(guild), 0);
}

TEST_F(RaceServer, RemembersWhichScoresThePlayerSaw)
{
    const auto save = [this](const std::string& scores) {
        return player
            .act("flash", {}, "last_racing_positions=" + scores)["user"]["flash"]["last_racing_positions"]
            .toText();
    };
    const Value data = race(enter(player));
    const std::string first = data["num:1"].toText(), second = data["num:2"].toText();
    EXPECT_EQ(save(first + ":20|" + second + ":30"), first + ":20|" + second + ":30");
    EXPECT_EQ(save(second + ":50|5:7"), first + ":20|" + second + ":50") << "5 isn't in the race";
    save(guild + ":60");
    EXPECT_FALSE(player.act("info")["user"]["flash"]["last_racing_positions"].toText().empty());
    now = raceTimeOf(raceTimeAt(now).week + 1).start;
    EXPECT_EQ(enter(player)["user"]["flash"]["last_racing_positions"].text(), "")
        << "the pets start anew, also that of the own guild";
}

TEST_F(RaceServer, ATaskIsDoneByPlaying)
{
    enter(player);
    offer("3", 2, "0:5");
    EXPECT_FALSE(task(take("3", "0:9"), "tm").isPresent()) << "the board had changed";
    win("1");
    const Value taken = take("3", "0:5");
    EXPECT_EQ(task(taken, "its").toText(), "0:5");
    EXPECT_EQ(task(taken, "prg").toInt(), 0) << "what came before doesn't count";
    EXPECT_EQ(race(taken)["tm:" + guild + ":3"].toUint(), now + 3600);
    EXPECT_TRUE(isRefused(take("1", race(player.act("info"))["its:" + guild + ":1"].toText())));

    EXPECT_EQ(task(win("1"), "prg").toInt(), 3);
    player.act("cmmnttskend");
    EXPECT_FALSE(task(player.act("info"), "end").isSet());
    EXPECT_EQ(task(win("1"), "prg").toInt(), 5);
    now += 7201;
    EXPECT_EQ(race(player.act("info"))["res:" + guild].toInt(), 32)
        << "though the client hasn't shown it yet";
    const Value done = player.act("cmmnttskend");
    EXPECT_EQ(task(done, "end").toInt(), 1);
    EXPECT_EQ(race(done)["res:" + guild].toInt(), 32) << "with a pet of 5 %";
    EXPECT_TRUE(isRefused(player.act("cmmnttskdel", {{"id", "1"}})));
    EXPECT_FALSE(task(player.act("cmmnttskend"), "end").isSet());

    // One that runs out, and one that is dropped.
    offer("4", 5, "0:900");
    take("4", "0:900");
    EXPECT_GT(task(win("1"), "prg", 2).toInt(), 0);
    now += 7200;
    EXPECT_FALSE(task(win("1"), "prg", 2).isPresent());
    offer("5", 4, "1:90");
    take("5", "1:90");
    EXPECT_EQ(task(player.act("cmmnttskdel", {{"id", "3"}}), "rm", 3).toInt(), 1);
    EXPECT_TRUE(isRefused(player.act("cmmnttskdel", {{"id", "1"}})));

    // Five are allowed, a sixth can be bought, and no more.
    for (const char* slot : {"6", "7"})
        doTask(slot, 20);
    offer("8", 2, "0:3");
    EXPECT_TRUE(isRefused(take("8", "0:3")));
    EXPECT_EQ(player.act("cmmnttskbuy")["user"]["items"][GEMS].toInt(), 88);
    EXPECT_TRUE(isRefused(player.act("cmmnttskbuy")));
    EXPECT_FALSE(isRefused(take("8", "0:3")));
}

TEST_F(RaceServer, ADiplingComesForItsTask)
{
    enter(player);
    offer("1", 3, "2:1");
    const std::vector<std::string> name = split(take("1", "2:1")["user"]["monster"].keys().at(0), ":");
    ASSERT_EQ(name[2], "2");
    Variables query = {{"area", name[0]}, {"id", name[1]}, {"mt", name[2]}};
    const int level = player.act("mapstrt", query)["level_data"]["id"].toInt();
    query["rs"] = "1";
    EXPECT_EQ(task(player.act("mapend", query, report(level, true)), "prg").toInt(), 1);
    EXPECT_EQ(state()["monster"].size(), 0u) << "once is enough";

    player.act("cmmnttskend");
    offer("1", 3, "6:1");
    const std::vector<std::string> guest = split(take("1", "6:1")["user"]["monster"].keys().at(0), ":");
    EXPECT_EQ(guest[0] + " " + guest[2], "1 6") << "its own land is closed yet";
}

TEST_F(RaceServer, ARestingSlotOpensForGems)
{
    enter(player);
    EXPECT_FALSE(isRefused(player.act("cmmnttskgldel", {{"id", "1"}})));
    EXPECT_TRUE(isRefused(player.act("cmmnttskgldel", {{"id", "1"}}))) << "it rests";
    now += 1000;
    const Value opened = player.act("cmmnttskup", {{"id", "1"}, {"c", "1"}});
    EXPECT_EQ(opened["user"]["items"][GEMS].toInt(), 97) << "2600 of 3600 seconds, at four gems for all";
    EXPECT_EQ(race(opened)["tm:" + guild + ":1"].toUint(), now);
}

TEST_F(RaceServer, RewardsAreTakenOnce)
{
    enter(player);
    doTask("1", 900);
    EXPECT_TRUE(isRefused(player.act("cmmntgenrwrd"))) << "the race is on";
    const int64_t end = raceTimeAt(now).end;
    now = end - 100;
    offer("2", 2, "0:3");
    EXPECT_EQ(task(take("2", "0:3"), "tm", 2).toUint(), end) << "no task outlives its race";
    now = end;
    const Value counted = player.act("cmmntgenrwrd");
    EXPECT_EQ(tasks(counted)["lcalc"].toInt(), 1);
    EXPECT_EQ(tasks(counted)["rank"].toInt(), 1);
    EXPECT_EQ(counted["global"]["cmmnt"]["data"]["lid"].toInt(), 2);
    EXPECT_EQ(counted["global"]["cmmnt"]["data"]["lsts:1:1"].toInt(), 1);
    std::vector<std::string> presents;
    for (int mark = 1; mark <= 5; ++mark) {
        const std::string choice = won(counted, "t:" + std::to_string(mark) + ":").toText();
        ASSERT_EQ(split(choice, "|").size(), 3u);
        presents.push_back(split(choice, "|")[1]);
    }
    const Value again = player.act("cmmntgenrwrd");
    EXPECT_EQ(won(again, "t:5:").toText(), won(counted, "t:5:").toText()) << "drawn once";
    EXPECT_FALSE(again["global"]["cmmnt"]["data"].isPresent()) << "up one league only";

    // Columns with more presents than three can be mixed.
    const Value mixed = player.act("cmmntgenrwrd2", {{"skip", "|1|1|1|1|"}});
    EXPECT_EQ(mixed["user"]["items"][GEMS].toInt(), 95);
    EXPECT_EQ(won(mixed, "t:3:").toText(), won(counted, "t:3:").toText());
    const std::string former = won(counted, "t:1:").toText();
    const std::vector<std::string> drawn = split(won(mixed, "t:1:").toText(), "|");
    EXPECT_TRUE(std::ranges::any_of(drawn, [&former](const std::string& present) {
        return former.find(present) == std::string::npos;
    })) << "nobody pays for the same again";
    presents[0] = drawn.at(1);
    EXPECT_TRUE(isRefused(player.act("cmmntgenrwrd2", {{"skip", "1|1|1|1|1|"}})));

    EXPECT_EQ(player.act("cmmntrwrd")["drop"]["item"][COINS].toInt(), 200);
    EXPECT_TRUE(isRefused(player.act("cmmntrwrd")));
    EXPECT_TRUE(isRefused(player.act("cmmntrwrdthr", {{"its", "2|2|2||2|"}})));
    EXPECT_TRUE(isRefused(player.act("cmmntrwrdthr", {{"its", "2|2|2|2|4|"}})));
    const Value gift = player.act("cmmntrwrdthr", {{"its", "2|2|2|2|2|"}});
    EXPECT_TRUE(gift["drop"]["item"].has(split(presents[0], ":")[0]));
    EXPECT_EQ(won(gift, "t:5:end:").toInt(), 1);
    EXPECT_TRUE(isRefused(player.act("cmmntrwrdthr", {{"its", "2|2|2|2|2|"}})));
}

TEST_F(RaceServer, WhoDidNothingGetsNothing)
{
    TestClient idler = newPlayer();
    makeBaker(idler);
    idler.act("cmmntenter", {{"id", guild}});
    enter(player);
    enter(idler);
    doTask("1", 900);
    now = raceTimeAt(now).end;
    const Value result = idler.act("cmmntgenrwrd");
    EXPECT_EQ(tasks(result)["rank"].toInt(), 1);
    EXPECT_EQ(tasks(result)["rwrd:r:end:" + idler.player].toInt(), 1);
    EXPECT_FALSE(tasks(result).has("rwrd:t:1:" + idler.player));
    EXPECT_TRUE(isRefused(idler.act("cmmntrwrdthr", {{"its", ""}})));
}

// Another server may know other rivals by the time that he comes.
TEST_F(RaceServer, ThePlaceThatWasToldIsPaid)
{
    enter(player);
    doTask("1", 900);
    now = raceTimeAt(now).end;
    {
        Store store(settings.data);
        const int64_t community = Value(guild).toInt();
        const Race race = *Race::find(store, store.communities().load(community)["notes"]["race"].toInt());
        race.community(community).set("place", 3);
        race.save(store);
    }
    EXPECT_EQ(tasks(player.act("cmmntgenrwrd"))["rank"].toInt(), 3);
    EXPECT_EQ(player.act("cmmntrwrd")["drop"]["item"][COINS].toInt(), 100);
}

// He is paid for the first community that he ran for, though he has left it and it is gone.
TEST_F(RaceServer, WhoLeavesIsPaidOnce)
{
    TestClient rival = newPlayer();
    makeBaker(rival);
    const std::string other = found(rival, "Rivals");
    enter(player);
    doTask("1", 900);
    player.act("cmmntexit");
    EXPECT_FALSE(player.act("online").has("payment_drop")) << "the race is on";

    player.act("cmmntenter", {{"id", other}});
    EXPECT_FALSE(isRefused(enter(player))) << "he may run with his new friends";
    guild = other;
    doTask("1", 900);
    now = raceTimeAt(now).end;
    restart();
    player.moveTo(address);
    const Value prizes = player.act("info")["payment_drop"];
    EXPECT_GE(prizes.size(), 3u) << "of the place and of five marks";
    EXPECT_GE(prizes[COINS].toInt(), 200);
    EXPECT_FALSE(player.act("online").has("payment_drop"));
    const Value counted = player.act("cmmntgenrwrd");
    EXPECT_EQ(tasks(counted)["rank"].toInt(), 1);
    EXPECT_FALSE(won(counted, "r:").isPresent());
    EXPECT_TRUE(isRefused(player.act("cmmntrwrd")));
    EXPECT_TRUE(isRefused(player.act("cmmntrwrdthr", {{"its", "1|1|1|1|1|"}})));

    // The next week pays where he runs now, also if he only leaves when it is over.
    now = raceTimeOf(raceTimeAt(now).week + 1).start;
    enter(player);
    doTask("1", 900);
    now = raceTimeAt(now).end;
    EXPECT_TRUE(won(player.act("info"), "r:").isPresent());
    player.act("cmmntexit");
    EXPECT_GE(player.act("online")["payment_drop"].size(), 3u);
    EXPECT_FALSE(player.act("info").has("payment_drop"));
}

TEST_F(RaceServer, WhoDidNothingForTheFirstIsPaidByTheSecond)
{
    TestClient rival = newPlayer();
    makeBaker(rival);
    const std::string other = found(rival, "Rivals");
    enter(player);
    player.act("cmmntexit");
    player.act("cmmntenter", {{"id", other}});
    enter(player);
    guild = other;
    doTask("1", 900);
    now = raceTimeAt(now).end;
    EXPECT_TRUE(won(player.act("info"), "r:").isPresent());
}

TEST_F(RaceServer, OutlivesAClockThatWasAhead)
{
    enter(player);
    doTask("1", 50);
    offer("2", 2, "0:3", 900);
    const int64_t present = now;
    now = raceTimeOf(raceTimeAt(now).week + 1).start;
    player.act("info");
    enter(player);
    now = present;
    EXPECT_EQ(tasks(player.act("info"))["tsk:num:" + player.player].toInt(), 1);
    take("2", "0:3");
    win("1");
    now = raceTimeAt(now).end;
    const Value ended = player.act("info");
    EXPECT_EQ(tasks(ended)["rank"].toInt(), 1) << "it wasn't over then";
    EXPECT_TRUE(won(ended, "r:").isPresent());
}

TEST_F(RaceServer, PaysOnceWhoTookAPrizeByAClockThatWasAhead)
{
    enter(player);
    doTask("1", 900);
    const int64_t present = now, end = raceTimeAt(now).end;
    now = end;
    player.act("info");
    EXPECT_FALSE(isRefused(player.act("cmmntrwrd")));
    for (const int64_t moment : {present, end}) {
        now = moment;
        player.act("info");
    }
    EXPECT_TRUE(isRefused(player.act("cmmntrwrd")));
    EXPECT_FALSE(isRefused(player.act("cmmntrwrdthr", {{"its", "1|1|1|1|1|"}})));
}

// His task goes on where it was, from the first moment.
TEST_F(RaceServer, WhoComesBackRunsOn)
{
    TestClient mate = newPlayer();
    makeBaker(mate);
    mate.act("cmmntenter", {{"id", guild}});
    enter(player);
    offer("1", 2, "0:5");
    take("1", "0:5");
    player.act("cmmntexit");
    EXPECT_FALSE(player.act("online").has("error"));
    player.act("cmmntenter", {{"id", guild}});
    EXPECT_EQ(task(win("1"), "prg").toInt(), 3);
    win("1");
    player.act("cmmnttskend");

    player.act("cmmntexit");
    player.act("online");
    player.act("cmmntenter", {{"id", guild}});
    offer("2", 3, "2:1");
    EXPECT_EQ(take("2", "2:1")["user"]["monster"].size(), 1u) << "its dipling comes";
}

TEST_F(RaceServer, WhoComesLateWaitsForTheNext)
{
    enter(player);
    TestClient late = newPlayer();
    makeBaker(late);
    now += 1;
    const Value came = late.act("cmmntenter", {{"id", guild}});
    EXPECT_TRUE(came["user"]["cmmnt"]["rid"].isSet());
    EXPECT_EQ(race(came)["ru:" + guild].toText(), player.player);
    EXPECT_TRUE(race(late.act("info")).has("etm"));
    EXPECT_TRUE(isRefused(enter(late)));
    now = raceTimeOf(raceTimeAt(now).week + 1).start;
    EXPECT_FALSE(isRefused(enter(late)));
}

// The rewards of the last race wait until they are taken, though the others run in the next one.
TEST_F(RaceServer, GuildsOfPlayersMeet)
{
    TestClient rival = newPlayer(), mate = newPlayer();
    makeBaker(rival);
    makeBaker(mate);
    const std::string other = found(rival, "Rivals");
    mate.act("cmmntenter", {{"id", guild}});
    const std::string id = enter(player)["user"]["cmmnt"]["rid"].toText();
    EXPECT_FALSE(mate.act("info")["user"]["cmmnt"].has("rid")) << "clients let nobody in who sees it run";
    const Value seen = player.act("info");
    EXPECT_EQ(seen["user"]["cmmnt"]["rid"].toText(), id);

    ChannelEar ear(player.act("server"));
    ear.subscribe(seen["user"]["channels"]["1"]);
    ear.subscribe(seen["global"]["reces"]["channels"]);
    EXPECT_TRUE(ear.nextWith("global.reces.data").has("etm"));
    const Value met = enter(rival);
    EXPECT_EQ(met["user"]["cmmnt"]["rid"].toText(), id);
    EXPECT_EQ(race(met)["cmmnts"].toInt(), 8);
    EXPECT_EQ(ear.nextWith("global.reces.data")["nm:" + other].toText(), "Rivals");
    rival.act("cmmntupd", {{"type", "1"}, {"level", "9"}, {"lang", "en"}, {"img", "1:2:3:4"}},
              "name=Friends");
    EXPECT_EQ(ear.nextWith("global.reces.data")["nm:" + other].toText(), "Friends");
    enter(mate);
    EXPECT_EQ(ear.nextWith("global.reces.data")["ru:" + guild].toText(), player.player + ":" + mate.player);

    doTask("1", 900);
    now = raceTimeAt(now).end;
    now = raceTimeAt(now).start;
    const std::string next = enter(mate)["user"]["cmmnt"]["rid"].toText();
    EXPECT_NE(next, id);
    EXPECT_EQ(player.act("info")["user"]["cmmnt"]["rid"].toText(), id);
    player.act("cmmntgenrwrd");
    player.act("cmmntrwrd");
    EXPECT_TRUE(player.act("cmmntrwrdthr", {{"its", "1|1|1|1|1|"}})["drop"]["item"].isPresent());
    EXPECT_EQ(player.act("info")["user"]["cmmnt"]["rid"].toText(), id) << "the last results, until he enters";
    EXPECT_EQ(enter(player)["user"]["cmmnt"]["rid"].toText(), next);
    now = raceTimeAt(now).end;
    EXPECT_EQ(mate.act("info")["user"]["cmmnt"]["rid"].toText(), next);
}

}
