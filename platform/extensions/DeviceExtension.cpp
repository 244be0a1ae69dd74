/*
 * Answers device calls from a settings file in the run's storage, the facts of the current run, a
 * table of fixed replies and the player's choice in a rating question. The first matching name in
 * call decides, and the table is asked last. Settings are not cached: reading decodes the file,
 * and saving reads, changes and rewrites it whole. Push registration and the rating answer later
 * through the context, the other answers are return values.
 */
#include "platform/extensions/DeviceExtension.h"

#include "platform/data/Amf3.h"
#include "platform/data/Json.h"
#include "platform/extensions/NativeScreen.h"
#include "platform/runtime/Runtime.h"

#include <map>

namespace quenbrook {

namespace {

constexpr auto SETTINGS_FILE = "device/settings.amf";

// Callers may leave arguments out; a missing one reads as an empty Value instead of running past
// the end.
Value argument(const ExtensionArguments& arguments, size_t number)
{
    return number < arguments.size() ? arguments[number] : Value();
}

// What always answers the same. The rest of what a phone can do is remembered by the host and answers
// nothing.
const std::map<std::string_view, Value>& fixedAnswers()
{
    static const std::map<std::string_view, Value> answers = {
        {"getIDFA", "00000000-0000-0000-0000-000000000000"},
        {"getNotificationsEnabled", true},
        {"getCanSendUserToSettings", true},
        {"checkAppPermissions", true},
        {"isImmersiveModeSupported", false},
        {"immersiveWidth", 0},
        {"immersiveHeight", 0},
        {"immersiveMode", false},
        {"leanMode", false},
        {"showSystemUI", false},
        {"showUnderSystemUI", false},
    };
    return answers;
}

}

bool DeviceExtension::opensScreen(std::string_view function) const
{
    // The host asks this when a call is scripted, so a name whose branch in call opens or passes a
    // screen belongs here too.
    return function == "rateApp" || function == "rateAppForced";
}

Value DeviceExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    const Facts& facts = Runtime::current().facts();
    if (function == "getSettings")
        return readSettings()[argument(arguments, 0).toText()];
    if (function == "saveSettings")
        saveSetting(argument(arguments, 0), argument(arguments, 1));
    else if (function == "clearSettings")
        Runtime::current().files().storage().remove(SETTINGS_FILE);
    else if (function == "getAndroidSDKVersion")
        return facts.androidLevel;
    else if (function == "getDeviceInfo")
        return deviceInfo();
    else if (function == "getLanguage")
        return facts.language;
    else if (function == "getTotalMemory")
        return facts.totalMemory / (1024 * 1024);
    else if (function == "rateApp")
        askForRating(arguments);
    else if (function == "rateAppForced")
        NativeScreen::pass();
    else if (function == "registerPush")
        context.send("TOKEN_SUCCESS", "device-token");
    else if (function == "log")
        writeToConsole(argument(arguments, 1).toText());
    else if (auto answer = fixedAnswers().find(function); answer != fixedAnswers().end())
        return answer->second;
    // Reached by calls that only act and by unknown names, which are not treated as errors.
    return {};
}

Value DeviceExtension::readSettings() const
{
    FileContent file = Runtime::current().files().storage().read(SETTINGS_FILE);
    // A missing file, bytes that can't be decoded and a decoded value that is no record all give
    // an empty record, so callers can index and set without checks.
    std::optional<Value> settings = file.isPresent() ? Amf3::decode(file.bytes) : std::nullopt;
    return settings && settings->isRecord() ? *settings : Value::record();
}

void DeviceExtension::writeSettings(const Value& settings) const
{
    // A failed write is only logged; saveSettings returns the same empty answer either way.
    if (!Runtime::current().files().storage().write(SETTINGS_FILE, Amf3::encode(settings)))
        writeToConsole("device settings can't be written");
}

void DeviceExtension::saveSetting(const Value& key, const Value& value) const
{
    Value settings = readSettings();
    // Saving an absent value deletes the key: with a=1 and b=2 kept, saving b without a value
    // leaves just a=1.
    if (value.isPresent())
        settings.set(key.toText(), value);
    else
        settings.remove(key.toText());
    writeSettings(settings);
}

std::string DeviceExtension::deviceInfo() const
{
    const Facts& facts = Runtime::current().facts();
    return Json::write(Value::record({{"brand", facts.brand},
                                      {"os", facts.system},
                                      {"osVersion", facts.systemVersion},
                                      {"osVersionCode", facts.androidLevel},
                                      {"model", facts.model},
                                      {"manufacturer", facts.brand}}));
}

// Application id, title, message, the texts of the three buttons, store. The answers count from 1, in the
// buttons' order.
void DeviceExtension::askForRating(const ExtensionArguments& arguments)
{
    std::vector<std::string> choices;
    // There are three buttons even when fewer texts were passed.
    for (size_t i = 3; i < 6; ++i)
        choices.push_back(argument(arguments, i).toText());
    NativeScreen::ask(argument(arguments, 1).toText() + "\n" + argument(arguments, 2).toText(), choices,
                      Callback([context = Weak(&context)](int choice) {
                          // Choices count from 0 here, so the first button sends "1" and the third
                          // "3".
                          if (context.alive())
                              context->send("RATE_APP", std::to_string(choice + 1));
                      }));
}

}
