#include "platform/data/Amf3.h"
#include "tests/server/ServerTest.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <fstream>
#include <iterator>
#include <vector>

namespace quenbrook::server {
namespace {

// A connection on which a request stays without its body.
int announceBody(const std::string& address)
{
    sockaddr_in server = {};
    server.sin_family = AF_INET;
    server.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    server.sin_port = htons(static_cast<uint16_t>(std::stoi(address.substr(address.rfind(':') + 1))));
    const int connection = socket(AF_INET, SOCK_STREAM, 0);
    const std::string head = "POST /api.php HTTP/1.1\r\nHost: x\r\nContent-Length: 1000\r\n\r\n";
    EXPECT_EQ(connect(connection, reinterpret_cast<sockaddr*>(&server), sizeof server), 0);
    EXPECT_EQ(write(connection, head.data(), head.size()), static_cast<ssize_t>(head.size()));
    return connection;
}

TEST_F(ServerTest, OnlySignedRequestsOfTheAccountItselfAreCarriedOut)
{
    TestClient owner = newPlayer();
    TestClient thief = newPlayer();
    const std::string own = thief.player;
    thief.player = owner.player;
    EXPECT_EQ(thief.act("flash", {}, "music=0")["error"].toText(), "Err auth");
    thief.player = own;
    EXPECT_FALSE(thief.act("flash", {}, "music=0").has("error"));

    TestClient guesser = newClient();
    guesser.guestId = owner.guestId;
    guesser.guestKey = "0";
    guesser.start();
    EXPECT_TRUE(guesser.act("info").has("error"));

    httplib::Client http(address.substr(0, address.size() - 1));
    const auto unsignedReply = http.Post("/api.php?action=info&uid=" + owner.player +
                                         "&auth_key=" + owner.key + "&sig=00000000000000000000000000000000");
    EXPECT_EQ((*Amf3::decode(bytesOf(unsignedReply->body)))["error"].toText(), "Err sig");
}

TEST_F(ServerTest, KeysAreNotInTheDatabase)
{
    const TestClient client = newPlayer();
    std::string kept;
    for (const auto& file : std::filesystem::directory_iterator(settings.data)) {
        std::ifstream in(file.path(), std::ios::binary);
        kept.append(std::istreambuf_iterator<char>(in), {});
    }
    EXPECT_NE(kept.find("guest_key"), std::string::npos);
    EXPECT_EQ(kept.find(client.guestKey), std::string::npos);
    EXPECT_EQ(kept.find(client.key), std::string::npos);
}

TEST_F(ServerTest, AnotherCopyOfTheGameIsNoticed)
{
    TestClient first = newPlayer();
    const std::string mark = first.act("online")["ssk"].toText();
    EXPECT_EQ(first.act("online")["ssk"].toText(), mark);

    TestClient second = newClient();
    second.guestId = first.guestId;
    second.guestKey = first.guestKey;
    second.start();
    EXPECT_NE(second.act("info")["fstssk"].toText(), mark);
    EXPECT_NE(first.act("online")["ssk"].toText(), mark);
}

TEST_F(ServerTest, HostileBodiesNeitherEndNorBlockIt)
{
    TestClient client = newPlayer();
    const std::string deep(100'000, '\x09');
    const std::string endless = "\x09\xff\xff\xff\xff\x01";
    for (const std::string& body : {deep, endless, std::string(900'000, '%'), std::string(900'000, '&')})
        for (const char* action : {"mapend", "flash", "uname", "nothing"})
            client.act(action, {{"mapid", "1"}, {"rs", "1"}}, body);
    client.act("itemuse", {{"itemid", std::string(2000, ',')}, {"cnt", "99999999999999999999"}});
    client.act("flash", {}, "long=" + std::string(20'000, 'x'));
    EXPECT_TRUE(client.act("flash", {}, "longer=" + std::string(900'000, 'x')).has("error"));
    const Value settings = client.act("info")["user"]["flash"];
    EXPECT_EQ(settings["long"].toText().size(), 20'000u);
    EXPECT_FALSE(settings.has("longer"));

    httplib::Client http(address.substr(0, address.size() - 1));
    const auto tooLarge = http.Post("/api.php", std::string(3 << 20, 'x'), "text/plain");
    EXPECT_TRUE(!tooLarge || tooLarge->status != 200);
    EXPECT_EQ(http.Get("/art/../players.db")->status, 404);
    EXPECT_EQ(http.Get("/art/%2e%2e/data/players.db")->status, 404);

    // Bodies that never come hold up nobody.
    std::vector<int> silent;
    for (int i = 0; i < 50; ++i)
        silent.push_back(announceBody(address));
    EXPECT_FALSE(client.act("online").has("error"));
    for (int connection : silent)
        close(connection);
}

TEST_F(ServerTest, OneAddressCantTakeAllConnections)
{
    TestClient client = newPlayer();
    std::vector<int> slow;
    for (int i = 0; i < 400; ++i)
        slow.push_back(announceBody(address));
    EXPECT_FALSE(client.act("online").has("error"));
    char ignored;
    EXPECT_GE(read(slow.front(), &ignored, 1), 0) << "the oldest made place";
    for (int connection : slow)
        close(connection);
}

TEST_F(ServerTest, ManyPlayAtOnce)
{
    std::vector<std::thread> players;
    std::atomic<int> right = 0;
    for (int i = 0; i < 30; ++i)
        players.emplace_back([&, i] {
            TestClient client = newPlayer();
            for (int step = 0; step < 10; ++step)
                client.act("flash", {}, "step" + std::to_string(step) + "=" + std::to_string(i));
            const Value kept = client.act("info")["user"]["flash"];
            right += kept.size() == 10 && kept["step9"].toInt() == i;
        });
    for (std::thread& player : players)
        player.join();
    EXPECT_EQ(right, 30);
}

}
}
