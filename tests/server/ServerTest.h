#pragma once

#include "server/GameServer.h"
#include "server/http/HttpServer.h"
#include "tests/kit/TestFolder.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <memory>

namespace quenbrook::server {

const std::string SIGNING_KEY = "test-signing-key";

// A game as the server sees it: it signs, numbers its requests and keeps its keys.
class TestClient {
public:
    explicit TestClient(const std::string& address);

    // Registers when it has no account yet, and logs in.
    void start();
    Value act(const std::string& action, Variables query = {}, const std::string& body = "");
    // Sends the last request again, as after a lost reply.
    Value repeat();

    Bytes send(const std::string& path, Variables query, const std::string& body);

    std::string guestId;
    std::string guestKey;
    std::string player;
    std::string key;

private:
    httplib::Client http;
    int number = 0;
    Variables lastQuery;
    std::string lastBody;
};

// A server on a free port, with a clock that tests move.
class ServerTest : public testing::Test {
protected:
    ServerTest();

    // Starts the server anew on the same data.
    void restart();
    TestClient newPlayer();

    TestFolder folder;
    std::atomic<int64_t> now = 1'800'000'000;
    Settings settings;
    std::string address;

private:
    void start();

    std::unique_ptr<GameServer> game;
    std::unique_ptr<HttpServer> http;
};

}
