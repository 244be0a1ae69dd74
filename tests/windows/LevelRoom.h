/*
 * Fixture for tests that need a running level inside the game's main container. The constructor
 * looks up three boosts and patches the player's items. After that startLevel plays a level from
 * the content folder and startFight one against a monster; both end in start, which waits for the
 * game container and then lets time pass. The static helpers reach into the level's controller, so
 * they need a level that has been started.
 */
#pragma once

#include "core/Game.h"
#include "game/GameFieldController.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/boostsPanel/BoostIcon.h"
#include "gui/hud/boostsPanel/BoostsPanel.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "server/content/Content.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Level.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/monsters/UserMonsters.h"

namespace quenbrook {

// A level that is played on its screen, by somebody with two boosts for a row and none of the brush.
class LevelRoom : public WindowTest {
protected:
    explicit LevelRoom(int width = 1600, int height = 740) : WindowTest(width, height)
    {
        const Items& items = *Game::getStaticData()->getItems();
        row = items.getBoostRow();
        shuffle = items.getBoostShuffle();
        brush = items.getBoostFiveObjectsRemove();
        patch({{"items", bag({{coins, 100}, {row, 2}, {shuffle, 12}})}});
    }

    void startLevel(double watched = OPENING)
    {
        // Static, so the content is built once and shared by later calls.
        static const server::Content content(PROJECT_ROOT "/content");
        Ref<Level> level = Level::ofServer(content.levels().at(LEVEL));
        level->setSuggestedBoost(Ref(row));
        start({.level = level, .fromTestLevels = true}, watched);
    }
    void startFight()
    {
        // Has to come first: dipling() in the next line looks up the monster that this patches in.
        announceFight();
        start({.userMonster = Ref(dipling())});
    }
    void announceFight()
    {
        static const server::Content content(PROJECT_ROOT "/content");
        patch({{"monster", Value::record({{"1:1:1", 1}})}});
        answer("mapstrt",
               Value::record({{"level_data", content.levels().at(990101)}, {"user", Value::record()}}));
    }
    static UserMonster* dipling() { return Game::getUser()->getMonsters()->getMonsterOnPlace(1, 1); }
    void start(const LevelStart& start, double watched = OPENING)
    {
        MainContainer& screens = *Game::getMainContainer();
        screens.startGame(start);
        waitUntil([&] { return screens.getGameContainer(); });
        play(watched);
    }
    // A failed ASSERT leaves only this helper. The test is marked as failed, but the caller goes
    // on with its next line.
    void waitUntil(const std::function<bool()>& isThere) { ASSERT_TRUE(playUntil(isThere)); }
    void waitForOffers()
    {
        waitUntil([] { return GameTargetsFailWindow2::getInstance(); });
    }
    static GameFieldController& level() { return *GameFieldController::getInstance(); }
    static Sprite& icon(const Item* boost)
    {
        return *level().getContainer()->getBoostsPanel()->getBoostIcon(*boost);
    }
    // A button that phones show while a boost is aimed.
    static const DisplayObject& aiming(const char* button)
    {
        // The phone buttons sit in the last child of the panel's first child. The casts are to
        // references, so a panel built otherwise throws std::bad_cast.
        auto& content = dynamic_cast<Clip&>(*level().getContainer()->getBoostsPanel()->getChildAt(0));
        return dynamic_cast<Clip&>(*content.getChildAt(content.numChildren() - 1)).need(button);
    }

    // Seconds until a level can be played.
    static constexpr double OPENING = 8;
    // Seven boosts and two targets.
    static constexpr int LEVEL = 100103;
    Item* row;
    Item* shuffle;
    Item* brush;
};

}
