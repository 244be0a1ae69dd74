#include "tests/server/ServerTest.h"

namespace quenbrook::server {

ServerTest::ServerTest()
{
    settings.data = folder.path / "data";
    settings.content = std::string(PROJECT_ROOT) + "/content";
    settings.art = folder.path / "art";
    settings.signingKey = "test-signing-key";
    settings.resultSalt = "salt";
    settings.networkKey = "network";
    settings.isForTesters = true;
    std::filesystem::create_directories(settings.art);
    start();
}

void ServerTest::stop()
{
    http.reset();
    game.reset();
}

void ServerTest::restart()
{
    stop();
    start();
}

TestClient ServerTest::newClient()
{
    return TestClient(address, settings.signingKey);
}

TestClient ServerTest::newPlayer()
{
    TestClient client = newClient();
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
