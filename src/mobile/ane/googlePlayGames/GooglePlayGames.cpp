/*
 * Talks to the games extension by sending requests and waiting for status events. A request that
 * has handlers registers its possible outcomes by status code through await and then calls the
 * extension; onStatus looks the code up, runs the handler and afterwards updates the signed-in
 * state. The requests share the `callbacks` map and the `ane` context, which onMade creates on a
 * supported platform and which is null elsewhere. Saving a game is two such requests in a row,
 * first open and then write.
 */
#include "mobile/ane/googlePlayGames/GooglePlayGames.h"

#include "mobile/ane/frame/AneWrapper.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "platform/data/Json.h"
#include "platform/extensions/ExtensionHost.h"
#include "platform/extensions/GamesExtension.h"

namespace quenbrook {

namespace {

constexpr auto EXTENSION_ID = "com.korvani.libs.ane.PlayGames";
constexpr auto FILE_NAME = "gpg.amf";
constexpr auto WAS_SIGNED = "was_signed";

Value result(const char* text)
{
    return Value::record({{"result", text}});
}

// The description of a saved game is "and;12345": the network, then the player there.
Value readSavedGame(const Value& game)
{
    // With no ";" there is a single part, which becomes `sn`, and `muid` stays an empty Value.
    const std::vector<std::string> parts = split(game["description"].toText(), ";");
    return Value::record(
        {{"name", game["name"]}, {"sn", parts[0]}, {"muid", parts.size() > 1 ? Value(parts[1]) : Value()}});
}

}

bool GooglePlayGames::isSupported()
{
    return AneWrapper::isAndroid();
}

void GooglePlayGames::onMade()
{
    if (!isSupported())
        return;
    ane = ExtensionHost::current().createContext(EXTENSION_ID);
    if (!ane)
        return;
    // The listener is attached before START is called, so a status sent during that call already
    // finds it.
    ane->addEventListener(StatusEvent::STATUS, Callback(this, &GooglePlayGames::onStatus));
    // This is the flag that setSigned wrote at its last change. It only goes to the extension as a
    // start argument; `signedIn` stays false until a sign-in status arrives.
    const bool wasSigned = Utils::readAmf(FILE_NAME)[WAS_SIGNED].isSet();
    ane->call(GamesExtension::START, wasSigned, enableSaves);
}

Value GooglePlayGames::call(const char* function, ExtensionArguments arguments) const
{
    // Without the context this gives an empty Value, so requests that have no fail handler, such
    // as showLeaderboard, pass silently.
    return ane ? ane->callWith(function, std::move(arguments)) : Value();
}

void GooglePlayGames::await(std::vector<Outcome> outcomes)
{
    // The list of codes must be complete before the first callback is built, because each callback
    // takes its own copy. For signIn it holds the success and the fail code, so either answer
    // removes both entries.
    std::vector<std::string> codes;
    for (const Outcome& outcome : outcomes)
        codes.emplace_back(outcome.code);
    for (Outcome& outcome : outcomes)
        callbacks[outcome.code] =
            Callback(this, [this, codes, onAnswer = std::move(outcome.onAnswer)](const Value& answer) {
                // The entries are erased before the handler runs, so a handler that starts a new
                // request with the same codes keeps its new entries. The handler is copied out
                // first because erasing removes the map entry that holds it.
                const OnAnswer called = onAnswer;
                for (const std::string& code : codes)
                    callbacks.erase(code);
                called(answer);
            });
}

void GooglePlayGames::onStatus(const StatusEvent& event)
{
    const std::string code = event.code.value_or("");
    if (const auto found = callbacks.find(code); found != callbacks.end()) {
        // The callback erases its own entry, which makes `found` invalid, so it is called through
        // a copy.
        const OnAnswer callback = found->second;
        // A level that is absent or can't be parsed reaches the handler as an empty Value, so the
        // waiting request still gets its answer.
        callback(Json::parse(event.level.value_or("")).value_or(Value()));
    }
    // This runs whether or not a request waited for the code, so a sign-in status that nobody
    // asked for still updates the state.
    if (code == GamesExtension::SIGN_IN_SUCCESS)
        setSigned(true);
    else if (code == GamesExtension::SIGN_OUT_SUCCESS || code == GamesExtension::SIGN_IN_FAIL)
        setSigned(false);
}

void GooglePlayGames::setSigned(bool value)
{
    // The field and the file change before the event goes out, so its listeners read the new value
    // from isSigned().
    signedIn = value;
    Utils::writeAmf(FILE_NAME, Value::record({{WAS_SIGNED, value}}));
    dispatchEventWith(SIGN_IN_OR_OUT);
}

// The player

void GooglePlayGames::signIn(AneHandler success, AneHandler fail)
{
    if (!ane)
        return fail(result("fail"));
    // Outcomes are registered before the call, here and in the other requests, so an answer that
    // comes during the call isn't lost.
    await({{GamesExtension::SIGN_IN_SUCCESS, Callback([success] { success(result("ok")); })},
           {GamesExtension::SIGN_IN_FAIL, Callback([fail] { fail(result("fail")); })}});
    call(GamesExtension::SIGN_IN);
}

void GooglePlayGames::signOut(AneHandler success)
{
    if (!ane)
        return;
    await({{GamesExtension::SIGN_OUT_SUCCESS, Callback([success] { success(result("ok")); })}});
    call(GamesExtension::SIGN_OUT);
}

std::optional<std::string> GooglePlayGames::getUserID() const
{
    // The active player comes as JSON text, of which only `id` is used. Text that can't be parsed
    // is replaced with an empty Value before the lookup.
    const std::string player = call(GamesExtension::ACTIVE_PLAYER).text().value_or("");
    return Json::parse(player).value_or(Value())["id"].text();
}

// Achievements and boards

void GooglePlayGames::getAchievementsList(AneHandler success, AneHandler fail)
{
    if (!ane)
        return fail(Value());
    // Failure hands over an empty Value here, not a record with `result`.
    await({{GamesExtension::ACHIEVEMENTS_LOADED, Callback([success](const Value& all) {
                success(Value::record({{"all", all}}));
            })},
           {GamesExtension::ACHIEVEMENTS_LOADING_FAILED, Callback([fail] { fail(Value()); })}});
    call(GamesExtension::LOAD_ACHIEVEMENTS);
}

// From here to getPlayerStats the requests go out without await, so no handler learns how they
// ended.
void GooglePlayGames::showAchievementsUI()
{
    call(GamesExtension::SHOW_ACHIEVEMENTS);
}

void GooglePlayGames::unlockAchievement(const std::string& achievementId)
{
    call(GamesExtension::UNLOCK, {achievementId});
}

void GooglePlayGames::incrementAchievement(const std::string& achievementId, int steps)
{
    call(GamesExtension::INCREMENT, {achievementId, steps});
}

void GooglePlayGames::setStepsAchivement(const std::string& achievementId, int steps)
{
    call(GamesExtension::SET_STEPS, {achievementId, steps});
}

void GooglePlayGames::setRating(const std::string& leaderId, int score)
{
    call(GamesExtension::REPORT_SCORE, {leaderId, score});
}

void GooglePlayGames::showLeaderboard(const std::string& leaderId)
{
    call(GamesExtension::SHOW_BOARDS, {leaderId});
}

void GooglePlayGames::showAllLeaderboards()
{
    call(GamesExtension::SHOW_BOARDS);
}

void GooglePlayGames::getPlayerStats()
{
    call(GamesExtension::PLAYER_STATS);
}

// Saved games

void GooglePlayGames::saveGame(const std::string& packageName, const std::string& sn, const std::string& uid,
                               AneHandler success, AneHandler fail)
{
    if (!ane)
        return fail(result("fail"));
    // Writing has to wait until the game is open, so it is packed here and run on OPEN_SUCCESS.
    // The description joins both values in the form that readSavedGame splits again.
    auto write = [this, packageName, description = sn + ";" + uid, success, fail] {
        writeSavedGame(packageName, description, success, fail);
    };
    await({{GamesExtension::OPEN_SUCCESS, Callback(this, write)},
           {GamesExtension::OPEN_FAILED, Callback([fail] { fail(result("fail")); })}});
    call(GamesExtension::OPEN_GAME, {packageName});
}

void GooglePlayGames::writeSavedGame(const std::string& packageName, const std::string& description,
                                     AneHandler success, AneHandler fail)
{
    const OnAnswer onFail = Callback([fail] { fail(result("fail")); });
    // Both failure codes share one handler, and whichever of the three codes comes first drops the
    // other two, so only one handler runs.
    await({{GamesExtension::WRITE_SUCCESS, Callback([success] { success(result("ok")); })},
           {GamesExtension::WRITE_FAILED, onFail},
           {GamesExtension::WRITE_NOT_OPEN, onFail}});
    call(GamesExtension::WRITE_GAME, {packageName, description});
}

void GooglePlayGames::getSavedGames(AneHandler success, AneHandler fail)
{
    if (!ane)
        return fail(result("fail"));
    auto onLoaded = [success](const Value& games) {
        const Value answer = result("ok");
        // The list is set before the loop, so an account without saved games gives an empty
        // `saves`, not a missing one.
        answer.set("saves", Value::list());
        for (const Value& game : games.values())
            answer["saves"].add(readSavedGame(game));
        success(answer);
    };
    await({{GamesExtension::GAMES_LOADED, Callback(onLoaded)},
           {GamesExtension::GAMES_FAILED, Callback([fail] { fail(result("fail")); })}});
    call(GamesExtension::LOAD_GAMES);
}

}
