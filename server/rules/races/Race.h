#pragma once

#include "platform/base/Value.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace quenbrook::server {

class Store;

// When the race of a week is run, and which discipline of the pets counts in it.
struct RaceTime {
    // Since 5 January 1970. Clients know the race time by this number.
    int week;
    int64_t start;
    int64_t end;
    int discipline;

    bool isOn(int64_t now) const { return now >= start && now < end; }
};
RaceTime raceTimeOf(int week);
// The one that runs, or the next.
RaceTime raceTimeAt(int64_t now);

// Communities of one league that run against each other for a week. Each has {nm, img, company: made-up
// members}; those of players also {since: when it came in, slots: the board, members, place: once the race is
// over}.
//
// A member is {pet, lvl: of the pet, tasks: a list, bought: task slots}, and afterwards what `RacePrizes.h`
// adds. A task has the fields that clients read, such as `prg`, its progress.
class Race {
public:
    static std::optional<Race> find(Store& store, int64_t id);
    static Race add(Store& store, int week, int league);

    Race(int64_t id, Value record) : id(id), record(std::move(record)) {}
    void save(Store& store) const;

    int league() const { return record["lid"].toInt(); }
    RaceTime time() const { return raceTimeOf(record["week"].toInt()); }

    // In the order of their places at the start.
    std::vector<int64_t> communities() const;
    Value community(int64_t id) const { return record["cmmnts"][id]; }
    // Takes the place of another one, or a new place.
    void seat(int64_t id, const Value& community, int64_t insteadOf = 0) const;
    // Nobody plays for it.
    bool isMadeUp(int64_t community) const { return !this->community(community).has("members"); }
    Value member(int64_t community, int64_t player) const
    {
        return this->community(community)["members"][player];
    }
    // As many as run for the largest community of players.
    int size() const;

    const int64_t id;

private:
    Value record;
};

}
