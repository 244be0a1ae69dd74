#pragma once

#include "server/GameServer.h"
#include "server/http/HttpServer.h"
#include "tests/kit/TestFolder.h"
#include "tests/server/TestClient.h"

#include <gtest/gtest.h>

#include <atomic>
#include <memory>

namespace quenbrook::server {

// A server on a free port, with a clock that tests move.
class ServerTest : public testing::Test {
protected:
    ServerTest();

    void stop();
    // Starts the server anew on the same data.
    void restart();
    // An installation that starts for the first time, and one that is already in the game.
    TestClient newClient();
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
