/*
 * Starts and ends levels, both those of places and the fights with diplings, which a call with
 * `mt` chooses. A start takes energy and boosts and leaves the note `try` with target, level and
 * energy. An end must name the same target and bring a matching check value; finish then clears
 * the note, so one start allows one result. A win gets its energy back and is paid and counted for
 * boards, offers and races, while a loss returns early.
 */
#include "platform/base/Text.h"
#include "platform/data/Digest.h"
#include "server/Settings.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Adverts.h"
#include "server/rules/Buffs.h"
#include "server/rules/Diplings.h"
#include "server/rules/Energy.h"
#include "server/rules/FortuneWheel.h"
#include "server/rules/Items.h"
#include "server/rules/LevelSeries.h"
#include "server/rules/LevelTurns.h"
#include "server/rules/OfferClaims.h"
#include "server/rules/OfferGoals.h"
#include "server/rules/Offers.h"
#include "server/rules/Places.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Rewards.h"
#include "server/rules/WeekBoards.h"
#include "server/rules/races/RaceTasks.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace quenbrook::server {

namespace {

const std::string WIN_WINDOW = "GameWinWindow";
constexpr int COLOUR_BOMB = 1002;
constexpr int LAST_COLOUR = 6;
// Whatever a level reports beyond this wasn't played: of each colour, of each other kind, and colour bombs.
constexpr int MOST_OF_COLOUR = 500;
constexpr int MOST_OF_KIND = 150;
constexpr int MOST_COLOUR_BOMBS = 20;
// Nobody wins faster for long. The clocks of devices don't count, and some wins may have waited for the
// network.
constexpr int64_t SHORTEST_LEVEL = 10;
constexpr int64_t WINS_AT_ONCE = 30;

// A number that the content lacks ends in a refusal, so callers can read the record without
// checking it.
Value levelRecord(const Call& call, int level)
{
    const auto found = call.content.levels().find(level);
    if (found == call.content.levels().end())
        throw Refused("there is no level " + std::to_string(level));
    return found->second;
}

Value levelOn(const Call& call, int place)
{
    return levelRecord(call, call.player.get("maps", "lid:" + std::to_string(place)).toInt());
}

// What the place pays, and more of it while a buff lasts.
Value prizeOf(const Call& call, int place)
{
    const int bundle = call.content.entry("locations", place)["rwrd"].toInt();
    // The bonuses are written into the prize, so it has to be a copy; otherwise the raised amounts
    // would end up in the content.
    Value prize = call.content.entry("flash_drops", bundle).deepCopy();
    auto raise = [&](int item, double bonus) {
        const int count = prize[item].toInt();
        // Rounded up, so that even a small bonus brings something: 25 coins with a bonus of 0.1
        // get ceil(2.5) = 3 more.
        prize.set(item, count + static_cast<int>(std::ceil(count * bonus)));
    };
    raise(COINS, moneyBonus(call.player, call.now));
    raise(EXPERIENCE, experienceBonus(call.player, call.now));
    return prize;
}

int mostOf(int kind)
{
    // Asked for first, since 1002 would otherwise pass as one of the other kinds and get 150.
    if (kind == COLOUR_BOMB)
        return MOST_COLOUR_BOMBS;
    return kind <= LAST_COLOUR ? MOST_OF_COLOUR : MOST_OF_KIND;
}

// "stars:score" and what the level reports, as far as a level can hold it.
LevelResult resultOf(const Call& call)
{
    const int stars = Value(split(call.text("score"), ":").at(0)).toInt();
    const Value report = call.body()["sts"], collected = Value::record();
    // Each count is held between 0 and the most for its kind: 900 of colour 3 become 500, and -4
    // become 0.
    for (const auto& [kind, count] : report["collected"].entries())
        collected.set(kind, std::clamp(count.toInt(), 0, mostOf(Value(kind).toInt())));
    return {std::clamp(stars, 0, 3), collected, std::clamp(report["diamonds"].toInt(), 0, MOST_OF_COLOUR)};
}

// `played` is when the wins so far could have been played one after the other.
void checkPace(Call& call)
{
    // Limits what a pause can save up to 300 seconds, or 30 wins. At 1000 this is 700: after a
    // long pause the first win is booked as 710 and a thirtieth in the same second as 1000, which
    // still passes. The next would be 1010 and is refused.
    const int64_t earliest = call.now - SHORTEST_LEVEL * WINS_AT_ONCE;
    const int64_t kept = call.player.note("played").toUint();
    // One that lies ahead is from another clock.
    const int64_t played = SHORTEST_LEVEL + (kept > call.now ? earliest : std::max(kept, earliest));
    if (played > call.now)
        throw Refused("nobody plays so fast");
    call.player.setNote("played", played);
}

// Sums the counts in place: {1: 5} with {1: 2, 7: 1} added becomes {1: 7, 7: 1}. The const on
// `items` covers the handle, not the record behind it.
void addTo(const Value& items, const Value& more)
{
    for (const auto& [item, count] : more.entries())
        items.set(item, items[item].toInt() + count.toInt());
}

void countColourBombs(Call& call, const LevelResult& result)
{
    countOnBoard(call, Board::RAINBOWS, collectedOf(result.collected, COLOUR_BOMB, COLOUR_BOMB));
}

void payWin(Call& call, int place, int mode, const Value& level)
{
    const LevelResult result = resultOf(call);
    const std::string wins = "w:" + std::to_string(place);
    call.player.set("stsmaps", wins, call.player.get("stsmaps", wins).toInt() + 1);

    const int chest = level["difficulty"].toInt();
    const Value found = openChest(call, chest);
    // What countWin returns joins the chest before the reply is built, so the client is shown the
    // same items that are given at the end.
    addTo(found, countWin(call, place, mode, result));
    countWinForOffers(call, result, mode);
    countWinForRace(call, mode, result);
    call.player.set("maprwrds", "chst", chest);
    call.reply.set("maprwrd", Value::record({{"item", found}}));
    const Value prize = prizeOf(call, place);
    call.player.giveInWindow(WIN_WINDOW, prize);
    countOnBoard(call, Board::COINS, prize[COINS].toInt());
    countOnBoard(call, Board::EXPERIENCE, prize[EXPERIENCE].toInt());
    countOnBoard(call, Board::CHESTS);
    countColourBombs(call, result);
    offerDoubling(call, DOUBLE_WIN, place, prize);
    call.player.giveInWindow(WIN_WINDOW, found);
}

// "land:spot:kind"
std::string diplingIn(const Call& call)
{
    // With area 2, id 5 and mt 13 this is "2:5:13". The start stores it as the target and the end
    // builds it again, so both need the same form.
    return call.text("area") + ":" + call.text("id") + ":" + call.text("mt");
}

// Nobody is taught a lesson twice.
Value withNewLesson(Call& call, const Value& level)
{
    const Value lesson = level["show_tutor"];
    const std::string note = "taught:" + lesson.text().value_or("");
    if (!lesson.isPresent())
        return level;
    if (!call.player.note(note).isPresent()) {
        call.player.setNote(note, 1);
        return level;
    }
    // The lesson is cut from a copy, as the level's record in the content has to keep it.
    const Value known = level.deepCopy();
    known.remove("show_tutor");
    return known;
}

// The client lists them all: those that buffs bring are free.
void takeBoosts(Call& call)
{
    if (!call.has("boosts"))
        return;
    const Value free = boostsOfBuffs(call);
    // With one free boost 5, "5:5:7" uses up the free one for the first 5, while the second 5 and
    // the 7 go through useBoost.
    for (const std::string& boost : split(call.text("boosts"), ":"))
        if (const int left = free[boost].toInt(); left > 0)
            free.set(boost, left - 1);
        else
            useBoost(call, Value(boost).toInt());
}

// Takes energy and boosts, and remembers what is played. `target` is a place or a dipling.
void begin(Call& call, const std::string& target, const Value& level, int energy)
{
    takeEnergy(call.player, energy, call.now);
    takeBoosts(call);
    call.player.set("mapstrt", call.player.get("mapstrt").toInt() + 1);
    // There is one note for one attempt: another start overwrites it, and the earlier level can't
    // be ended any more. The energy is kept so that a win returns what this start took.
    call.player.setNote("try",
                        Value::record({{"target", target}, {"level", level["id"]}, {"energy", energy}}));
    call.reply.set("level_data", withNewLesson(call, level));
    promiseForOneTry(call, level);
    tellHeldOffers(call);
    putMovesOnWheel(call, true);
}

// The level that was won, or none. A win gives the energy back.
std::optional<int> finish(Call& call, const std::string& target)
{
    const Value attempt = call.player.note("try");
    if (!attempt.isPresent() || attempt["target"].toText() != target)
        throw Refused("this level was not started");
    const std::string result = call.text("rs");
    // The level comes from the note, not from the client. For level 57 with the result "1", the
    // digest runs over "571" and the salt.
    const std::string check = Digest::md5(attempt["level"].toText() + result + call.settings.resultSalt);
    if (call.body()["s"].toText() != check)
        throw Refused("the result has a wrong check value");

    // Cleared before win and loss part ways, so either outcome uses up the attempt.
    call.player.setNote("try", {});
    putMovesOnWheel(call, false);
    // Whatever isn't "1" is a loss, and its energy stays spent.
    if (result != "1")
        return std::nullopt;
    checkPace(call);
    payForOneTry(call);
    returnEnergy(call.player, attempt["energy"].toInt(), call.now);
    return attempt["level"].toInt();
}

void startFight(Call& call)
{
    const std::string dipling = diplingIn(call);
    if (!isVisiting(call, dipling))
        throw Refused("this dipling is not there");
    const int kind = call.number("mt");
    const Value level = levelRecord(call, levelInTurn(call, diplingLevels(kind)));
    // With `info` the client learns the difficulty and stops here, before energy is taken or an
    // attempt noted.
    if (call.has("info"))
        return void(call.reply.set("level_dif", level["difficulty"]));
    begin(call, dipling, level, call.content.entry("mnstrs", kind)["energy"].toInt());
}

void endFight(Call& call)
{
    const std::string dipling = diplingIn(call);
    // After a loss nothing below runs, so the dipling isn't sent home.
    const std::optional<int> won = finish(call, dipling);
    if (!won)
        return;
    const int kind = call.number("mt");
    const LevelResult result = resultOf(call);
    onLevelWon(call, *won);
    sendDiplingHome(call, dipling);
    call.player.giveInWindow("MonsterOutWindow", lootOf(call, kind));
    offerDoubling(call, DOUBLE_FIGHT, kind, coinsOf(call, kind));
    countFight(call, kind, result);
    countFightForRace(call, kind, result);
    countOnBoard(call, Board::DIPLINGS);
    countColourBombs(call, result);
    countFightForOffers(call, result);
    callQuestDiplings(call, dipling);
}

}

