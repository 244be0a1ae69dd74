/*
 * Connects a wrapper to its extension on a phone and routes what the extension reports. `onMade`
 * creates the context and listens to it; calls go out through `callWith`, and reports come back to
 * `onStatus`. There a code stands for a log line, an order to drop a callback, the name of a
 * waiting callback, or else news for the subclass. `ask` ties both directions together by saving
 * the handlers under a name and sending that name with the call.
 */
#include "mobile/ane/frame/AneWrapper.h"

#include "mobile/ane/frame/EventsHelper.h"
#include "mobile/ane/frame/LogEvent.h"
#include "platform/extensions/ExtensionHost.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr auto STATUS_LOGGING = "LOGGING";
constexpr auto STATUS_FORCE_REMOVE_CALLBACK = "FORCE_REMOVE_CALLBACK";

bool isMadeBy(const char* system)
{
    // Part of the text is enough: `Android Linux` counts as `Android`.
    return Runtime::current().facts().manufacturer.find(system) != std::string::npos;
}

bool isFailure(const Value& answer)
{
    const std::string status = answer[EventsHelper::STATUS].text().value_or("");
    // An answer with neither status nor error is a success: `{"token": "x"}` goes to the success
    // handler.
    return !answer.isPresent() || answer[EventsHelper::ERROR].isPresent() ||
           status == EventsHelper::STATUS_ERROR || status == EventsHelper::STATUS_CANCELED;
}

}

bool AneWrapper::isAndroid()
{
    return isMadeBy("Android");
}

bool AneWrapper::isIOS()
{
    return isMadeBy("iOS");
}

AneWrapper::AneWrapper(std::string name, std::string extensionId, bool isLogging)
    : name(std::move(name)), extensionId(std::move(extensionId)), isLogging(isLogging)
{
}

AneWrapper::~AneWrapper() = default;

void AneWrapper::onMade()
{
    EventDispatcher::onMade();
    if (!isSupported())
        return;
    context = ExtensionHost::current().createContext(extensionId);
    // With `context` empty, `instanceOf` doesn't keep this wrapper, and the next request for it
    // makes a new one.
    if (!context)
        return log("ERROR - Extension context is null. Please check if extension.xml is setup correctly.");
    context->addEventListener(StatusEvent::STATUS, Callback(this, [this](const StatusEvent& event) {
                                  onStatus(event.code, event.level);
                              }));
}

Value AneWrapper::callWith(std::string_view function, ExtensionArguments arguments)
{
    return context ? context->callWith(function, std::move(arguments)) : Value();
}

void AneWrapper::onStatus(const std::optional<std::string>& code, const std::optional<std::string>& level)
{
    if (!code)
        return;
    // The two reserved codes are compared before the saved names. For a removal, the level holds
    // the name to drop.
    if (*code == STATUS_LOGGING)
        dispatchEvent(LogEvent::ofLevel(level));
    else if (*code == STATUS_FORCE_REMOVE_CALLBACK)
        callbacksController.forceRemoveCallback(level.value_or(""));
    else if (!callbacksController.checkAndCallCallback(*code, level))
        onNews(*code, level);
}

// The name is saved before the call, which may answer while it runs.
void AneWrapper::ask(std::string_view function, ExtensionArguments arguments, AneHandler success,
                     AneHandler error, std::string traceInfo)
{
    arguments.emplace_back(saveCallback(std::move(success), std::move(error), std::move(traceInfo)));
    callWith(function, std::move(arguments));
}

std::string AneWrapper::saveCallback(AneHandler success, AneHandler error, std::string traceInfo)
{
    // Both handlers wait under one name, so whichever runs, the other goes with it.
    auto classify = [success = std::move(success), error = std::move(error)](const Value& answer) {
        (isFailure(answer) ? error : success)(answer);
    };
    return callbacksController.saveCallback(Callback(std::move(classify)), std::move(traceInfo));
}

Value AneWrapper::makeUnsupportedError()
{
    // Has the form of a failed answer, so an error handler can treat both alike.
    return Value::record({{EventsHelper::STATUS, EventsHelper::STATUS_ERROR},
                          {EventsHelper::STATUSINFO, EventsHelper::INFO_UNSUPPORTED}});
}

void AneWrapper::log(const std::string& message) const
{
    if (isLogging)
        writeToConsole("[" + name + "] " + message);
}

}
