#include "tests/server/ServerTest.h"

#include "platform/base/Text.h"
#include "platform/data/Amf3.h"

namespace quenbrook::server {

TestClient::TestClient(const std::string& address) : http(address.substr(0, address.size() - 1))
{
    http.set_keep_alive(true);
    http.set_tcp_nodelay(true);
}

void TestClient::start()
{
    if (guestId.empty()) {
        const Value guest = *Amf3::decode(send("reg_guest.php", {}, ""));
        guestId = guest["muid"].toText();
        guestKey = guest["mauth_key"].toText();
    }
    const Value profile = *Amf3::decode(
        send("get_profile.php", {{"muid", guestId}, {"mauth_key", guestKey}}, R"({"os":"test"})"));
    player = profile["uid"].toText();
    key = profile["auth_key"].toText();
}

Value TestClient::act(const std::string& action, Variables query, const std::string& body)
{
    query["action"] = action;
    query["seq"] = std::to_string(++number);
    lastQuery = query;
    lastBody = body;
    return repeat();
}

Value TestClient::repeat()
{
    return Amf3::decode(send("api.php", lastQuery, lastBody)).value_or(Value());
}

Bytes TestClient::send(const std::string& path, Variables query, const std::string& body)
{
    if (!player.empty()) {
        query["uid"] = player;
        query["auth_key"] = key;
    }
    query["rnd"] = std::to_string(std::rand());
    query["sig"] = signatureOf(query, SIGNING_KEY);
    std::string pairs;
    for (const auto& [name, value] : query)
        pairs += (pairs.empty() ? "" : "&") + name + "=" + escape(value);
    const auto reply = http.Post("/" + path + "?" + pairs, body, "application/x-www-form-urlencoded");
    if (!reply || reply->status != 200)
        throw std::runtime_error("no reply");
    const ByteView bytes = bytesOf(reply->body);
    return Bytes(bytes.begin(), bytes.end());
}

ServerTest::ServerTest()
{
    settings.data = folder.path / "data";
    settings.content = std::string(PROJECT_ROOT) + "/content";
    settings.art = folder.path / "art";
    settings.signingKey = SIGNING_KEY;
    settings.resultSalt = "salt";
    std::filesystem::create_directories(settings.art);
    start();
}

void ServerTest::restart()
{
    http.reset();
    start();
}

TestClient ServerTest::newPlayer()
{
    TestClient client(address);
    client.start();
    client.act("info");
    return client;
}

void ServerTest::start()
{
    game = std::make_unique<GameServer>(settings, [this] { return now.load(); });
    http = std::make_unique<HttpServer>([this](const Request& request) { return game->answer(request); },
                                        settings.art);
    address = http->start("127.0.0.1", 0);
}

}
