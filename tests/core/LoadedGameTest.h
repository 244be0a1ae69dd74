#pragma once

#include "global/GameChecks.h"
#include "staticData/items/Item.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {

class CommonWindow;

// A loaded game. The player is a tester with 10 energy, 100 coins and 6 gems.
class LoadedGameTest : public GameTest {
protected:
    static constexpr int NOW = 1'000'000;
    static constexpr int SECONDS_A_POINT = 60;

    LoadedGameTest();

    static Value bag(const std::vector<std::pair<Item*, int>>& counts);
    // The server changes what the player has.
    static void patch(std::initializer_list<ValueEntry> user);
    // Energy comes back with time, so it is told as the time when there was none.
    static int energyRecord(int energy) { return NOW - energy * SECONDS_A_POINT; }

    // Counting the busy screen and windows below others.
    static int openWindows();
    static CommonWindow* topWindow();
    static GameChecks& checks() { return *Game::getChecks(); }

    Item* coins;
    Item* gems;
    int calls = 0;
    Callback<> count = Callback([this] { ++calls; });
};

}
