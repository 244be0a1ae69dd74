#include "server/rules/WeekBoards.h"

#include "server/actions/Call.h"
#include "server/community/People.h"
#include "server/content/Content.h"
#include "server/rules/Rewards.h"
#include "server/store/Store.h"

#include <algorithm>
#include <map>

namespace quenbrook::server {

namespace {

using Entry = ScoreTable::Entry;

constexpr int64_t DAY = 86400;
constexpr int64_t WEEK = 7 * DAY;
constexpr int64_t FIRST_MONDAY = 4 * DAY;
constexpr int64_t SHOWN = 10;
constexpr int LAST_PRIZE = 3;
constexpr int PRIZES = 30300;
constexpr int LEGEND_PRIZE = 30304;
constexpr int64_t WEEKS_OF_LEGEND = 12;
// The player's state: has been a legend, and has not yet had the cake for it.
constexpr int WAS_LEGEND = 1;
constexpr int NEW_LEGEND = 2;
constexpr auto LEGEND = "legend";
// A note of prizes of earlier weeks that the player hasn't taken, {board: bundles}. They come with the next one.
constexpr auto OLDER = "boardPrizes";

// What somebody does in a day who wins eighteen levels and fights four duels.
const std::map<Board, double> A_DAY = {{Board::EXPERIENCE, 260}, {Board::RAINBOWS, 24}, {Board::CHESTS, 20},
                                       {Board::DIPLINGS, 4},     {Board::DUELS, 2},     {Board::COINS, 560}};

int64_t weekOf(int64_t now)
{
    return (now - FIRST_MONDAY) / WEEK;
}

int64_t startOf(int64_t week)
{
    return FIRST_MONDAY + week * WEEK;
}

// The same for the same three numbers, between 0 and 1.
double chanceOf(int64_t week, int board, int64_t player)
{
    return Random(static_cast<uint64_t>((week * 64 + board) * 1000003 + player)).next();
}

// Nobody plays at night.
double shareOfDay(int64_t seconds)
{
    constexpr double MORNING = 7 * 3600;
    constexpr double EVENING = 22 * 3600;
    return std::clamp((static_cast<double>(seconds) - MORNING) / (EVENING - MORNING), 0.0, 1.0);
}

Entry madeUpEntry(int64_t player, const Value& known, int64_t week, int board, int64_t now)
{
    const int64_t played = std::min(now - startOf(week), WEEK);
    const double days = static_cast<double>(played / DAY) + shareOfDay(played % DAY);
    const double chance = chanceOf(week, board, player);
    const double score = A_DAY.at(Board(board)) * known["pace"].toReal() * (0.6 + 0.8 * chance) * days;
    return {player, static_cast<int64_t>(score), startOf(week) + static_cast<int64_t>(chance * 1e5)};
}

// Higher scores first; of equal ones who came later, as clients sort them.
bool isBetter(const Entry& one, const Entry& other)
{
    return std::pair(one.score, one.time) > std::pair(other.score, other.time);
}

std::vector<Entry> standings(Call& call, int64_t week, int board)
{
    std::vector<Entry> all = call.store.scores().best(week, board, SHOWN);
    for (const auto& [id, known] : call.content.table("players").entries())
        if (const Entry entry = madeUpEntry(Value(id).toInt(), known, week, board, call.now); entry.score > 0)
            all.push_back(entry);
    std::ranges::sort(all, isBetter);
    return all;
}

std::vector<int> boards(const Call& call)
{
    std::vector<int> ids;
    for (const Value& board : call.content.entries("top"))
        ids.push_back(board["id"].toInt());
    return ids;
}

// None for who is gone.
Value shown(Call& call, const Entry& entry)
{
    const Value card = cardOf(call, entry.player);
    if (!card.isPresent())
        return {};
    const std::string lastName = card["ln"].toText();
    return Value::record({{"uid", card["uid"]},
                          {"un", card["fn"].toText() + (lastName.empty() ? "" : " " + lastName)},
                          {"avatar", card["ava"]},
                          {"val", entry.score}});
}

// Three points for a first place, two for a second. Of equal players the one with the better first board.
std::optional<Entry> legendOf(Call& call, int64_t week)
{
    std::vector<Entry> candidates;
    for (const int board : boards(call)) {
        const std::vector<Entry> best = standings(call, week, board);
        for (size_t place = 0; place < LAST_PRIZE && place < best.size(); ++place) {
            auto known = std::ranges::find(candidates, best[place].player, &Entry::player);
            if (known == candidates.end())
                known = candidates.insert(known, {best[place].player, 0, 0});
            known->score += LAST_PRIZE - static_cast<int64_t>(place);
        }
    }
    const auto legend = std::ranges::max_element(candidates, {}, &Entry::score);
    return legend == candidates.end() ? std::nullopt : std::optional(*legend);
}

Value legends(Call& call)
{
    Value all = Value::record();
    const int64_t present = weekOf(call.now);
    for (int64_t week = present - WEEKS_OF_LEGEND; week < present; ++week)
        if (const std::optional<Entry> legend = legendOf(call, week))
            if (const Value entry = shown(call, *legend); entry.isPresent())
                all.set(startOf(week + 1), entry);
    return all;
}

// A score and when it was reached.
std::string textOf(const Entry& entry)
{
    return std::to_string(entry.score) + "." + std::to_string(entry.time);
}

// {pay3: place, val3: score, top3: 1, legend: state}
Value results(const Call& call)
{
    const Value kept = call.player.note("boards");
    return kept.isPresent() ? kept.deepCopy() : Value::record();
}

void keepOlder(Call& call, const std::string& board, int bundle)
{
    const Value older = call.player.note(OLDER);
    const Value all = older.isPresent() ? older : Value::record();
    all.set(board, (all.has(board) ? all[board] : Value::list()).add(bundle));
    call.player.setNote(OLDER, all);
}

void payWithOlder(Call& call, const std::string& board, int bundle)
{
    keepOlder(call, board, bundle);
    const Value older = call.player.note(OLDER);
    for (const Value& waiting : older[board].values())
        giveBundle(call, waiting.toInt());
    older.remove(board);
}

// Once the last week in which the player scored is over, its places are final.
void closeWeek(Call& call)
{
    const Value open = call.player.note("boardWeek");
    const int64_t week = open.toInt();
    if (!open.isPresent() || week >= weekOf(call.now))
        return;
    const Value won = results(call);
    for (const int board : boards(call)) {
        const std::vector<Entry> best = standings(call, week, board);
        const auto own = std::ranges::find(best, call.id, &Entry::player);
        const int64_t place = own - best.begin() + 1;
        if (own == best.end() || place > LAST_PRIZE)
            continue;
        const std::string id = std::to_string(board);
        if (const int before = won["pay" + id].toInt(); before > 0)
            keepOlder(call, id, PRIZES + before);
        won.set("pay" + id, place).set("val" + id, textOf(*own)).set("top" + id, 1);
    }
    if (const std::optional<Entry> legend = legendOf(call, week); legend && legend->player == call.id) {
        if (won[LEGEND].toInt() == NEW_LEGEND)
            keepOlder(call, LEGEND, LEGEND_PRIZE);
        won.set(LEGEND, NEW_LEGEND);
    }
    call.player.setNote("boards", won);
    call.player.setNote("boardWeek", {});
}

void addUser(Call& call)
{
    if (!call.reply["user"].isPresent())
        call.reply.set("user", Value::record());
}

}

void countOnBoard(Call& call, Board board, int64_t count)
{
    if (count <= 0)
        return;
    closeWeek(call);
    const int64_t week = weekOf(call.now);
    call.store.scores().add(week, static_cast<int>(board), call.id, count, call.now);
    call.player.setNote("boardWeek", week);
}

void tellBoards(Call& call)
{
    closeWeek(call);
    const int64_t week = weekOf(call.now);
    const Value leaders = Value::record();
    for (const int board : boards(call))
        if (const std::vector<Entry> best = standings(call, week, board); !best.empty())
            leaders.set(board, shown(call, best.front()));
    addUser(call);
    call.reply.set("weektop", results(call));
    call.reply.set("top", Value::record({{"legend", legends(call)},
                                         {"week", Value::record({{"list", leaders},
                                                                 {"tm", startOf(week + 1)}})}}));
}

void tellBoard(Call& call, int board)
{
    if (!A_DAY.contains(Board(board)))
        throw Refused("there is no such board");
    const std::vector<Entry> best = standings(call, weekOf(call.now), board);
    const Value list = Value::record();
    for (size_t place = 0; place < best.size() && place < SHOWN; ++place) {
        // Clients know entries by their times.
        int64_t time = best[place].time;
        while (list.has(time))
            --time;
        if (const Value entry = shown(call, best[place]); entry.isPresent())
            list.set(time, entry);
    }
    addUser(call);
    call.reply.set("curtop", Value::record({{std::to_string(board), list}}));

    const Entry own = call.store.scores().of(weekOf(call.now), board, call.id);
    if (own.score == 0)
        return;
    const auto better = std::ranges::count_if(best, [&](const Entry& entry) { return isBetter(entry, own); });
    call.reply.set("top" + std::to_string(board),
                   Value::record({{"rank", better + 1}, {"score", textOf(own)}}));
}

void payPlace(Call& call, int board)
{
    const Value won = results(call);
    const std::string id = std::to_string(board);
    const int place = won["pay" + id].toInt();
    if (place == 0)
        throw Refused("no prize waits on board " + id);
    won.remove("pay" + id);
    won.remove("val" + id);
    call.player.setNote("boards", won);
    payWithOlder(call, id, PRIZES + place);
}

void payLegend(Call& call)
{
    const Value won = results(call);
    if (won[LEGEND].toInt() != NEW_LEGEND)
        throw Refused("no legend's prize waits");
    won.set(LEGEND, WAS_LEGEND);
    call.player.setNote("boards", won);
    payWithOlder(call, LEGEND, LEGEND_PRIZE);
}

}
