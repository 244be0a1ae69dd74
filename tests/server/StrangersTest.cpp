#include "platform/base/Text.h"
#include "server/player/Player.h"
#include "server/rules/races/Race.h"
#include "tests/server/ChannelEar.h"
#include "tests/server/PlayTest.h"

#include <chrono>
#include <fstream>
#include <thread>

namespace quenbrook::server {
namespace {

constexpr int64_t DAY = 86400;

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
    for (const size_t length : {200'000, 40'000, 10'000, 5'000, 3'000, 1'000, 500, 200}) {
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
    EXPECT_EQ(start["user"]["cntc"].size(), 8u);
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
    EXPECT_EQ(claim("g1073741823").player, "1073741823");
    EXPECT_EQ(std::stoll(newPlayer().player), std::stoll(player.player) + 1) << "nobody lifts newcomers";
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
    const Value level = Value::record(
        {{"lid", duel["ld"][0]["id"]}, {"rse", 2}, {"scoreByMoves", totals}, {"itemsByMoves", boosts}});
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
    // The tries have taken all energy.
    now += 3600;
    EXPECT_FALSE(isRefused(win("1")));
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

// The year that the machine's clock was ahead is not waited for.
TEST_F(Strangers, FindNothingShutAfterAClockThatWasAhead)
{
    const int64_t year = 52 * 7 * DAY;
    settings.takesUnsignedReceipts = true;
    restart();
    player.moveTo(address);
    enrich(player);
    found(player);
    own(10, 1000);
    now = raceTimeOf(raceTimeAt(now).week + 1).start + year + 3600;
    player.act("info");
    player.act("raceaniminit", {{"id", "2"}});
    const Value receipt = Value::record({{"data", R"({"productId": "qdm_8"})"}});
    EXPECT_TRUE(player.act("payment", {}, std::string(textOf(Amf3::encode(receipt)))).has("payment"));

    for (const std::string when : {" ahead", " afterwards"}) {
        auto expectDone = [&](const std::string& action, const Variables& query) {
            const Value reply = player.act(action, query);
            EXPECT_FALSE(isRefused(reply)) << action << when << ": " << reply["error"].toText();
            return reply;
        };
        player.act("info");
        expectDone("actionrwrs", {{"id", "1"}, {"chest_id", "3"}});
        expectDone("actionrwrs", {{"id", "500"}});
        expectDone("actionrwrs", {{"id", "700"}});
        expectDone("raceanimupgr", {{"id", "2"}, {"type", "1"}});
        expectDone("cmmntraceinit", {{"tid", std::to_string(raceTimeAt(now).week)}, {"aid", "1"}});
        expectDone("joinpvproom", {});
        const Value duel = expectDone("pvpstart", {});
        const Value left = Value::record({{"lid", duel["league"]["ld"][0]["id"]}, {"rse", 0}});
        player.act("pvpend", {},
                   std::string(textOf(Amf3::encode(Value::record({{"sts", Value::list({left})}})))));
        if (when == " ahead") {
            now -= year;
            const Value start = player.act("info");
            EXPECT_TRUE(start.has("payment_drop")) << "the daily pack";
            EXPECT_LT(start["user"]["league"]["room_data"]["tm"].toUint(), now + 8 * DAY);
            EXPECT_FALSE(start["global"]["reces"].has("data")) << "a race of next year";
        }
    }
}

// Each request gets an answer, and none of them is an accident.
TEST_F(Strangers, GetAClearAnswerToOddRequests)
{
    enrich(player);
    struct Case {
        const char* what;
        const char* action;
        Variables query;
        std::string body;
    };
    const Variables guild = {{"type", "1"}, {"level", "9"}, {"img", "1:2:3:4"}, {"lang", "en"}};
    const Case refused[] = {
        {"a board that isn't there", "top", {{"topid", "1000000000"}}, ""},
        {"blanks without a width", "cmmntinit", guild, "name=\u200B\u200D\uFEFF&desc="},
        {"letters without a picture", "cmmntinit", guild, "name=\u3164\u2800 \u115F&desc="},
        {"blanks of other widths", "cmmntinit", guild, "name=\u00A0\u2003\u3000&desc="},
    };
    for (const Case& odd : refused)
        EXPECT_TRUE(isRefused(player.act(odd.action, odd.query, odd.body))) << odd.what;
    EXPECT_FALSE(found(player, "\u2764\uFE0F").empty()) << "a heart can be seen";

    // A form in parts is a body like any other.
    httplib::Client http(address.substr(0, address.size() - 1));
    const auto reply =
        http.Post("/api.php?action=info&sig=0", "--x\r\n\r\n\r\n--x--", "multipart/form-data; boundary=x");
    ASSERT_TRUE(reply);
    EXPECT_EQ(reply->status, 200);
    EXPECT_EQ((*Amf3::decode(bytesOf(reply->body)))["error"].toText(), "Err sig");
}

TEST_F(Strangers, CantTakeAllChannels)
{
    const Value lookup = player.act("server");
    ChannelEar friendly(lookup);
    friendly.subscribe(player.act("info")["user"]["channels"]["1"]);
    EXPECT_TRUE(friendly.next().isPresent());
    std::vector<std::unique_ptr<ChannelEar>> silent;
    for (int i = 0; i < 400; ++i)
        silent.push_back(std::make_unique<ChannelEar>(lookup));
    ChannelEar late(lookup);
    late.subscribe(player.act("info")["user"]["channels"]["1"]);
    EXPECT_TRUE(late.next().isPresent());
    // Who hears something stays.
    player.act("cmmntgetscode");
    friendly.send("unsubscribe nothing\r\n");
    const Value channel = player.act("info")["user"]["channels"]["1"];
    friendly.subscribe(channel);
    EXPECT_TRUE(friendly.next().isPresent());

    // Also when all of them do: who comes then has to wait.
    for (const auto& ear : silent)
        ear->subscribe(channel);
    for (const auto& ear : silent)
        ear->next();
    EXPECT_FALSE(ChannelEar(lookup).next().isPresent());
    friendly.subscribe(player.act("info")["user"]["channels"]["1"]);
    EXPECT_TRUE(friendly.next().isPresent());
}

// In kilobytes.
long memoryHeld()
{
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (long size = 0; word == "VmRSS:" && status >> size)
            return size;
    return 0;
}

TEST_F(Strangers, HoldLittleMemoryWhereTheyReadNothing)
{
    constexpr size_t megabyte = 1 << 20;
    std::ofstream(settings.art / "large.png") << std::string(8 * megabyte, 'p');
    const std::string request = "GET /art/large.png HTTP/1.1\r\nHost: x\r\n\r\n";
    const long before = memoryHeld();
    std::vector<asio::ip::tcp::iostream> readers(80);
    for (asio::ip::tcp::iostream& reader : readers) {
        reader.connect("127.0.0.1", std::to_string(port()));
        reader << request << std::flush;
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    EXPECT_LT(memoryHeld() - before, 100'000);

    // A head without an end.
    asio::ip::tcp::iostream endless("127.0.0.1", std::to_string(port()));
    const std::string line = "GET /" + std::string(megabyte, 'x');
    for (int i = 0; i < 200 && endless; ++i)
        endless << line << std::flush;
    EXPECT_FALSE(endless);
    EXPECT_LT(memoryHeld() - before, 100'000);
    EXPECT_FALSE(isRefused(player.act("online")));
}

}
}
