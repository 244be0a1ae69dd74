#include "tests/server/TestClient.h"

#include "platform/base/Text.h"
#include "platform/data/Amf3.h"

namespace quenbrook::server {

TestClient::TestClient(const std::string& address, std::string signingKey) : signingKey(std::move(signingKey))
{
    moveTo(address);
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

void TestClient::moveTo(const std::string& address)
{
    http = std::make_unique<httplib::Client>(address.substr(0, address.size() - 1));
    http->set_keep_alive(true);
    http->set_tcp_nodelay(true);
    http->set_read_timeout(60);
}

Bytes TestClient::send(const std::string& path, Variables query, const std::string& body)
{
    if (!player.empty()) {
        query["uid"] = player;
        query["auth_key"] = key;
    }
    query["rnd"] = std::to_string(std::rand());
    query["sig"] = signatureOf(query, signingKey);
    std::string pairs;
    for (const auto& [name, value] : query)
        pairs += (pairs.empty() ? "" : "&") + name + "=" + escape(value);
    auto post = [&] {
        return http->Post("/" + path + "?" + pairs, body, "application/x-www-form-urlencoded");
    };
    // Like the game it sends again what had no reply.
    httplib::Result reply = post();
    for (int tries = 0; !reply && tries < 3; ++tries)
        reply = post();
    if (!reply || reply->status != 200)
        throw std::runtime_error("no reply");
    const ByteView bytes = bytesOf(reply->body);
    return Bytes(bytes.begin(), bytes.end());
}

}
