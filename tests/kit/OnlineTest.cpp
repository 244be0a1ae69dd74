#include "tests/kit/OnlineTest.h"

namespace quenbrook {

OnlineTest::OnlineTest()
{
    settings.data = folder.path / "server";
    settings.content = PROJECT_ROOT "/content";
    settings.art = PROJECT_ROOT "/build/assets/swf";
    settings.signingKey = "signing";
    settings.resultSalt = "salt";
    facts.storageFolder = folder.path / "device";
    facts.keys["requestKey"] = settings.signingKey;
    facts.keys["resultSalt"] = settings.resultSalt;
    startServer();
}

OnlineTest::~OnlineTest()
{
    endGame();
    // Nobody answers once the faults and the counts go.
    http = nullptr;
}

void OnlineTest::startServer()
{
    http = nullptr;
    game = nullptr;
    game = std::make_unique<server::GameServer>(settings, [this] { return std::time(nullptr) + serverClockShift; });
    http = std::make_unique<server::HttpServer>([this](const auto& request) { return answer(request); },
                                                settings.art);
    facts.serverAddress = http->start("127.0.0.1", port);
    port = std::atoi(facts.serverAddress.substr(facts.serverAddress.rfind(':') + 1).c_str());
}

void OnlineTest::startClient()
{
    startGame();
}

void OnlineTest::setFault(Fault value)
{
    std::lock_guard lock(mutex);
    fault = std::move(value);
}

std::string OnlineTest::nameOf(const server::Request& request)
{
    auto action = request.query.find("action");
    return action == request.query.end() ? request.path : action->second;
}

int OnlineTest::countOf(const std::string& name)
{
    std::lock_guard lock(mutex);
    return asked[name];
}

Bytes OnlineTest::answer(const server::Request& request)
{
    Fault present;
    {
        std::lock_guard lock(mutex);
        ++asked[nameOf(request)];
        present = fault;
    }
    if (std::optional<Bytes> wrong = present ? present(request) : std::nullopt)
        return *wrong;
    return game->answer(request);
}

}
