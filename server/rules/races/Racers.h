#pragma once

#include "server/rules/races/Race.h"

namespace quenbrook {
class Random;
}

namespace quenbrook::server {

class Content;

// Who runs for a community, and what they have done: players what their records say, made-up ones what
// `race_rivals` lets them do in time.
struct Racer {
    int64_t player;
    int pet;
    int petLevel;
    std::vector<Value> tasks;
};
std::vector<Racer> racersOf(const Content& content, const Race& race, int64_t community, int64_t now);

// How many of its target a task asks for.
int countOf(const Value& task);
// Whatever was done was done in time.
bool isDone(const Value& task);
// What the pet adds to an award, in percent.
int petPercent(const Content& content, int pet, int discipline, int level);
// The award with the pet's bonus.
int starsOf(const Value& task, int percent);
int scoreOf(const Content& content, const Race& race, int64_t community, int64_t now);
// From 1. Of equal scores a community of players comes first.
int placeOf(const Content& content, const Race& race, int64_t community, int64_t now);

// A task from `race_tasks`, by weight.
Value drawTask(const std::vector<Value>& tasks, Random& random);

}
