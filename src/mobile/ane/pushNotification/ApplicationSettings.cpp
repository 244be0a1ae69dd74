/*
 * Stores texts by key in one of two places, chosen by `isPhone`: the extension context, or an AMF
 * file in the storage folder. For the file, load fills `settings` once and later reads are
 * answered from that record. Each save changes the record and writes all of it again.
 */
#include "mobile/ane/pushNotification/ApplicationSettings.h"

#include "platform/data/Amf3.h"
#include "platform/extensions/ExtensionContext.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr auto FILE_NAME = "appSettings.amf";

Value valueOf(const std::optional<std::string>& text)
{
    return text ? Value(*text) : Value();
}

}

ApplicationSettings::ApplicationSettings(bool isPhone, Ref<ExtensionContext> context)
    : isPhone(isPhone), context(std::move(context))
{
}

bool ApplicationSettings::hasContext() const
{
    if (!context)
        writeToConsole("[ApplicationSettings] ExtensionContext can't be null");
    return context != nullptr;
}

std::optional<std::string> ApplicationSettings::getSettings(const std::string& key)
{
    if (isPhone) {
        const Value answer = hasContext() ? context->call("getSettings", key) : Value();
        // An answer of another kind than text counts as never saved.
        return answer.kind() == Value::Kind::Text ? answer.text() : std::nullopt;
    }
    load();
    return settings[key].text();
}

void ApplicationSettings::saveSettings(const std::string& key, const std::optional<std::string>& value)
{
    if (key.empty())
        return;
    if (isPhone) {
        if (hasContext())
            context->call("saveSettings", key, valueOf(value));
        return;
    }
    // The file's entries must be in memory before the change, because the write below replaces the
    // whole file.
    load();
    if (value)
        settings.set(key, *value);
    else
        settings.remove(key);
    if (!Runtime::current().files().storage().write(FILE_NAME, Amf3::encode(settings)))
        writeToConsole("[ApplicationSettings] Error Save Settings: can't be written");
}

void ApplicationSettings::clearSettings()
{
    if (isPhone) {
        if (hasContext())
            context->call("clearSettings");
        return;
    }
    const Folder& storage = Runtime::current().files().storage();
    if (!storage.exists(FILE_NAME))
        return;
    if (!storage.remove(FILE_NAME))
        writeToConsole("[ApplicationSettings] Clear Settings Error: can't be removed");
    settings = Value::record();
}

void ApplicationSettings::load()
{
    // A present record means the file was already read, even if it turned out empty.
    if (settings.isPresent())
        return;
    const FileContent file = Runtime::current().files().storage().read(FILE_NAME);
    const std::optional<Value> read = file.isPresent() ? Amf3::decode(file.bytes) : std::nullopt;
    // A missing file is normal before the first save and isn't logged. One that is there but can't
    // be read, decoded or used as a record is logged, and the settings then start empty.
    if (file.state != FileContent::State::Missing && !(read && read->isRecord()))
        writeToConsole("[ApplicationSettings] Load Settings Error: no settings in the file");
    settings = read && read->isRecord() ? *read : Value::record();
}

}
