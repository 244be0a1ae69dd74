#include "platform/base/Text.h"
#include "server/community/Membership.h"
#include "server/community/People.h"
#include "server/player/Player.h"
#include "tests/server/ChannelEar.h"
#include "tests/server/PlayTest.h"

namespace quenbrook::server {
namespace {

constexpr int COMMUNITY_PRICE = 1000;

class CommunityServer : public PlayTest {
protected:
    // Somebody who may use communities.
    TestClient newBaker(const char* name, int level = 20)
    {
        TestClient client = newPlayer();
        Store store(settings.data);
        const int64_t id = std::stoll(client.player);
        const Value record = store.loadPlayer(id);
        record["user"].set("level", level).set("fn", name);
        record["user"]["items"].set(COINS, COMMUNITY_PRICE);
        store.savePlayer(id, record);
        return client;
    }

    static Value found(TestClient& client, int type = 1, const std::string& name = "Bakers")
    {
        return client.act("cmmntinit",
                          {{"type", std::to_string(type)},
                           {"level", "9"},
                           {"img", "1:2:3:4"},
                           {"lang", "en"},
                           {"prt", "1"}},
                          "name=" + escape(name) + "&desc=We%20bake");
    }
    static std::string idOf(const Value& reply) { return reply["user"]["cmmnt"]["id"].toText(); }
    // As the members see it.
    static Value data(TestClient& member)
    {
        const std::string id = idOf(member.act("info"));
        return member.act("cmmntinfo", {{"id", id}})["global"]["cmmnt"]["data"];
    }
    static int roleOf(TestClient& member, const TestClient& whose)
    {
        return data(member)["p:" + whose.player].toInt();
    }
    static bool isRefused(const Value& reply) { return reply["error"].isSet(); }

    // Hears what a player's game would hear from now on.
    static ChannelEar earOf(TestClient& client)
    {
        ChannelEar ear(client.act("server"));
        const Value user = client.act("info")["user"];
        // Both tell how things stand; before that they don't listen yet.
        for (const Value& channel : {user["channels"]["1"], user["cmmnt"]["channels"]}) {
            ear.subscribe(channel);
            EXPECT_TRUE(ear.nextWith("global.cmmnt.data").isPresent());
        }
        return ear;
    }

