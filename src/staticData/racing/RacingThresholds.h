#pragma once

#include "platform/base/Value.h"

#include <vector>

namespace quenbrook {

// So many stars earn the members of a community a reward.
class RacingThreshold {
public:
    RacingThreshold(int leagueId, const Value& record, int index);

    int getCount() const { return count; }
    // From 1.
    int getIndex() const { return index; }
    int getLid() const { return leagueId; }

private:
    int count = 0;
    int index = 0;
    int leagueId = 0;
};

// The thresholds of a league for one number of active members, in rising order.
class RacingThresholds {
public:
    RacingThresholds() = default;
    // The thresholds are numbered from 1.
    RacingThresholds(int leagueId, const Value& list);

    const std::vector<RacingThreshold>& getAll() const { return all; }
    size_t length() const { return all.size(); }
    // The stars of the last one, 0 without any.
    int getMaxCount() const { return all.empty() ? 0 : all.back().getCount(); }

    // None when the score is beyond them all, or below.
    const RacingThreshold* getNextThresholdByScore(int score) const;
    const RacingThreshold* getPreviousThresholdByScore(int score) const;
    const RacingThreshold* getThresholdByIndex(int index) const;

private:
    std::vector<RacingThreshold> all;
};

}
