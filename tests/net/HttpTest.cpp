#include "platform/net/Http.h"
#include "platform/base/EventDispatcher.h"
#include "platform/net/PrivateHosts.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/FakeTransport.h"

namespace quenbrook {
namespace {

class HttpRequests : public AppTest {
protected:
    HttpRequests() { server = &FakeTransport::install(); }

    HttpRequest get(std::string address, Disposable* owner = nullptr)
    {
        HttpRequest request{.address = "http://game/" + address};
        auto name = address.substr(0, address.find('?'));
        if (owner) {
            request.onComplete =
                Callback(owner, [this, name](const Bytes& body) { note(name, textOf(body)); });
            request.onError = Callback(owner, [this, name] { note(name, "error"); });
            return request;
        }
        request.onComplete = Callback([this, name](const Bytes& body) { note(name, textOf(body)); });
        request.onError = Callback([this, name](const HttpFailure& failure) { note(name, failure.text); });
        request.onStatus = Callback([this, name](int status) {
            if (status != 200)
                note(name, std::to_string(status));
        });
        return request;
    }
    void note(std::string_view name, std::string_view what)
    {
        journal += std::string(name) + ": " + std::string(what) + "\n";
    }
    std::string after(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.1)
            step(0.1);
        return std::exchange(journal, "");
    }

    FakeTransport* server;
    std::string journal;
};

TEST_F(HttpRequests, EndWithExactlyOneAnswerOnALaterTurn)
{
    server->answer("slow", {.body = "first sent", .delay = 1});
    server->answer("quick", {.body = "second sent"});
    server->answer("page", {.body = "error page", .status = 500});
    server->answer("refused", {.failure = HttpFailure{HttpFailure::Kind::Security, "bad certificate"}});
    for (const char* address : {"slow", "quick", "page", "missing", "refused"})
        Http::current().send(get(address));
    Http::current().send({.address = "file:///etc/passwd",
                          .onError = Callback([&](const HttpFailure& failure) {
                              note("file", failure.kind == HttpFailure::Kind::Security ? "refused" : "read");
                          })});
    EXPECT_EQ(journal, "");
    EXPECT_EQ(after(0.2), "quick: second sent\n"
                          "page: 500\npage: the server answered with status 500\n"
                          "missing: 404\nmissing: the server answered with status 404\n"
                          "refused: bad certificate\nfile: refused\n");
    EXPECT_EQ(after(3), "slow: first sent\n");
}

TEST_F(HttpRequests, TimeOutOnlyInSilence)
{
    Http::current().setIdleTimeout(7000);
    server->answer("picture", {.body = std::string(200, 'x'), .duration = 20});
    server->answer("silent", {.delay = FakeTransport::NEVER});
    Http::current().send(get("picture"));
    Http::current().send(get("silent"));
    HttpRequest patient = get("silent?receipt");
    patient.idleTimeout = 30000;
    Http::current().send(patient);
    EXPECT_EQ(after(6.9), "");
    EXPECT_EQ(after(0.3), "silent: the server is silent\n");
    EXPECT_EQ(after(14), "picture: " + std::string(200, 'x') + "\n");
    EXPECT_EQ(after(10), "silent: the server is silent\n");
    EXPECT_EQ(server->runningCount(), 0u);
}

TEST_F(HttpRequests, WaitForAConnectionWithoutTimingOut)
{
    server->answer("art", {.body = "art", .delay = 5});
    for (int i = 0; i < 20; ++i)
        Http::current().send(get("art"));
    Http::current().send({.address = "http://game/move", .method = HttpMethod::Post});
    EXPECT_EQ(server->sent.size(), 9u);
    EXPECT_EQ(server->sent.back().address, "http://game/move");
    Http::current().setIdleTimeout(6000);
    std::string all;
    for (int i = 0; i < 20; ++i)
        all += "art: art\n";
    EXPECT_EQ(after(16), all);
}

TEST_F(HttpRequests, SendBodiesAsTheyAreMeant)
{
    auto post = [&](Value body, std::string type = "") {
        Http::current().send(
            {.address = "http://game/", .method = HttpMethod::Post, .body = body, .contentType = type});
        return server->sent.back().contentType + " " + server->sent.back().body;
    };
    const std::string form = "application/x-www-form-urlencoded ";
    EXPECT_EQ(post(Value::record({{"z", "a b+c&"}, {"ü", 7}, {"a", ""}})),
              form + "z=a%20b%2Bc%26&%C3%BC=7&a=");
    EXPECT_EQ(post({}), form);
    EXPECT_EQ(post(Bytes{'a', '+'}), "application/octet-stream a+");
    EXPECT_EQ(post("{}", "application/json"), "application/json {}");
}

TEST_F(HttpRequests, EndWithTheirOwnerUnlessTheServerActs)
{
    server->answer("", {.body = "done", .delay = 1});
    Ref<EventDispatcher> window = make<EventDispatcher>();
    HttpRequest post = get("post", window.get());
    post.method = HttpMethod::Post;
    Http::current().send(post);
    Http::current().send(get("get", window.get()));
    post = {};
    after(0.1);
    EXPECT_EQ(server->runningCount(), 2u);
    window->dispose();
    after(0.1);
    EXPECT_EQ(server->runningCount(), 1u);
    EXPECT_TRUE(Http::current().hasPostsUnderWay());
    EXPECT_EQ(after(2), "");
    EXPECT_FALSE(Http::current().hasPostsUnderWay());
}

TEST_F(HttpRequests, KeepForeignRepliesSmall)
{
    server->answer("", {.body = std::string((4 << 20) + 1, 'x')});
    HttpRequest avatar = get("avatar");
    avatar.isForeign = true;
    Http::current().send(avatar);
    EXPECT_EQ(after(0.2), "avatar: the reply is too large\n");
}

TEST(PrivateHosts, AreKnownByTheirAddress)
{
    for (const char* address : {"127.0.0.1", "10.1.2.3", "172.31.0.1", "192.168.0.1", "169.254.1.1",
                                "0.0.0.0", "100.64.0.1", "224.0.0.1", "255.255.255.255", "::1", "::",
                                "fe80::1", "fd00::1", "::ffff:192.168.0.1", "64:ff9b::a00:1", "nonsense"})
        EXPECT_TRUE(isPrivateAddress(address)) << address;
    for (const char* address : {"8.8.8.8", "172.32.0.1", "126.255.255.255", "2a00:1450::1", "::ffff:8.8.8.8"})
        EXPECT_FALSE(isPrivateAddress(address)) << address;
}

}
}