void startLevel(Call& call)
{
    if (call.has("mt"))
        return startFight(call);
    if (!call.has("mapid"))
        return;
    const int place = call.number("mapid");
    if (!isOpen(call, place))
        throw Refused("this place is closed");

    // A quest may ask for a mode of its own.
    const int series = seriesLevel(call, place);
    const int mode = call.number("smode");
    // The mode in `smode` counts if no series holds the place, and if it is new to the place,
    // playable there and wanted by the quest. Otherwise it is passed over without an error.
    const bool isForced = series == 0 && mode > 0 && mode != modeOf(call, place) &&
                          isPlayable(call, place, mode) && mode == questMode(call, place, true);
    const Value level = series > 0 ? levelRecord(call, series)
                        : isForced ? levelRecord(call, levelInTurn(call, {place, mode}))
                                   : levelOn(call, place);
    if (call.has("info"))
        return void(call.reply.set("level_dif", level["difficulty"]));
    // Set after the `info` answer, so that merely asking doesn't change the place's mode.
    if (isForced)
        setMode(call, place, mode);
    // The client plays the level that it was told for the place. One of a series leaves no trace here.
    const std::string name = std::to_string(place);
    call.player.tell("maps", "id:" + name, 1);
    call.player.tell("maps", "lid:" + name, level["id"]);
    begin(call, name, level, energyFor(call, place));
}

void endLevel(Call& call)
{
    if (call.has("mt"))
        return endFight(call);
    if (!call.has("mapid"))
        return;
    const int place = call.number("mapid");
    const int series = seriesLevel(call, place);
    // Has to be read before finish, which clears the note. A series that came up after the start
    // doesn't match the noted level, and the win then counts for the place.
    const bool isOfSeries = series > 0 && call.player.note("try")["level"].toInt() == series;
    const int mode = isOfSeries ? seriesMode(call) : modeOf(call, place);
    const std::optional<int> won = finish(call, std::to_string(place));
    // A series hears of losses too, so this stands before the early return.
    if (isOfSeries)
        moveSeries(call, won.has_value());
    if (!won)
        return;
    payWin(call, place, mode, levelRecord(call, *won));
    // A win in a series skips moveOn, as the place's own level wasn't the one played.
    if (!isOfSeries)
        moveOn(call, place, *won);
    callQuestDiplings(call);
    countWinForDiplings(call, call.content.entry("locations", place)["grp"].toInt());
}

}
