#include "server/Settings.h"

#include <cstdlib>
#include <stdexcept>

namespace quenbrook::server {

namespace {

std::string fromEnvironment(const char* name)
{
    const char* value = std::getenv(name);
    return value ? value : "";
}

void apply(Settings& settings, const std::string& name, const std::string& value)
{
    if (name == "host")
        settings.host = value;
    else if (name == "port")
        settings.port = std::atoi(value.c_str());
    else if (name == "data")
        settings.data = value;
    else if (name == "content")
        settings.content = value;
    else if (name == "art")
        settings.art = value;
    else
        throw std::invalid_argument("unknown setting: " + name);
}

}

Settings Settings::read(const std::vector<std::string>& commandLine)
{
    Settings settings;
    settings.signingKey = fromEnvironment("QUENBROOK_SIGNING_KEY");
    settings.resultSalt = fromEnvironment("QUENBROOK_RESULT_SALT");
    for (const std::string& argument : commandLine) {
        const size_t equals = argument.find('=');
        if (!argument.starts_with("--") || equals == std::string::npos)
            throw std::invalid_argument("expected --name=value: " + argument);
        apply(settings, argument.substr(2, equals - 2), argument.substr(equals + 1));
    }
    return settings;
}

}
