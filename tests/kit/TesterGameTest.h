#pragma once

#include "tests/kit/GameTest.h"

namespace quenbrook {

class CommonWindow;
class Item;

// A loaded game. The player is a tester with 10 energy, 100 coins and 6 gems.
class TesterGameTest : public GameTest {
protected:
    static constexpr int NOW = 1'000'000;
    static constexpr int SECONDS_A_POINT = 60;

    // What the server hands out, and the player. The art must be there.
    void loadTester();

    // What the server changes, with the player's items by their count in all.
    static void patch(std::initializer_list<ValueEntry> user);
    static Value bag(const std::vector<std::pair<Item*, int>>& counts);
    // Energy comes back with time, so it is told as the time when there was none.
    static int energyRecord(int energy) { return NOW - energy * SECONDS_A_POINT; }

    // The window above all others, or none.
    static CommonWindow* topWindow();

    Item* coins = nullptr;
    Item* gems = nullptr;
};

}
