#include "platform/base/Text.h"
#include "platform/data/Json.h"
#include "server/player/Player.h"
#include "tests/server/ChannelEar.h"
#include "tests/server/PlayTest.h"

#include <fstream>

namespace quenbrook::server {
namespace {

constexpr int64_t DAY = 86400;
constexpr int64_t YEAR = 365 * DAY;

// What a made-up client sends, and what honest players notice of it: nothing.
class Strangers : public PlayTest {
protected:
    static bool isRefused(const Value& reply) { return reply["error"].isSet(); }

    // Somebody who may do whatever the game has.
    void enrich(const TestClient& client)
    {
        Store store(settings.data);
        const int64_t id = std::stoll(client.player);
        const Value record = store.loadPlayer(id);
        record["user"].set("level", 30);
        record["user"]["items"].set(COINS, 5000).set(GEMS, 500);
        store.savePlayer(id, record);
    }
    static std::string found(TestClient& client, const std::string& name = "Strangers")
    {
        const Value made =
            client.act("cmmntinit", {{"type", "2"}, {"level", "9"}, {"img", "1:2:3:4"}, {"lang", "en"}},
                       "name=" + escape(name) + "&desc=");
        return made["user"]["cmmnt"]["id"].text().value_or("");
    }
    // An installation with keys that nobody gave it.
    TestClient claim(const std::string& guest)
    {
        TestClient client = newClient();
        client.guestId = guest;
        client.guestKey = "own";
        client.start();
        return client;
    }
    int port() const { return std::stoi(address.substr(address.rfind(':') + 1)); }
};

TEST_F(Strangers, CantFillAPlayersRecordWithNames)
{
    enrich(player);
    for (const size_t length : {200'000, 40'000, 10'000, 5'000, 2'000}) {
        TestClient leader = newPlayer();
        enrich(leader);
        leader.act("uname", {}, "fn=" + std::string(length, 'x') + "&avatar=" + std::string(2'000, 'y'));
        const Value shown = leader.act("info")["user"];
        EXPECT_EQ(shown["fn"].toText().size(), 40u);
        EXPECT_FALSE(shown.has("avatar"));
        found(leader);
        leader.act("cmmntsndinvt", {{"fuid", player.player}});
    }
    const Value start = player.act("info");
    ASSERT_FALSE(isRefused(start));
    EXPECT_EQ(start["user"]["cntc"].size(), 5u);
}

// Records from the time of long names, too.
TEST_F(Strangers, NeverKeepAPlayerFromStarting)
{
    enrich(player);
    edit([](const Value& user) {
        const Value notices = Value::list();
        for (int i = 0; i < 20; ++i)
            notices.add(Value::record({{"tm", i}, {"user", std::string(12'800, 'x')}}));
        user.set("cntc", notices);
    });
    const Value start = player.act("info");
    ASSERT_FALSE(isRefused(start));
    const std::vector<Value> left = player.act("info")["user"]["cntc"].values();
    ASSERT_FALSE(left.empty());
    EXPECT_EQ(left.back()["tm"].toInt(), 19) << "the oldest go";

    // Who has filled his record himself can still be told something, and sent away.
    TestClient leader = newPlayer();
    enrich(leader);
    const std::string guild = found(leader);
    player.act("cmmntsndrqst", {{"id", guild}});
    EXPECT_FALSE(isRefused(leader.act("cmmntrqst", {{"ruid", player.player}, {"r", "1"}})));
    player.act("flash", {}, "full=" + std::string(190'000, 'x'));
    for (size_t more = 32'000; more > 0; more /= 2)
        player.act("flash", {}, "more" + std::to_string(more) + "=" + std::string(more, 'x'));
    EXPECT_FALSE(isRefused(leader.act("cmmntrole", {{"fid", player.player}, {"role", "-1"}})));
    EXPECT_TRUE(player.act("info")["user"]["cmmnt"]["id"].text().value_or("").empty());
}

TEST_F(Strangers, GetAFileOnceHoweverOftenTheyAskForItAtOnce)
{
    const std::string picture(100'000, 'p');
    std::ofstream(settings.art / "picture.png") << picture;
    httplib::Client http(address.substr(0, address.size() - 1));
    std::string ranges = "bytes=0-";
    for (int i = 0; i < 100; ++i)
        ranges += ",0-";
    const auto many = http.Get("/art/picture.png", {{"Range", ranges}});
    ASSERT_TRUE(many);
    EXPECT_EQ(many->status, 200);
    EXPECT_TRUE(many->body == picture);
    const auto one = http.Get("/art/picture.png", {{"Range", "bytes=10-19"}});
    EXPECT_EQ(one->status, 206);
    EXPECT_EQ(one->body.size(), 10u);
}

TEST_F(Strangers, DontChooseTheirNumbersFreely)
{
    for (const char* wanted : {"g2147483647", "g2147483648", "g9000000000000", "g900001", "g900036", "g0"})
        EXPECT_TRUE(isRefused(claim(wanted).act("info"))) << wanted;
    // Where a lost database had many players, each comes back under his own number.
    EXPECT_EQ(claim("g5000000").player, "5000000");
    EXPECT_EQ(claim("g4000000").player, "4000000");
    EXPECT_EQ(newPlayer().player, "5000001");
    claim("g900000");
    EXPECT_EQ(claim("g899999").player, "899999");
}

TEST_F(Strangers, LeaveOnlyOpponentsThatABoardCanGive)
{
    player.act("joinpvproom");
    const Value duel = player.act("pvpstart")["league"];
    const int turns = duel["lt"]["turns"].toInt();
    const Value totals = Value::list(), boosts = Value::list();
    for (int move = 0; move <= turns; ++move)
        totals.add(move * 1'000'000);
    boosts.add(std::string(900'000, 'x'));
    const Value level = Value::record({{"lid", duel["ld"][0]["id"]},
                                       {"rse", 2},
                                       {"scoreByMoves", totals},
                                       {"itemsByMoves", boosts}});
    player.act("pvpend", {},
               std::string(textOf(Amf3::encode(Value::record({{"sts", Value::list({level})}})))));
    // One from before this was looked at.
    {
        Store store(settings.data);
        for (int course = 1; course <= 6; ++course) {
            EXPECT_TRUE(store.duels().find(course, 0).empty());
            store.duels().add(course, std::stoll(player.player),
                              Value::record({{"scs", Value::list({totals})},
                                             {"its", Value::list({boosts})},
                                             {"bd", Value::record()},
                                             {"turns", turns}}));
        }
    }
    for (int i = 0; i < 40; ++i) {
        TestClient other = newPlayer();
        other.act("joinpvproom");
        const Value met = other.act("pvpstart");
        ASSERT_FALSE(isRefused(met));
        EXPECT_NE(met["league"]["ud"]["uid"].toText(), player.player);
    }
}

TEST_F(Strangers, WinNoFasterThanALevelCanBePlayed)
{
    int won = 0;
    for (int i = 0; i < 200; ++i)
        won += !isRefused(win("1"));
    EXPECT_GE(won, 10) << "quick ones count";
    EXPECT_LE(won, 60);
    now += 60;
    EXPECT_FALSE(isRefused(win("1"))) << "after a while it goes on";
}

TEST_F(Strangers, CollectNoMoreThanALevelHolds)
{
    enrich(player);
    player.act("actiontest", {{"id", "1801"}});
    const int million = 1'000'000;
    win("1", Value::record({{"collected", Value::record({{"1", million}, {"2", 2'147'483'647}})}}));
    const int counted = state()["action"]["gmh:1801"].toInt();
    EXPECT_GT(counted, 0);
    EXPECT_LE(counted, 500);
}

TEST_F(Strangers, MendNothingByAClockThatWasAhead)
{
    enrich(player);
    TestClient& mine = player;
    auto everything = [&] {
        mine.act("info");
        std::map<std::string, bool> done;
        done["chest"] = !isRefused(mine.act("actionrwrs", {{"id", "1"}, {"chest_id", "3"}}));
        done["treasury"] = !isRefused(mine.act("actionrwrs", {{"id", "500"}}));
        const int tickets = mine.act("info")["user"]["items"]["4"].toInt();
        done["spin"] = !isRefused(mine.act("actionrwrs", {{"id", "700"}})) && tickets == 0;
        mine.act("joinpvproom");
        done["duel"] = !isRefused(mine.act("pvpstart"));
        return done;
    };
    now += YEAR;
    for (const auto& [what, isDone] : everything())
        EXPECT_TRUE(isDone) << what;
    now -= YEAR;
    for (const auto& [what, isDone] : everything())
        EXPECT_TRUE(isDone) << what << " after the clock was set right";
}

}
}
