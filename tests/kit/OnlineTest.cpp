#include "tests/kit/OnlineTest.h"

#include "platform/data/Json.h"

#include <fstream>

namespace quenbrook {

namespace fs = std::filesystem;

namespace {

// Links to all that lies in the project's folder.
void linkContent(const fs::path& copy)
{
    const fs::path source = fs::absolute(PROJECT_ROOT "/content");
    fs::create_directories(copy / "replies");
    for (const char* part : {"", "replies"})
        for (const auto& entry : fs::directory_iterator(source / part))
            if (entry.path().filename() != "replies")
                fs::create_symlink(entry.path(), copy / part / entry.path().filename());
}

}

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
    game = std::make_unique<server::GameServer>(settings,
                                                [this] { return std::time(nullptr) + serverClockShift; });
    http = std::make_unique<server::HttpServer>([this](const auto& request) { return answer(request); },
                                                settings.art);
    facts.serverAddress = http->start("127.0.0.1", port->number());
}

void OnlineTest::changeContent(const std::string& name, const std::function<Value(Value)>& change)
{
    settings.content = folder.path / "content";
    if (!fs::exists(settings.content))
        linkContent(settings.content);
    const fs::path path = settings.content / (name + ".json");
    std::ifstream file(path);
    const Value changed = change(*Json::parse(std::string(std::istreambuf_iterator<char>(file), {})));
    fs::remove(path);
    std::ofstream(path) << Json::write(changed);
}

Value OnlineTest::forBeginners(Value rules)
{
    rules["min_level"].set("val", 1);
    rules["init_price"]["its"]["1"].set("cnt", 1);
    return rules;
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
