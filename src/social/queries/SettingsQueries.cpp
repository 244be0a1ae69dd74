/*
 * Wraps settings, payments, logs and edited levels into ServerRequest values and sends each off at
 * once. Calls that end in send() have their reply read and applied to the player even when no
 * callback is given, while those that end in tell() drop it. The level calls all build a record
 * keyed by level id and share one helper.
 */
#include "core/Game.h"
#include "core/buildSettings/BuildSettings.h"
#include "global/Settings.h"
#include "global/logs/GlobalSettings.h"
#include "global/logs/Log.h"
#include "global/logs/ObjectLog.h"
#include "platform/data/Amf3.h"
#include "platform/data/Compression.h"
#include "platform/runtime/Runtime.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/levels/Levels.h"
#include "userData/UserData.h"

// Settings, the store, logs and the level editor.

namespace quenbrook {

namespace {

// Milliseconds without a byte, so 30 seconds. Being above 0, it takes the place of the provider's
// own idle timeout.
constexpr int RECEIPT_TIMEOUT = 30000;

void saveLevels(const Value& levels, Queries::OnReply callback)
{
    ServerRequest{.action = "savelevel.php",
                  .get = Value::record({{"sig", Runtime::current().facts().key("editorSignature")}}),
                  .post = Amf3::encode(levels),
                  .isPath = true}
        .send(std::move(callback));
}

}

void Queries::saveData(const Value& data, OnReply callback)
{
    ServerRequest{.action = "flash", .post = data, .isQuiet = true}.send(std::move(callback));
}

void Queries::saveDayData(const Value& data)
{
    ServerRequest{.action = "dayflash", .post = data}.send();
}

void Queries::saveNotifications(const std::string& data, int timeBegin, int timeEnd)
{
    // Both hours travel in one text: 9 and 21 give "9:21".
    std::string hours = std::to_string(timeBegin) + ":" + std::to_string(timeEnd);
    ServerRequest{.action = "setnotif", .get = Value::record({{"notif", data}, {"notif_tm", hours}})}.tell();
}

void Queries::setPriceMobile(const Value& data, OnReply callback)
{
    ServerRequest{.action = "setprice", .post = Amf3::encode(Value::namedList({{"data", data}}))}.send(
        std::move(callback));
}

void Queries::paymentMobile(const Value& sign, const Value& data, const Value& otherData, OnReply callback)
{
    Value receipt = Value::namedList();
    for (const auto& [name, value] : otherData.entries())
        receipt.set(name, value);
    // Set after the copied entries, so that "sign" and "data" inside otherData can't replace the
    // real ones.
    receipt.set("sign", sign);
    receipt.set("data", data);
    ServerRequest{.action = BuildSettings::current()->isIOS() ? "payment_ios" : "payment",
                  .post = Amf3::encode(receipt),
                  .idleTimeout = RECEIPT_TIMEOUT}
        .send(std::move(callback));
}

// The local log gets every named action, whatever the settings say; only the copy for the server
// is filtered. A "winOpen" needs FLASH_LOG and a user who wants windows logged, so before there is
// a user it stays local, while other actions need just FLASH_LOG.
void Queries::flashLogs(const std::string& action, const Value& data)
{
    if (action.empty())
        return;
    log("action = " + action);
    ObjectLog::of(data);
    log("=========");
    UserData* user = Game::getUser();
    bool isWindow = action == "winOpen" || action == "winClose";
    if (!*Settings::FLASH_LOG || (isWindow && !(user && user->needLogWindows())))
        return;
    ServerRequest{.action = "fllogs", .get = Value::record({{"act", action}}), .post = Amf3::encode(data)}
        .tell();
}

void Queries::logOnServer(const std::string& text)
{
    if (*Settings::LOG_ERRORS)
        ServerRequest{.action = "errlogs", .post = Value::record({{"amf", text}})}.tell();
}

void Queries::sendLog()
{
    if (!*Settings::CRASHLOG_SEND)
        return;
    Value get = Value::record();
    // A path request gets no account arguments, so the user is named by hand. Without a user the
    // log still goes, just without "uid".
    if (UserData* user = Game::getUser())
        get.set("uid", user->getUid());
    ByteView text = bytesOf(*GlobalSettings::log);
    // A copy, because deflate() packs its argument in place and the log itself must stay readable.
    Bytes body(text.begin(), text.end());
    if (*Settings::CRASHLOG_GZ)
        Compression::deflate(body);
    ServerRequest{.action = "crash_log.php", .get = get, .post = body, .isPath = true}.tell();
}

void Queries::saveLevel(const Value& level, OnReply callback)
{
    saveLevels(Value::record({{std::to_string(level["id"].toInt()), level}}), std::move(callback));
}

void Queries::removeLevel(int id, OnReply callback)
{
    // Uses the same script as a save, with an entry for the id that holds no level.
    saveLevels(Value::record({{std::to_string(id), ""}}), std::move(callback));
}

void Queries::saveAllLevels(OnReply callback)
{
    // All levels go in a single request, each under its own id.
    Value levels = Value::record();
    for (const auto& [id, level] : Game::getStaticData()->getLevels()->getAll())
        levels.set(id, level->toAmf());
    saveLevels(levels, std::move(callback));
}

}
