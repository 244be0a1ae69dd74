#include "core/LocalServer.h"

#include "platform/runtime/Facts.h"

#include <stdexcept>

namespace quenbrook {

LocalServer::LocalServer(Facts& facts)
{
    if (!facts.serverAddress.empty())
        return;
    const std::string& folder = facts.applicationFolder;
    process.emplace(folder + "/quenbrook-server",
                    std::vector<std::string>{"--data=" + facts.storageFolder + "/server",
                                             "--content=" + folder + "/content", "--art=" + folder + "/swf"},
                    std::vector<ChildProcess::Variable>{{"QUENBROOK_SIGNING_KEY", facts.key("requestKey")},
                                                        {"QUENBROOK_RESULT_SALT", facts.key("resultSalt")}});
    facts.serverAddress = process->readLine();
    if (facts.serverAddress.empty())
        throw std::runtime_error("the game's server didn't start");
}

}
