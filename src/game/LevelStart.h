#pragma once

#include "staticData/levels/Level.h"
#include "userData/maps/UserMap.h"
#include "userData/monsters/UserMonster.h"

namespace quenbrook {

// What is played: for a map, for a monster, or a given level.
struct LevelStart {
    Ref<UserMap> userMap = {};
    Ref<UserMonster> userMonster = {};
    Ref<Level> level = {};
    // Chosen before the level; the one for an advert stands apart until the server knows of the start.
    std::vector<Ref<Item>> boosts = {};
    Ref<Item> adBoost = {};
    // From 1 to 3.
    int difficulty = 1;
    bool fromEditor = false;
    // Its result is not reported when it is won.
    bool fromTestLevels = false;
};

}
