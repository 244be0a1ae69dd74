#pragma once

#include "platform/base/Callback.h"

namespace quenbrook {

class Collection;
class Map;
class Monster;

// What the player tells his friends. Each calls back however that went, and at once where there is no way to
// tell.
struct Viral {
    static void levelUp(Callback<> callback);
    static void collection(const Collection& collection, Callback<> callback);
    static void monsterOut(const Monster& monster);
    static void newMap(const Map& map, Callback<> callback);
    static void invite(Callback<> callback = {});
    static void shareAboutGame(Callback<> callback = {});
    // Opens the page of the game's community.
    static void community();
};

}
