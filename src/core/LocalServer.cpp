#include "core/LocalServer.h"

#include "core/buildSettings/BuildType.h"
#include "platform/base/Dates.h"
#include "platform/base/Run.h"
#include "platform/runtime/Facts.h"

namespace quenbrook {

LocalServer::LocalServer(Facts& facts) : facts(facts)
{
    if (!facts.serverAddress.empty())
        return;
    if (const auto now = facts.parameters.find("now"); now != facts.parameters.end())
        calendar.emplace(now->second);
    socket.emplace();
    channelSocket.emplace();
    facts.serverAddress = "http://" + socket->address() + "/";
    start();
}

void LocalServer::start()
{
    const std::string& folder = facts.applicationFolder;
    std::vector<std::string> arguments = {"--data=" + facts.storageFolder + "/server",
                                          "--content=" + folder + "/content", "--art=" + folder + "/swf"};
    if (calendar)
        arguments.push_back("--now=" + momentText(calendar->wallTime() / 1000));
    // The local mobile build has no store.
    if (facts.buildType == BuildType::MOBILE_LOCAL)
        arguments.push_back("--receipts=unsigned");
    process.emplace(folder + "/quenbrook-server", arguments,
                    std::vector<ChildProcess::Variable>{{"QUENBROOK_SIGNING_KEY", facts.key("requestKey")},
                                                        {"QUENBROOK_RESULT_SALT", facts.key("resultSalt")},
                                                        {"QUENBROOK_STORE_KEY", facts.key("storeKey")},
                                                        {"QUENBROOK_NETWORK_KEY", facts.key("networkKey")}},
                    std::vector<ChildProcess::Socket>{{"socket", socket->handle()},
                                                      {"channel-socket", channelSocket->handle()}});
    started = std::chrono::steady_clock::now();
}

void LocalServer::keepRunning()
{
    const auto pause = std::chrono::seconds(1);
    if (!process || std::chrono::steady_clock::now() - started < pause || !process->hasEnded())
        return;
    logLine("the game's server has ended and is started again");
    start();
}

}
