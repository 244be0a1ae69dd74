#include "platform/net/Http.h"
#include "tests/kit/AppTest.h"

#include <httplib.h>

#include <thread>

namespace quenbrook {
namespace {

// Against a real server on this machine.
class WebServer : public AppTest {
protected:
    WebServer()
    {
        server.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
            response.set_content(request.get_header_value("Content-Type") + " " + request.body, "text/plain");
        });
        server.Get("/art", [](const httplib::Request&, httplib::Response& response) {
            response.set_content(std::string(20 << 20, 'x'), "image/png");
        });
        server.Get("/moved", [](const httplib::Request& request, httplib::Response& response) {
            auto left = std::stoi(request.get_param_value("left"));
            response.set_redirect(left > 0 ? "/moved?left=" + std::to_string(left - 1) : "/here");
        });
        server.Post("/moved", [](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("/here");
        });
        server.Get("/here", [this](const httplib::Request&, httplib::Response& response) {
            ++visits;
            response.set_content("found", "text/plain");
        });
        server.Get("/file", [](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("file:///etc/passwd");
        });
        server.Get("/neighbour", [this](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("http://127.0.0.2:" + std::to_string(port) + "/here");
        });
        port = server.bind_to_any_port("0.0.0.0");
        thread = std::thread([this] { server.listen_after_bind(); });
    }
    ~WebServer() override
    {
        // Open connections would keep the server waiting.
        Http::current().dispose();
        server.stop();
        thread.join();
    }

    std::string answerTo(HttpRequest request)
    {
        std::optional<std::string> answer;
        request.address = "http://127.0.0.1:" + std::to_string(port) + request.address;
        request.onComplete = Callback([&](const Bytes& body) { answer = textOf(body); });
        request.onError = Callback([&](const HttpFailure& failure) {
            EXPECT_EQ(failure.text.find("127.0.0.1"), std::string::npos);
            answer = failure.kind == HttpFailure::Kind::Security ? "refused" : "failed";
        });
        Http::current().send(std::move(request));
        EXPECT_FALSE(answer);
        runtime->loop().runUntil([&] { return answer.has_value(); }, 10);
        return answer.value_or("none");
    }
    std::string post(std::string path, Value body)
    {
        return answerTo({.address = std::move(path), .method = HttpMethod::Post, .body = std::move(body)});
    }

    httplib::Server server;
    std::thread thread;
    std::atomic<int> visits = 0;
    int port = 0;
};

TEST_F(WebServer, ReceivesBodiesUnchanged)
{
    const std::string form = "application/x-www-form-urlencoded ";
    EXPECT_EQ(post("/echo", Value::record({{"a", "b c"}})), form + "a=b%20c");
    EXPECT_EQ(post("/echo", {}), form);
    std::string bytes;
    for (int i = 0; i < 100'000; ++i)
        bytes += static_cast<char>(i * 7);
    EXPECT_EQ(post("/echo", Bytes(bytes.begin(), bytes.end())), "application/octet-stream " + bytes);
    EXPECT_EQ(answerTo({.address = "/art"}).size(), size_t(20) << 20);
}

TEST_F(WebServer, IsFollowedOnlyWhereThatIsSafe)
{
    EXPECT_EQ(answerTo({.address = "/moved?left=4"}), "found");
    EXPECT_EQ(answerTo({.address = "/moved?left=5"}), "failed");
    EXPECT_EQ(answerTo({.address = "/file"}), "refused");
    EXPECT_EQ(post("/moved", {}), "failed");

    // The connection that is still open doesn't help a foreign address either.
    int before = visits;
    EXPECT_EQ(answerTo({.address = "/here", .isForeign = true}), "refused");
    EXPECT_EQ(visits, before);
    Http::current().setArtAddress("http://127.0.0.1:81/art/");
    EXPECT_EQ(answerTo({.address = "/here", .isForeign = true}), "found");
    EXPECT_EQ(answerTo({.address = "/moved?left=1", .isForeign = true}), "found");
    EXPECT_EQ(answerTo({.address = "/neighbour"}), "found");
    EXPECT_EQ(answerTo({.address = "/neighbour", .isForeign = true}), "refused");
}

}
}
