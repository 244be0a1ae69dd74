#include "server/rules/DuelRuns.h"

#include "platform/data/Amf3.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/store/Store.h"

#include <algorithm>
#include <limits>
#include <utility>
#include <vector>

namespace quenbrook::server {

namespace {

// Much more than any board gives in the moves of a duel.
constexpr int MOST_ON_A_LEVEL = 1'000'000;
// Of 600 levels, played with many boosts, the best move brought 13,600 points, and the best run 170,000.
constexpr int MOST_OF_A_MOVE = 50'000;
constexpr int MOST_OF_A_RUN = 500'000;
constexpr int LONGEST_DUEL = 60;
// It takes two of them.
constexpr size_t LARGEST_RUN = 8 << 10;

struct Opponent {
    Value player;
    Value run;
    int total;
};

// Those that a new player may meet.
size_t weaker(size_t count)
{
    return std::max<size_t>(1, count * 2 / 3);
}

// A run has no points before a level's first move: what a boost brought there comes with that move.
Value scoresOf(const Value& report)
{
    Value scores = Value::list();
    for (const Value& total : report["scoreByMoves"].values())
        scores.add(scores.size() == 0 ? 0 : std::clamp(total.toInt(), 0, MOST_ON_A_LEVEL));
    return scores;
}

}

int totalOf(const Value& run, int turns)
{
    const Value levels = run["scs"];
    int total = 0;
    for (int mult = 1; turns > 0;) {
        const int before = turns;
        for (const Value& scores : levels.values()) {
            const int moves = std::min(turns, static_cast<int>(scores.size()) - 1);
            if (moves > 0) {
                total += (scores[moves].toInt() - scores[0].toInt()) * mult;
                turns -= moves;
            }
            ++mult;
        }
        // Back at the first level its start takes the time of a move.
        if (turns == before)
            return total;
        --turns;
    }
    return total;
}

bool isPlayable(const Value& run)
{
    if (Amf3::encode(run).size() > LARGEST_RUN)
        return false;
    for (const Value& scores : run["scs"].values()) {
        int before = 0;
        for (const Value& total : scores.values()) {
            const int gain = total.toInt() - std::exchange(before, total.toInt());
            if (total.toInt() < 0 || gain < 0 || gain > MOST_OF_A_MOVE)
                return false;
        }
    }
    return totalOf(run, LONGEST_DUEL) <= MOST_OF_A_RUN;
}

Value findOpponent(Call& call, int turns, bool isNew)
{
    const std::vector<std::string> courses = call.content.table("duels").keys();
    const int course = Value(call.random.pick(courses)).toInt();
    std::vector<Opponent> opponents;
    for (const Value& run : call.content.table("duels")[course]["runs"].values())
        opponents.push_back(
            {call.random.pick(call.content.table("players").keys()), run, totalOf(run, turns)});
    for (const DuelTable::Run& kept : call.store.duels().find(course, call.id))
        if (!isPlayable(kept.run))
            call.store.duels().remove(kept.id);
        else if (kept.run["turns"].toInt() >= turns)
            opponents.push_back({kept.player, kept.run, totalOf(kept.run, turns)});
    std::ranges::stable_sort(opponents, {}, &Opponent::total);
    if (isNew)
        opponents.resize(weaker(opponents.size()));
    const Opponent& found =
        opponents[static_cast<size_t>(call.random.whole(0, static_cast<int>(opponents.size()) - 1))];
    return Value::record({{"course", course}, {"player", found.player}, {"run", found.run}});
}

Value runOf(const Call& call, int course, const Value& reports)
{
    const Value levels = call.content.table("duels")[course]["levels"];
    Value scores = Value::list(), items = Value::list(), boosts = Value::record();
    int turns = 0;
    size_t place = 0;
    for (const Value& report : reports.values()) {
        if (!report["lid"].equalsLoosely(levels[place++ % levels.size()]))
            throw Refused("this is another duel's level");
        const Value played = scoresOf(report);
        turns += std::max(0, static_cast<int>(played.size()) - 1);
        for (const auto& [item, count] : report["items"].entries())
            boosts.set(item, boosts[item].toInt() + count.toInt());
        // Whoever meets the run reads one lap, again and again.
        if (place > levels.size())
            continue;
        scores.add(played);
        items.add(report["itemsByMoves"]);
    }
    return Value::record({{"scs", scores}, {"its", items}, {"bd", boosts}, {"turns", turns}});
}

int earnedIn(const Value& reports)
{
    int64_t total = 0;
    int mult = 0;
    for (const Value& report : reports.values()) {
        const std::vector<Value> scores = report["scoreByMoves"].values();
        const int reached = scores.empty() ? 0 : scores.back().toInt();
        total += int64_t{++mult} * std::clamp(reached, 0, MOST_ON_A_LEVEL);
    }
    return static_cast<int>(std::min<int64_t>(total, std::numeric_limits<int>::max()));
}

}
