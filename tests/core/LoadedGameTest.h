#pragma once

#include "global/GameChecks.h"
#include "staticData/items/Item.h"
#include "tests/kit/TesterGameTest.h"

namespace quenbrook {

// A game without a window of the system.
class LoadedGameTest : public TesterGameTest {
protected:
    LoadedGameTest();

    // Counting the busy screen and windows below others.
    static int openWindows();
    static GameChecks& checks() { return *Game::getChecks(); }

    int calls = 0;
    Callback<> count = Callback([this] { ++calls; });
};

}