    TestClient leader = newBaker("Mia");
    TestClient guest = newBaker("Tom");
};

}

TEST_F(CommunityServer, WhoFoundsOnePaysAndLeads)
{
    EXPECT_TRUE(isRefused(found(leader, 1, " \n ")));
    EXPECT_TRUE(isRefused(found(leader, 7)));
    const Value made = found(leader);
    const std::string unknown = "99:-1:x:7";
    leader.act("cmmntupd", {{"type", "1"}, {"level", "9"}, {"lang", "en"}, {"img", unknown}}, "name=Bakers");
    EXPECT_EQ(data(leader)["img"].toText(), "4:0:0:6") << "only pictures that there are";
    EXPECT_EQ(made["user"]["items"][COINS].toInt(), 0);
    const Value community = made["global"]["cmmnt"];
    EXPECT_EQ(community["data"]["nm"].toText(), "Bakers");
    EXPECT_EQ(community["data"]["p:" + leader.player].toInt(), LEADER);
    EXPECT_EQ(community["data"]["cnt"].toInt(), 1);
    EXPECT_TRUE(isRefused(found(leader))) << "nobody leads two";

    TestClient beginner = newBaker("Kim", 5);
    EXPECT_TRUE(isRefused(found(beginner)));
}

TEST_F(CommunityServer, TheWayInIsAsTheLeaderSays)
{
    const std::string id = idOf(found(leader, 2));
    const Variables it = {{"id", id}};
    EXPECT_TRUE(isRefused(guest.act("cmmntenter", it)));
    EXPECT_TRUE(isRefused(leader.act("cmmntrqst", {{"r", "1"}, {"ruid", guest.player}})))
        << "nobody has asked";

    // A refusal holds for a day.
    guest.act("cmmntsndrqst", it);
    EXPECT_TRUE(data(leader).has("r:" + guest.player));
    leader.act("cmmntrqst", {{"r", "2"}, {"ruid", guest.player}});
    EXPECT_TRUE(isRefused(guest.act("cmmntsndrqst", it)));
    EXPECT_GT(guest.act("cmmntinfo", it)["global"]["cmmnt"]["data"]["r_ttl:" + guest.player].toUint(), now);
    EXPECT_EQ(guest.act("info")["user"]["cntc"][0]["type"].toInt(), 2);

    now += 86401;
    guest.act("cmmntsndrqst", it);
    leader.act("cmmntrqst", {{"r", "1"}, {"ruid", guest.player}});
    EXPECT_EQ(roleOf(leader, guest), MEMBER);
    EXPECT_EQ(idOf(guest.act("info")), id);
}

TEST_F(CommunityServer, TheOldestRequestsGiveWay)
{
    const std::string id = idOf(found(leader, 2));
    {
        Store store(settings.data);
        const Value record = store.communities().load(std::stoll(id));
        for (int player = 1001; player <= 1050; ++player)
            record["data"].set("r:" + std::to_string(player), now.load());
        store.communities().save(std::stoll(id), "Bakers", record);
    }
    guest.act("cmmntsndrqst", {{"id", id}});
    EXPECT_TRUE(data(leader).has("r:" + guest.player));
    EXPECT_FALSE(data(leader).has("r:1001"));
    EXPECT_TRUE(data(leader).has("r:1002"));
}

TEST_F(CommunityServer, EachRankHasItsRights)
{
    const std::string id = idOf(found(leader));
    TestClient third = newBaker("Ann");
    guest.act("cmmntenter", {{"id", id}});
    third.act("cmmntenter", {{"id", id}});
    auto setRole = [](TestClient& by, const TestClient& whose, int role) {
        return by.act("cmmntrole", {{"fid", whose.player}, {"role", std::to_string(role)}});
    };
    const Variables form = {{"type", "1"}, {"level", "9"}, {"lang", "en"}};

    EXPECT_TRUE(isRefused(setRole(guest, third, ELDER)));
    EXPECT_TRUE(isRefused(guest.act("cmmntupd", form, "name=Mine")));
    EXPECT_TRUE(isRefused(guest.act("cmmntsndinvt", {{"fuid", "1"}})));
    setRole(leader, guest, SECOND);
    EXPECT_FALSE(isRefused(setRole(guest, third, ELDER)));
    EXPECT_TRUE(isRefused(setRole(guest, third, SECOND)));
    EXPECT_TRUE(isRefused(setRole(guest, leader, MEMBER)));
    EXPECT_TRUE(isRefused(setRole(guest, guest, LEADER)));
    EXPECT_TRUE(isRefused(setRole(leader, guest, 9)));
    EXPECT_FALSE(isRefused(guest.act("cmmntupd", form, "name=Ours")));
    EXPECT_EQ(data(leader)["nm"].toText(), "Ours");

    // There is always one leader.
    setRole(leader, guest, LEADER);
    EXPECT_EQ(roleOf(leader, leader), SECOND);
    guest.act("cmmntexit", {{"id", id}});
    EXPECT_EQ(roleOf(leader, leader), LEADER);
    setRole(leader, third, EXCLUDED);
    EXPECT_FALSE(third.act("info")["user"]["cmmnt"]["id"].isSet());
    leader.act("cmmntexit", {{"id", id}});
    EXPECT_TRUE(isRefused(guest.act("cmmntinfo", {{"id", id}}))) << "nobody is left";
}

TEST_F(CommunityServer, InvitationsReachOnlyWhoIsFree)
{
    const std::string id = idOf(found(leader, 3));
    const std::string busy = newPlayer().player;
    auto errorOf = [this](const std::string& uid) {
        return leader.act("cmmntsndinvt", {{"fuid", uid + ","}})["users"][uid]["cmmnt"]["error"].toInt();
    };
    EXPECT_EQ(errorOf(guest.player), 0);
    EXPECT_EQ(errorOf(guest.player), 3);
    EXPECT_EQ(errorOf("99999"), 1);
    EXPECT_EQ(errorOf(leader.player), 1);
    const Value invited = guest.act("info")["user"];
    EXPECT_TRUE(invited["cmmnt"].has("invt:" + id));
    EXPECT_EQ(invited["cntc"][0]["cmmnt"]["nm"].toText(), "Bakers");

    EXPECT_TRUE(isRefused(guest.act("cmmntinvt", {{"ruid", "801"}, {"r", "1"}})));
    guest.act("cmmntinvt", {{"ruid", id}, {"r", "1"}});
    EXPECT_EQ(roleOf(leader, guest), MEMBER);
    EXPECT_FALSE(guest.act("info")["user"]["cmmnt"].has("invt:" + id));
    TestClient third = newBaker("Ann");
    found(third);
    EXPECT_EQ(errorOf(third.player), 2);
}

TEST_F(CommunityServer, MembersHearAtOnceWhatHappens)
{
    const std::string id = idOf(found(leader));
    ChannelEar ear = earOf(leader);
    guest.act("cmmntenter", {{"id", id}});
    const Value came = ear.nextWith("global.cmmnt.newmsg");
    EXPECT_EQ(came["type"].toInt(), 1);
    EXPECT_EQ(came["uid"].toText(), guest.player);

    ChannelEar other = earOf(guest);
    leader.act("cmmntchat", {}, "text=" + escape("  hi\tthere\r\n"));
    for (ChannelEar* listener : {&ear, &other}) {
        const Value line = listener->nextWith("global.cmmnt.newmsg");
        EXPECT_EQ(line["txt"].toText(), "hi there");
        EXPECT_EQ(line["src"].toText(), leader.player);
    }

    // Who is excluded hears of it, and then nothing more of the others.
    leader.act("cmmntrole", {{"fid", guest.player}, {"role", "-1"}});
    leader.act("cmmntchat", {}, "text=secret");
    leader.act("cmmntsndinvt", {{"fuid", guest.player}});
    EXPECT_EQ(entryAt(other.next(), "user.cmmnt.id").toText(), "-1");
    EXPECT_EQ(entryAt(other.next(), "user.cmmnt.newcntc.type").toInt(), 1);
    EXPECT_TRUE(entryAt(other.next(), "user.cmmnt").has("invt:" + id));
    EXPECT_EQ(ear.nextWith("global.cmmnt.newmsg")["role2"].toInt(), EXCLUDED);
    EXPECT_EQ(ear.nextWith("global.cmmnt.newmsg")["txt"].toText(), "secret");
    EXPECT_TRUE(isRefused(guest.act("cmmntchat", {}, "text=still here")));
}

TEST_F(CommunityServer, WhoWasAwayHearsWhatHeMissed)
{
    const std::string id = idOf(found(leader));
    TestClient third = newBaker("Ann");
    const Value channel = third.act("info")["user"]["channels"]["1"];
    guest.act("cmmntenter", {{"id", id}});
    third.act("cmmntenter", {{"id", id}});
    guest.act("cmmntchat", {}, "text=goodbye");
    guest.act("cmmntexit", {{"id", id}});
    leader.act("cmmntsndinvt", {{"fuid", guest.player}});

    ChannelEar member(third.act("server"));
    member.subscribe(channel);
    const Value known = member.nextWith("global.cmmnt");
    EXPECT_EQ(known["id"].toText(), id);
    EXPECT_EQ(known["users"][guest.player]["fn"].toText(), "Tom") << "the chat still names him";
    EXPECT_EQ(known["data"]["p:" + guest.player].toInt(), NO_MEMBER);
    std::vector<std::string> said;
    for (const Value& line : known["chat"].values())
        said.push_back(line["txt"].toText());
    EXPECT_EQ(std::ranges::count(said, "goodbye"), 1);

    leader.act("cmmntrole", {{"fid", third.player}, {"role", "-1"}});
    ChannelEar again(third.act("server"));
    again.subscribe(channel);
    const Value news = again.next();
    EXPECT_EQ(entryAt(news, "user.cmmnt.id").toText(), "-1");
    EXPECT_TRUE(entryAt(news, "global.cmmnt.data").isPresent()) << "else the game keeps the old one";
    EXPECT_EQ(entryAt(news, "user.cntc")[0]["type"].toInt(), 1);
}

TEST_F(CommunityServer, NobodyElseHearsTheChannels)
{
    const std::string id = idOf(found(leader));
    const Value channels = leader.act("info")["user"];
    ChannelEar stranger(guest.act("server"));
    stranger.subscribe(channels["cmmnt"]["channels"]);
    stranger.send("subscribe player_" + leader.player + "_\r\nsubscribe player_" + leader.player + "\r\n");
    stranger.send("hello\r\n\r\nunsubscribe\r\n");
    stranger.subscribe(guest.act("info")["user"]["channels"]["1"]);
    stranger.subscribe(channels["cmmnt"]["channels"]);
    EXPECT_EQ(stranger.nextWith("global.cmmnt.id").toText(), "-1") << "he had none when he came";
    guest.act("cmmntenter", {{"id", "801"}});
    stranger.send("subscribe cmmnt_801\r\n");
    EXPECT_EQ(stranger.nextWith("global.cmmnt.id").toText(), "801") << "only this one is his";

    // Who sends no line is not listened to for ever.
    ChannelEar noisy(guest.act("server"));
    noisy.send(std::string(2000, 'x'));
    EXPECT_FALSE(noisy.next().isPresent());

    ChannelEar asking(guest.act("server"));
    asking.send(std::string("<policy-file-request/>\0", 23));
    EXPECT_NE(
        asking.read('\0').find("to-ports=\"" + guest.act("server")["msrv"]["servers"]["1"]["port"].toText()),
        std::string::npos);
}

TEST_F(CommunityServer, WhoPlaysAloneFindsCompany)
{
    auto search = [this](const std::string& text) {
        return guest.act("cmmntlist", {{"lang", "fr"}}, "str=" + escape(text))["global"]["cmmntlist"];
    };
    const Value all = search("");
    EXPECT_GE(all.size(), 12u);
    EXPECT_EQ(all[all.keys()[0]]["mLang"].toInt(), 1);
    EXPECT_EQ(search("CRUMB").keys(), std::vector<std::string>{"801"});
    EXPECT_EQ(search("#804").keys(), std::vector<std::string>{"804"});
    EXPECT_EQ(search("#999999").size(), 0u);

    // A made-up leader lets him in a little later.
    guest.act("cmmntsndrqst", {{"id", "804"}});
    EXPECT_FALSE(guest.act("online")["global"].isPresent());
    now += 60;
    EXPECT_EQ(idOf(guest.act("online")), "804");

    // Made-up players come when they are asked.
    found(leader);
    const Value people = leader.act("cmmntfindrnd", {{"lvl", "30"}, {"lang", "en"}, {"it", "0"}})["users"];
    ASSERT_EQ(people.size(), 5u);
    const std::string uid = people.keys().back();
    EXPECT_GE(people[uid]["level"].toInt(), 30);
    EXPECT_EQ(leader.act("cmmntsndinvt", {{"fuid", uid}})["users"].size(), 0u);
    EXPECT_EQ(data(leader)["p:" + uid].toInt(), MEMBER);

    const auto gems = [this] { return leader.act("info")["user"]["items"][GEMS].toInt(); };
    const int before = gems();
    const Value others = leader.act("cmmntfindrnd", {{"lvl", "30"}, {"lang", "en"}, {"it", "1"}})["users"];
    EXPECT_EQ(others.size(), 5u);
    for (const std::string& other : others.keys())
        EXPECT_FALSE(people.has(other));
    EXPECT_EQ(gems(), before - 1) << "the next list costs a gem";
    const Variables oldHands = {{"lvl", "85"}, {"lang", "en"}, {"it", "0"}};
    EXPECT_EQ(leader.act("cmmntfindrnd", oldHands)["users"].size(), 1u);
    EXPECT_EQ(leader.act("cmmntfindrnd", {{"lvl", "85"}, {"lang", "en"}, {"it", "1"}})["users"].size(), 0u);
    EXPECT_EQ(gems(), before - 1) << "nobody else is there";
}

TEST_F(CommunityServer, AFriendIsFoundByCode)
{
    const std::string code = leader.act("cmmntgetscode")["user"]["scode"].toText();
    const std::string typed = lower(code);
    EXPECT_EQ(guest.act("cmmntfinduid", {{"scode", typed}})["users"][typed]["uid"].toText(), leader.player);
    EXPECT_EQ(guest.act("cmmntfinduid", {{"scode", "?"}})["users"].size(), 0u);
    for (int64_t player : {1, 2, 77, 900001})
        EXPECT_EQ(playerOfCode(friendCodeOf(player)), player);
    EXPECT_EQ(playerOfCode("ABC"), 0);

    found(leader);
    const std::string other = friendCodeOf(Value(guest.player).toInt());
    const auto isInvited = [&] {
        return leader.act("cmmntfinduid", {{"scode", other}})["users"][other]["inv"].isSet();
    };
    EXPECT_FALSE(isInvited());
    leader.act("cmmntsndinvt", {{"fuid", guest.player}});
    EXPECT_TRUE(isInvited());
}

TEST_F(CommunityServer, APurchaseTreatsEverybody)
{
    settings.takesUnsignedReceipts = true;
    restart();
    leader.moveTo(address);
    guest.moveTo(address);
    const std::string id = idOf(found(leader));
    guest.act("cmmntenter", {{"id", id}});
    const int coins = guest.act("info")["user"]["items"][COINS].toInt();
    const std::string order = R"({"orderId":"G1","productId":"qdm_9"})";
    const Bytes receipt = Amf3::encode(Value::record({{"sign", ""}, {"data", order}}));
    const Value bought = leader.act("payment", {}, std::string(textOf(receipt)));
    EXPECT_EQ(bought["payment"][COINS].toInt(), 50);

    const Value treat = guest.act("online");
    EXPECT_EQ(treat["user"]["items"][COINS].toInt(), coins + 50);
    EXPECT_EQ(treat["cmmnt_drop"][0]["info"]["fn"].toText(), "Mia");
    EXPECT_FALSE(guest.act("online").has("cmmnt_drop"));

    // One comes a day, and none is lost, even if the clock was wrong.
    for (int more = 0; more < 2; ++more)
        leader.act("payment", {}, std::string(textOf(receipt)));
    EXPECT_FALSE(guest.act("online").has("cmmnt_drop"));
    for (int day = 0; day < 2; ++day) {
        now += 86400;
        EXPECT_FALSE(guest.act("server").has("cmmnt_drop")) << "nobody would see it before the game is there";
        EXPECT_EQ(guest.act("info")["cmmnt_drop"].size(), 1u);
        EXPECT_FALSE(guest.act("online").has("cmmnt_drop"));
    }
    leader.act("payment", {}, std::string(textOf(receipt)));
    now -= 300 * 86400;
    EXPECT_TRUE(guest.act("online").has("cmmnt_drop"));
    EXPECT_EQ(guest.act("info")["user"]["items"][COINS].toInt(), coins + 4 * 50);

    leader.act("cmmntexit");
    EXPECT_EQ(leader.act("payment", {}, std::string(textOf(receipt)))["payment"][COINS].toInt(), 50)
        << "the store took its time";
}

TEST_F(CommunityServer, ItOutlivesTheServer)
{
    const std::string id = idOf(found(leader));
    leader.act("cmmntchat", {}, "text=still here");
    restart();
    leader.moveTo(address);
    const Value start = leader.act("info");
    EXPECT_EQ(start["global"]["cmmnt"]["id"].toText(), id);
    EXPECT_EQ(start["global"]["cmmnt"]["chat"][1]["txt"].toText(), "still here");
}

}
