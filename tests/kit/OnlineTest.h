#pragma once

#include "server/GameServer.h"
#include "server/http/HttpServer.h"
#include "tests/kit/GameTest.h"
#include "tests/kit/TestFolder.h"
#include "tests/kit/TestPort.h"

#include <atomic>
#include <optional>

namespace quenbrook {

// The game against its real server, over real sockets. Before a request is answered, a test may put a fault
// in the way.
class OnlineTest : public GameTest {
protected:
    OnlineTest();
    ~OnlineTest() override;

    void startServer();
    // The next server has another version of this file: "replies/race_tasks".
    void changeContent(const std::string& name, const std::function<Value(Value)>& change);
    // The rules of communities, so that a new player may found one.
    static Value forBeginners(Value rules);
    // A new run of the game on the same device.
    void startClient();
    // Goes on in real time.
    bool waitFor(const std::function<bool()>& condition, double limit = 60)
    {
        return runtime->loop().runUntil(condition, limit);
    }
    bool isLoaded() const { return Game::isLoaded(); }

    // What the server does to a request, given the action or the script. Without an answer it carries it out.
    using Fault = std::function<std::optional<Bytes>(const server::Request&)>;
    void setFault(Fault value);
    static std::string nameOf(const server::Request& request);
    // How often the server was asked so.
    int countOf(const std::string& name);

    TestFolder folder;
    server::Settings settings;
    std::unique_ptr<server::GameServer> game;
    std::unique_ptr<server::HttpServer> http;
    std::optional<TestPort> port{std::in_place};
    // How far the server's clock is ahead of this machine's, in seconds.
    std::atomic<int64_t> serverClockShift = 0;

private:
    Bytes answer(const server::Request& request);

    std::mutex mutex;
    Fault fault;
    std::map<std::string, int> asked;
};

}
