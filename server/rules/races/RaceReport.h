#pragma once

#include "server/rules/races/Race.h"

#include <string>

namespace quenbrook::server {

class Content;
class Store;

// How clients read a race: the `global` part of a reply, put together of what has changed.
class RaceReport {
public:
    // For the members of this community, or about it.
    RaceReport(const Race& race, int64_t community, const Content& content, int64_t now);

    // All that a member needs to see the race from its beginning.
    RaceReport& addAll(Store& store, int64_t reader);
    // What it is, and who takes part.
    RaceReport& addFrame();
    RaceReport& addScores();
    // Clients forget what they knew of the members, so this brings all their tasks.
    RaceReport& addMembers(Store& store);
    RaceReport& addTask(int64_t player, int number);
    RaceReport& addSlot(const std::string& slot);
    // What a player has won, and what is taken of it.
    RaceReport& addPrizes(int64_t player);

    const Value& global() const { return told; }

private:
    void addRacers(int64_t id);
    void addTaskRecord(int64_t player, int number, const Value& task);

    const Race& race;
    const int64_t id;
    const Content& content;
    const int64_t now;
    Value told = Value::record();
    Value data = Value::record();
    Value tasks = Value::record();
};

// Who is in a race hears of it here.
std::string channelOf(const Race& race);

}
