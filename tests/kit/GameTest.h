#pragma once

#include "core/Game.h"
#include "core/GameParameters.h"
#include "core/Qdmatch3Mobile.h"
#include "core/assets/ResourceManager.h"
#include "global/dataLoader/DataLoader.h"
#include "gui/containers/MainContainer.h"
#include "platform/display/Display.h"
#include "staticData/StaticData.h"
#include "tests/kit/AppTest.h"
#include "userData/UserData.h"
#include "userData/areas/UserAreas.h"

#include <thread>

namespace quenbrook {

// The application as `main` starts it, with the art that the build packs. `startGame` leaves it while the
// loading screen loads; change `facts` before. Where it has a window, only `saveScreenshot` draws.
class GameTest : public AppTest {
protected:
    GameTest() { facts.applicationFolder = PROJECT_ROOT "/build/assets"; }
    ~GameTest() override { endGame(); }

    void startGame()
    {
        endGame();
        restart();
        *Display::drawsOnDemand = true;
        application = make<Qdmatch3Mobile>(runtime->nativeStage());
        play(0.1);
    }
    // The main art, or the files given.
    void loadArt(std::vector<ResourceEntry> files = ResourcesList::all(),
                 std::vector<std::string> animNames = {})
    {
        bool isLoaded = false;
        Game::getResourceManager()->load(make<ResourceLoader>(
            std::move(files), ResourceLoaderOptions{.onLoad = Callback([&isLoaded] { isLoaded = true; }),
                                                    .animNames = std::move(animNames)}));
        ASSERT_TRUE(playUntil([&isLoaded] { return isLoaded; }));
    }
    // Somebody who owns nothing, in a game that knows no items unless it was told of them.
    void startPlayer()
    {
        if (!Game::getStaticData())
            Game::initStaticData(Value::record());
        Game::initUser(Value::record());
    }
    // Up to the map with its play button.
    void completeLoad()
    {
        Game::getPlatformSettings()->dataLoader->dispatchEventWith(DataLoader::LOAD_COMPLETE);
        const bool hasLands = !Game::getUser()->getAreas()->getAll().empty();
        for (int turn = 0; hasLands && !Game::getMainContainer()->getAreaContainer(); ++turn) {
            ASSERT_LT(turn, 20000) << "the map doesn't come";
            step(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        play(0.2);
    }
    // With a player of whom the reply tells.
    void loadPlayer(const Value& reply)
    {
        Game::initUser(reply);
        completeLoad();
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
