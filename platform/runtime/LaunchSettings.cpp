/*
 * Turns texts from a file, the environment and the command line into changes of the facts. Each
 * source becomes a list of names and values, and `applyAll` works through a list in order, so a
 * later pair overrides an earlier one. The file's list goes first, then the environment's, then
 * the command line's, which gives them their weight. One table holds the names, the help and the
 * code that stores a value; parsing, the environment lookup and the help text all go by it, so a
 * new option needs only a new row.
 */
#include "platform/runtime/LaunchSettings.h"

#include "platform/base/Run.h"
#include "platform/base/Text.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <stdexcept>

namespace quenbrook {

namespace {

using Apply = void (*)(Facts& facts, const std::string& value);

struct Setting {
    std::string_view name;
    // An example of a value; "" switches something on.
    std::string_view value;
    std::string_view help;
    // A plain function pointer, so the lambdas in the table can't capture anything.
    Apply apply;
};

// Anything but these four means yes, also an empty text and, as case counts, "No".
bool isYes(const std::string& value)
{
    return value != "no" && value != "off" && value != "false" && value != "0";
}

// "800x600" gives 800 and 600. A value without exactly two sides changes nothing; a side that is
// no number or below 1 becomes 1.
void setSize(int& width, int& height, const std::string& value)
{
    std::vector<std::string> sides = split(value, "x");
    if (sides.size() != 2)
        return;
    width = std::max(std::atoi(sides[0].c_str()), 1);
    height = std::max(std::atoi(sides[1].c_str()), 1);
}

// The environment is read in the order of these rows, so "build" and "device" stand above the
// single facts that may refine what they set. "settings" does nothing when applied, because
// `applyLaunchSettings` has looked at it before; its row makes the name known to the command line,
// the environment and the help. Within a settings file it therefore has no effect.
const Setting SETTINGS[] = {
    {"settings", "FILE", "more settings, a line each", [](Facts&, const std::string&) {}},
    {"build", "1-5", "web local, web, Android, iOS, mobile local",
     [](Facts& f, const std::string& v) { f.actAs(std::atoi(v.c_str())); }},
    {"device", "NAME", "android, old-android, iphone, notched-iphone, old-ipad",
     [](Facts& f, const std::string& v) { f.become(v); }},
    {"version", "1.0.0", "of the game", [](Facts& f, const std::string& v) { f.version = v; }},
    {"extensions", "ID,ID", "that the build has",
     [](Facts& f, const std::string& v) { f.extensions = split(v, ","); }},
    {"manufacturer", "NAME", "of the device", [](Facts& f, const std::string& v) { f.manufacturer = v; }},
    {"model", "NAME", "of the device", [](Facts& f, const std::string& v) { f.model = v; }},
    {"system", "NAME", "of the device", [](Facts& f, const std::string& v) { f.system = v; }},
    {"system-version", "NUMBER", "of the device",
     [](Facts& f, const std::string& v) { f.systemVersion = v; }},
    {"language", "en", "of the device", [](Facts& f, const std::string& v) { f.language = v; }},
    {"screen", "1600x900", "in pixels",
     [](Facts& f, const std::string& v) { setSize(f.screenWidth, f.screenHeight, v); }},
    {"dpi", "NUMBER", "dots per inch of the screen",
     [](Facts& f, const std::string& v) { f.dotsPerInch = std::atof(v.c_str()); }},
    {"window", "1600x900", "in pixels",
     [](Facts& f, const std::string& v) { setSize(f.windowWidth, f.windowHeight, v); }},
    {"full-screen", "", "instead of a window",
     [](Facts& f, const std::string& v) { f.isFullScreen = isYes(v); }},
    {"phone", "", "whatever the screen's size says",
     [](Facts& f, const std::string& v) { f.isPhoneSet = isYes(v); }},
    {"mouse", "", "that there is one, or =no", [](Facts& f, const std::string& v) { f.hasMouse = isYes(v); }},
    {"network", "", "that there is one, or =no",
     [](Facts& f, const std::string& v) {
         // Replaces the whole list by one interface; "no" leaves it there, but inactive.
         f.networkInterfaces = {{"lan0", isYes(v)}};
     }},
    {"server", "ADDRESS", "in place of the game's own",
     [](Facts& f, const std::string& v) { f.serverAddress = v; }},
    {"application", "FOLDER", "with the game's art and content",
     [](Facts& f, const std::string& v) { f.applicationFolder = v; }},
    {"storage", "FOLDER", "for what the game keeps",
     [](Facts& f, const std::string& v) { f.storageFolder = v; }},
    {"seed", "NUMBER", "that chance begins with",
     [](Facts& f, const std::string& v) { f.seed = std::strtoull(v.c_str(), nullptr, 10); }},
    {"now", "2027-11-26", "the date, or 2027-11-26T18:30:00 in UTC",
     [](Facts& f, const std::string& v) { f.parameters["now"] = v; }},
    {"store", "ask|buy|refuse|fail|slow|later", "how the phone's store answers who buys",
     [](Facts& f, const std::string& v) { f.store = v; }},
    {"silent", "", "without sound", [](Facts& f, const std::string& v) { f.isSilent = isYes(v); }},
    {"headless", "", "without a window", [](Facts& f, const std::string& v) { f.isHeadless = isYes(v); }},
};

using Values = std::vector<std::pair<std::string, std::string>>;

// Null for a name that isn't in the table. The name must match exactly, case included.
const Setting* find(const std::string& name)
{
    const auto setting = std::ranges::find(SETTINGS, name, &Setting::name);
    return setting == std::end(SETTINGS) ? nullptr : setting;
}

// "param.locale" and "key.resultSalt" name entries of the two tables.
bool isEntry(const std::string& name)
{
    // These names have no row, so the command line and the file take them, but the environment,
    // which is searched row by row, doesn't.
    return name.starts_with("param.") || name.starts_with("key.");
}

void applyAll(Facts& facts, const Values& values)
{
    // "param.locale" loses its first 6 characters and sets the parameter "locale". Only names from
    // a file can end up in the log: the command line has refused unknown ones by then, and the
    // environment's come from the table.
    for (const auto& [name, value] : values) {
        if (const Setting* setting = find(name))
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
        // Only the first "=" divides, so a value may contain more of them: "--param.ref=a=b" gives
        // "param.ref" and "a=b".
        const size_t equals = argument.find('=');
        const std::string name = argument.substr(0, equals);
        // Thrown before any setting has been applied.
        if (!name.starts_with("--") || !(find(name.substr(2)) || isEntry(name.substr(2))))
            throw std::invalid_argument("unknown option: " + name);
        result.emplace_back(name.substr(2),
                            equals == std::string::npos ? "yes" : argument.substr(equals + 1));
    }
    return result;
}

Values fromEnvironment()
{
    Values result;
    for (const Setting& setting : SETTINGS) {
        // "full-screen" is looked up as QUENBROOK_FULL_SCREEN. A variable that is set but empty
        // counts as given, and so switches a yes-or-no setting on.
        std::string name = "QUENBROOK_" + replaceAll(upper(setting.name), "-", "_");
        if (const char* value = std::getenv(name.c_str()))
            result.emplace_back(setting.name, value);
    }
    return result;
}

std::string trimmed(const std::string& text)
{
    const char* blanks = " \t\r";
    // A text of blanks alone must be caught, as there is no first position to cut from. The "\r"
    // goes too, so files with Windows line ends work.
    size_t first = text.find_first_not_of(blanks);
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

Values fromFile(const std::string& path)
{
    Values result;
    // A file that can't be opened yields no lines and so no settings, without an error.
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        size_t equals = line.find('=');
        // Only a "#" at the start of a line makes a remark; a later one belongs to the value.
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
    // The file's place has to be known before anything is applied, so the stronger settings are
    // searched for it first. The last match wins, and the command line stands after the
    // environment. A "storage" inside the file changes the facts, but not where the file is looked
    // for.
    for (const auto& [name, value] : strong) {
        if (name == "storage")
            storage = value;
        if (name == "settings")
            path = value;
    }
    applyAll(facts, fromFile(path.empty() ? storage + "/settings.txt" : path));
    // With "window = 800x600" in the file and --window=1024x768 on the command line, the second
    // call leaves 1024 by 768.
    applyAll(facts, strong);
    return facts;
}

std::string launchHelp()
{
    std::string help;
    for (const Setting& setting : SETTINGS) {
        std::string option = "  --" + std::string(setting.name);
        if (!setting.value.empty())
            option += "=" + std::string(setting.value);
        // The help begins in column 28, or 2 blanks after a longer option: "  --seed=NUMBER" has
        // 15 characters and is filled to 28, the 40 of the "store" line grow to 42.
        option.resize(std::max<size_t>(option.size() + 2, 28), ' ');
        help += option + std::string(setting.help) + "\n";
    }
    return help;
}

}
