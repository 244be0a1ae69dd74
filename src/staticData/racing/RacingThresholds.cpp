/*
 * Reads a league's thresholds from a list and finds the one a score has reached or heads for. The
 * lookups take the first match from one end, so the counts must rise along the list. Returned
 * pointers lead into the vector and last while it stays unchanged.
 */
#include "staticData/racing/RacingThresholds.h"

#include "platform/base/Take.h"

#include <algorithm>
#include <ranges>

namespace quenbrook {

namespace {

template <typename Range>
const RacingThreshold* firstOf(Range&& thresholds, auto isWanted)
{
    auto found = std::ranges::find_if(thresholds, isWanted);
    return found == thresholds.end() ? nullptr : &*found;
}

}

RacingThreshold::RacingThreshold(int leagueId, const Value& record, int index)
{
    // Without a count the index stays 0, so no lookup by index from 1 up finds the record.
    if (!take(record, "cnt", count))
        return;
    this->index = index;
    this->leagueId = leagueId;
}

RacingThresholds::RacingThresholds(int leagueId, const Value& list)
{
    for (const std::string& key : list.keysByNumber())
        if (const int index = Value(key).toInt(); index > 0)
            all.emplace_back(leagueId, list[key], index);
}

const RacingThreshold* RacingThresholds::getNextThresholdByScore(int score) const
{
    // With counts 10 and 20, a score of 10 gives the first here and in the reverse search too; 11
    // gives the second.
    return firstOf(all, [score](const auto& threshold) { return score <= threshold.getCount(); });
}

const RacingThreshold* RacingThresholds::getPreviousThresholdByScore(int score) const
{
    return firstOf(all | std::views::reverse,
                   [score](const auto& threshold) { return score >= threshold.getCount(); });
}

const RacingThreshold* RacingThresholds::getThresholdByIndex(int index) const
{
    return firstOf(all, [index](const auto& threshold) { return threshold.getIndex() == index; });
}

}
