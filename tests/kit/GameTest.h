#pragma once

#include "core/Game.h"
#include "core/Qdmatch3Mobile.h"
#include "tests/kit/AppTest.h"

namespace quenbrook {

// The application as `main` starts it, with the art that the build packs. `startGame` leaves it while the
// loading screen loads; change `facts` before.
class GameTest : public AppTest {
protected:
    GameTest() { facts.applicationFolder = PROJECT_ROOT "/build/assets"; }
    ~GameTest() override { endGame(); }

    void startGame()
    {
        endGame();
        restart();
        application = make<Qdmatch3Mobile>(runtime->nativeStage());
        play(0.1);
    }
    void endGame()
    {
        if (Ref<Qdmatch3Mobile> ended = std::exchange(application, nullptr))
            ended->dispose();
    }

private:
    Ref<Qdmatch3Mobile> application;
};

}
