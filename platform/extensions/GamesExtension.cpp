/*
 * Plays a games service over one file that keeps achievements, scores and saved games. Reading
 * decodes the file afresh and a write stores it whole, so there is no copy in memory to fall out
 * of step. The signed-in flag and the name of the open game live in the object and are not stored.
 * Results go out as messages or on a screen, except the active player, who is returned as JSON.
 */
#include "platform/extensions/GamesExtension.h"

#include "platform/data/Amf3.h"
#include "platform/data/Json.h"
#include "platform/data/LoginToken.h"
#include "platform/extensions/NativeScreen.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr auto FILE_NAME = "device/games.amf";
constexpr auto SERVICE = "gpg";
constexpr auto PLAYER_NAME = "Player One";

// The game's server takes it as a proof.
std::string playerId()
{
    return LoginToken::make(SERVICE, "player-one", Runtime::current().facts().key("networkKey"));
}

// {achievements: {id: steps}, boards: {id: score}, games: {name: description}}
Value readService()
{
    const FileContent file = Runtime::current().files().storage().read(FILE_NAME);
    std::optional<Value> kept = file.isPresent() ? Amf3::decode(file.bytes) : std::nullopt;
    const Value service = kept && kept->isRecord() ? *kept : Value::record();
    // Fills in parts that are missing or no records, so callers can index all three without
    // checks, even before the first write.
    for (const char* part : {"achievements", "boards", "games"})
        if (!service[part].isRecord())
            service.set(part, Value::record());
    return service;
}

void writeEntry(const char* part, const std::string& id, const Value& entry)
{
    // The part is changed inside the record just read, then everything is written back, so the
    // other parts stay as they were. An entry with the same id is replaced.
    const Value service = readService();
    service[part].set(id, entry);
    Runtime::current().files().storage().write(FILE_NAME, Amf3::encode(service));
}

void show(const std::string& title, const Value& entries)
{
    std::string text = title;
    for (const auto& [name, number] : entries.entries())
        text += "\n" + name + ": " + number.toText();
    NativeScreen::ask(text, {"Close"}, {});
}

}

bool GamesExtension::opensScreen(std::string_view function) const
{
    return function == SIGN_IN || function == SHOW_ACHIEVEMENTS || function == SHOW_BOARDS;
}

Value GamesExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    // Converted up front for all branches: a missing or non-text id is empty, a missing number is
    // 0.
    const std::string id = textAt(arguments, 0);
    const int number = arguments.size() > 1 ? arguments[1].toInt() : 0;
    // START signs in without a question, and only when its first argument is set.
    if (function == START && !arguments.empty() && arguments[0].isSet())
        signIn();
    else if (function == SIGN_IN)
        askToSignIn();
    else if (function == SIGN_OUT)
        signOut();
    else if (function == ACTIVE_PLAYER && isSigned)
        return Json::write(Value::record({{"id", playerId()}, {"name", PLAYER_NAME}}));
    else if (function == LOAD_ACHIEVEMENTS)
        tellAchievements();
    else if (function == SHOW_ACHIEVEMENTS)
        show("Achievements", readService()["achievements"]);
    else if (function == UNLOCK || function == SET_STEPS)
        count(id, function == UNLOCK ? 1 : number, false);
    else if (function == INCREMENT)
        count(id, number, true);
    else if (function == REPORT_SCORE)
        writeEntry("boards", id, number);
    else if (function == SHOW_BOARDS)
        show("Leaderboards", readService()["boards"]);
    else if (function == OPEN_GAME)
        context.send(OPEN_SUCCESS, openGame = id);
    else if (function == WRITE_GAME)
        write(id, textAt(arguments, 1));
    else if (function == LOAD_GAMES)
        tellGames();
    // Also the answer to ACTIVE_PLAYER while nobody is signed in.
    return {};
}

void GamesExtension::askToSignIn()
{
    // The context owns this object, so the check comes before any member is touched.
    auto onChoice = [this, watched = Weak(&context)](int choice) {
        if (!watched.alive())
            return;
        if (choice == 0)
            signIn();
        else
            context.send(SIGN_IN_FAIL, std::nullopt);
    };
    NativeScreen::ask("Sign in to the games service?", {std::string("As ") + PLAYER_NAME, "Cancel"},
                      Callback(onChoice));
}

void GamesExtension::signIn()
{
    isSigned = true;
    context.send(SIGN_IN_SUCCESS, std::nullopt);
}

void GamesExtension::signOut()
{
    isSigned = false;
    context.send(SIGN_OUT_SUCCESS, std::nullopt);
}

void GamesExtension::count(const std::string& achievement, int steps, bool isAdded)
{
    // With 3 steps kept, INCREMENT by 2 writes 5, while SET_STEPS to 2 writes 2 and UNLOCK writes
    // 1, whatever was there.
    const int before = isAdded ? readService()["achievements"][achievement].toInt() : 0;
    writeEntry("achievements", achievement, before + steps);
}

void GamesExtension::tellAchievements()
{
    // With no achievements kept the message still goes out, carrying an empty list.
    const Value all = Value::list();
    for (const auto& [id, steps] : readService()["achievements"].entries())
        all.add(Value::record({{"achievementId", id}, {"currentSteps", steps}}));
    context.send(ACHIEVEMENTS_LOADED, Json::write(all));
}

void GamesExtension::write(const std::string& game, const std::string& description)
{
    // Only the game opened last can be written. On a mismatch nothing is stored, and the name goes
    // back with the failure code.
    if (game != openGame)
        return context.send(WRITE_NOT_OPEN, game);
    writeEntry("games", game, description);
    context.send(WRITE_SUCCESS, game);
}

void GamesExtension::tellGames()
{
    const Value all = Value::list();
    for (const auto& [name, description] : readService()["games"].entries())
        all.add(Value::record({{"name", name}, {"description", description}}));
    context.send(GAMES_LOADED, Json::write(all));
}

}
