#include "platform/runtime/LaunchSettings.h"

#include "platform/base/Run.h"
#include "platform/base/Text.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>

namespace quenbrook {

namespace {

using Apply = void (*)(Facts& facts, const std::string& value);

struct Setting {
    std::string_view name;
    Apply apply;
};

bool isYes(const std::string& value)
{
    return value != "no" && value != "off" && value != "false" && value != "0";
}

void setSize(int& width, int& height, const std::string& value)
{
    std::vector<std::string> sides = split(value, "x");
    if (sides.size() != 2)
        return;
    width = std::max(std::atoi(sides[0].c_str()), 1);
    height = std::max(std::atoi(sides[1].c_str()), 1);
}

const Setting SETTINGS[] = {
    {"settings", [](Facts&, const std::string&) {}},
    {"build", [](Facts& f, const std::string& v) { f.buildType = std::atoi(v.c_str()); }},
    {"version", [](Facts& f, const std::string& v) { f.version = v; }},
    {"extensions", [](Facts& f, const std::string& v) { f.extensions = split(v, ","); }},
    {"manufacturer", [](Facts& f, const std::string& v) { f.manufacturer = v; }},
    {"model", [](Facts& f, const std::string& v) { f.model = v; }},
    {"system", [](Facts& f, const std::string& v) { f.system = v; }},
    {"system-version", [](Facts& f, const std::string& v) { f.systemVersion = v; }},
    {"language", [](Facts& f, const std::string& v) { f.language = v; }},
    {"screen", [](Facts& f, const std::string& v) { setSize(f.screenWidth, f.screenHeight, v); }},
    {"dpi", [](Facts& f, const std::string& v) { f.dotsPerInch = std::atof(v.c_str()); }},
    {"window", [](Facts& f, const std::string& v) { setSize(f.windowWidth, f.windowHeight, v); }},
    {"full-screen", [](Facts& f, const std::string& v) { f.isFullScreen = isYes(v); }},
    {"phone", [](Facts& f, const std::string& v) { f.isPhoneSet = isYes(v); }},
    {"mouse", [](Facts& f, const std::string& v) { f.hasMouse = isYes(v); }},
    {"network",
     [](Facts& f, const std::string& v) {
         f.networkInterfaces = {{"lan0", isYes(v)}};
     }},
    {"server", [](Facts& f, const std::string& v) { f.serverAddress = v; }},
    {"application", [](Facts& f, const std::string& v) { f.applicationFolder = v; }},
    {"storage", [](Facts& f, const std::string& v) { f.storageFolder = v; }},
    {"seed", [](Facts& f, const std::string& v) { f.seed = std::strtoull(v.c_str(), nullptr, 10); }},
    {"silent", [](Facts& f, const std::string& v) { f.isSilent = isYes(v); }},
    {"headless", [](Facts& f, const std::string& v) { f.isHeadless = isYes(v); }},
};

using Values = std::vector<std::pair<std::string, std::string>>;

// "param.locale" and "key.resultSalt" name entries of the two tables.
void applyAll(Facts& facts, const Values& values)
{
    for (const auto& [name, value] : values) {
        auto setting = std::find_if(std::begin(SETTINGS), std::end(SETTINGS),
                                    [&](const Setting& entry) { return entry.name == name; });
        if (setting != std::end(SETTINGS))
            setting->apply(facts, value);
        else if (name.starts_with("param."))
            facts.parameters[name.substr(6)] = value;
        else if (name.starts_with("key."))
            facts.keys[name.substr(4)] = value;
        else
            logLine("unknown launch setting: " + name);
    }
}

// A name alone switches on.
Values fromCommandLine(const std::vector<std::string>& commandLine)
{
    Values result;
    for (const std::string& argument : commandLine) {
        if (!argument.starts_with("--")) {
            logLine("not understood: " + argument);
            continue;
        }
        size_t equals = argument.find('=');
        result.emplace_back(argument.substr(2, equals == std::string::npos ? equals : equals - 2),
                            equals == std::string::npos ? "yes" : argument.substr(equals + 1));
    }
    return result;
}

Values fromEnvironment()
{
    Values result;
    for (const Setting& setting : SETTINGS) {
        std::string name = "QUENBROOK_" + replaceAll(upper(setting.name), "-", "_");
        if (const char* value = std::getenv(name.c_str()))
            result.emplace_back(setting.name, value);
    }
    return result;
}

std::string trimmed(const std::string& text)
{
    const char* blanks = " \t\r";
    size_t first = text.find_first_not_of(blanks);
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

Values fromFile(const std::string& path)
{
    Values result;
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        size_t equals = line.find('=');
        if (trimmed(line).empty() || trimmed(line).starts_with("#"))
            continue;
        result.emplace_back(trimmed(line.substr(0, equals)),
                            equals == std::string::npos ? "yes" : trimmed(line.substr(equals + 1)));
    }
    return result;
}

}

Facts applyLaunchSettings(Facts facts, const std::vector<std::string>& commandLine)
{
    Values strong = fromEnvironment();
    for (auto& value : fromCommandLine(commandLine))
        strong.push_back(std::move(value));

    std::string storage = facts.storageFolder;
    std::string path;
    for (const auto& [name, value] : strong) {
        if (name == "storage")
            storage = value;
        if (name == "settings")
            path = value;
    }
    applyAll(facts, fromFile(path.empty() ? storage + "/settings.txt" : path));
    applyAll(facts, strong);
    return facts;
}

}
