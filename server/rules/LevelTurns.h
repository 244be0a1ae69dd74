#pragma once

#include <vector>

namespace quenbrook::server {

struct Call;

// Levels come in sets that are played in turn. A set belongs to a mode of a place, to a guest in a land or to
// a dipling; its levels' ids are made of owner, mode and number, two digits each.
struct LevelSet {
    int owner;
    int mode;
};
LevelSet guestLevels(int land, int mode);
LevelSet diplingLevels(int kind);

bool hasLevels(const Call& call, LevelSet set);
// It stays until it is won. Each round through the set begins one level later.
int levelInTurn(const Call& call, LevelSet set);
void onLevelWon(Call& call, int level);
bool isHard(const Call& call, int level);
// The first one of the set that is so hard, from 1 to 3.
int levelOfDifficulty(const Call& call, LevelSet set, int difficulty);

}
