/*
 * Finds the level to play in a set and counts the wins per set. The number of wins in the player's
 * notes is the only state: levelInTurn derives the position from it, and onLevelWon moves it on.
 */
#include "server/rules/LevelTurns.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"

namespace quenbrook::server {

namespace {

constexpr int GUESTS_OF_LAND = 90;
constexpr int DIPLINGS = 99;
constexpr int HARD = 3;

std::vector<int> levelsOf(const Call& call, LevelSet set)
{
    // Owner 12 and mode 3 give 120300, so the set's levels are 120301 to 120399. The search starts
    // after the bare prefix.
    const int first = (set.owner * 100 + set.mode) * 100;
    std::vector<int> levels;
    for (auto level = call.content.levels().upper_bound(first);
         level != call.content.levels().end() && level->first < first + 100; ++level)
        levels.push_back(level->first);
    return levels;
}

int difficultyOf(const Call& call, int level)
{
    const auto found = call.content.levels().find(level);
    return found == call.content.levels().end() ? 0 : found->second["difficulty"].toInt();
}

std::string winsKey(LevelSet set)
{
    return "won:" + std::to_string(set.owner) + ":" + std::to_string(set.mode);
}

}

LevelSet guestLevels(int land, int mode)
{
    // Land 2 becomes owner 92. A land must stay below 9 to keep clear of the diplings' 99.
    return {GUESTS_OF_LAND + land, mode};
}

LevelSet diplingLevels(int kind)
{
    return {DIPLINGS, kind};
}

bool hasLevels(const Call& call, LevelSet set)
{
    return !levelsOf(call, set).empty();
}

int levelInTurn(const Call& call, LevelSet set)
{
    const std::vector<int> levels = levelsOf(call, set);
    if (levels.empty())
        throw Refused("no levels of mode " + std::to_string(set.mode) + " at " + std::to_string(set.owner));
    const size_t wins = call.player.note(winsKey(set)).toUint();
    const size_t round = wins / levels.size();
    // With three levels, wins 0 to 2 give indexes 0, 1, 2, and wins 3 to 5 give 1, 2, 0.
    return levels[(wins + round) % levels.size()];
}

void onLevelWon(Call& call, int level)
{
    // Level 120345 counts for owner 12 and mode 3, the same key that levelInTurn reads.
    const std::string wins = winsKey({level / 10000, level / 100 % 100});
    call.player.setNote(wins, call.player.note(wins).toInt() + 1);
}

bool isHard(const Call& call, int level)
{
    return difficultyOf(call, level) == HARD;
}

int levelOfDifficulty(const Call& call, LevelSet set, int difficulty)
{
    for (int level : levelsOf(call, set))
        if (difficultyOf(call, level) == difficulty)
            return level;
    return levelInTurn(call, set);
}

}
