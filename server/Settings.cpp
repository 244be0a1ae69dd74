#include "server/Settings.h"

#include "platform/base/Dates.h"
#include "platform/base/Environment.h"

#include <cstdlib>
#include <ctime>
#include <stdexcept>

namespace quenbrook::server {

namespace {

void apply(Settings& settings, const std::string& name, const std::string& value)
{
    if (name == "host")
        settings.host = value;
    else if (name == "port")
        settings.port = std::atoi(value.c_str());
    else if (name == "socket")
        settings.socket = std::atoi(value.c_str());
    else if (name == "channel-port")
        settings.channelPort = std::atoi(value.c_str());
    else if (name == "channel-socket")
        settings.channelSocket = std::atoi(value.c_str());
    else if (name == "now")
        settings.clockShift = secondsUntil(value, std::time(nullptr));
    else if (name == "data")
        settings.data = value;
    else if (name == "content")
        settings.content = value;
    else if (name == "art")
        settings.art = value;
    else if (name == "receipts" && value == "unsigned")
        settings.takesUnsignedReceipts = true;
    else
        throw std::invalid_argument("unknown setting: " + name);
}

}

Settings Settings::read(const std::vector<std::string>& commandLine)
{
    Settings settings;
    settings.data = userDataFolder() + "/server";
    settings.signingKey = environment("QUENBROOK_SIGNING_KEY");
    settings.resultSalt = environment("QUENBROOK_RESULT_SALT");
    settings.storeKey = environment("QUENBROOK_STORE_KEY");
    settings.networkKey = environment("QUENBROOK_NETWORK_KEY");
    settings.isForTesters = !environment("QUENBROOK_TESTER").empty();
    for (const std::string& argument : commandLine) {
        const size_t equals = argument.find('=');
        if (!argument.starts_with("--") || equals == std::string::npos)
            throw std::invalid_argument("expected --name=value: " + argument);
        apply(settings, argument.substr(2, equals - 2), argument.substr(equals + 1));
    }
    return settings;
}

}
