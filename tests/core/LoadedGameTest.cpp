#include "tests/core/LoadedGameTest.h"

#include "gui/containers/WindowContainer.h"

namespace quenbrook {

LoadedGameTest::LoadedGameTest()
{
    startGame();
    loadArt(ResourcesList::all(), {"map_anims", "window_anims"});
    play(0.2);
    loadTester();
}

int LoadedGameTest::openWindows()
{
    return Game::getMainContainer()->getWindowContainer()->numChildren();
}

}
