/*
 * Keeps handlers under generated names until the extension answers with one of them.
 * `saveCallback` returns the name, and `checkAndCallCallback` takes the entry out and runs it with
 * the parsed answer. An answer that can't be parsed still reaches the handler, as a record with an
 * error.
 */
#include "mobile/ane/frame/CallbacksController.h"

#include "mobile/ane/frame/EventsHelper.h"
#include "platform/base/Random.h"
#include "platform/data/Json.h"
#include "platform/runtime/Outside.h"

namespace quenbrook {

namespace {

constexpr auto CALLBACK_TAG = "callback";
constexpr auto NO_TRACE_INFO = "No Callback Trace Info";

}

std::string CallbacksController::saveCallback(AneHandler callback, std::string traceInfo)
{
    const int chance = Random::general().whole(0, 999);
    // The counter keeps the names apart; the second one, with a chance of 42, is `callback2_42`.
    const std::string name = CALLBACK_TAG + std::to_string(++lastId) + "_" + std::to_string(chance);
    callbacks[name] = {std::move(callback), traceInfo.empty() ? NO_TRACE_INFO : std::move(traceInfo)};
    return name;
}

bool CallbacksController::checkAndCallCallback(const std::string& name,
                                               const std::optional<std::string>& answer)
{
    // Out of the table first: handlers ask for more.
    const auto entry = callbacks.extract(name);
    if (entry.empty())
        return false;
    // `entry` owns the node taken out, so the handler stays alive while it runs.
    const AneCallback& callback = entry.mapped();
    std::optional<Value> data = answer ? Json::parse(*answer) : std::nullopt;
    if (!data) {
        const std::string error = "Error Parse JSON from " + name + " (" + callback.traceInfo + ")";
        writeToConsole(error);
        // `AneWrapper` finds this field and picks the error handler.
        data = Value::record({{EventsHelper::ERROR, error}});
    }
    callback.func(*data);
    return true;
}

}
