/*
 * Shows the panels around the map in a wide and a tablet window and saves pictures on the map, in
 * a level and among duels. The start method builds the whole state: art, texts, static data and
 * then a player record made by hand, whose bag needs the static data to find item ids. The tests
 * then switch the modes of the panels through the hud pointer that start leaves behind.
 */
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/settingsPanel/SettingsPanel2.h"
#include "localization/Localization.h"
#include "platform/display/Stage.h"
#include "resources/MissingArt.h"
#include "server/content/Content.h"
#include "staticData/items/Items.h"
#include "tests/kit/GameTest.h"
#include "tests/kit/Screenshot.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

// The panels around the map, with a player at level 5.
class HudScene : public GameTest {
protected:
    // The server's time in the player's record. The moments in it are counted back from here, so
    // the pictures do not depend on the real clock.
    static constexpr int NOW = 1'000'000;
    static constexpr int SECONDS_A_POINT = 180;

    HudScene() { facts.isHeadless = false; }
    ~HudScene() override { EXPECT_THAT(MissingArt::lines(), testing::IsEmpty()); }

    // Static data has to be set before the player loads, because the bag looks up its items there.
    void start(int width, int height)
    {
        facts.windowWidth = width;
        facts.windowHeight = height;
        startGame();
        loadArt(ResourcesList::all(), {"map_anims", "window_anims"});
        play(0.2);
        static const server::Content content(PROJECT_ROOT "/content");
        const Value data = content.staticData("en");
        Localization::init(data["lang"]);
        Game::initStaticData(data);
        // The energy is given as a moment and not as a number of points: 10 * 180 + 55 = 1855
        // seconds before NOW, which is 998145.
        loadPlayer(
            Value::record({{"tm", NOW},
                           {"user", Value::record({{"level", 5},
                                                   {"tmenrg", SECONDS_A_POINT},
                                                   {"maxenrg", 30},
                                                   {"energy", NOW - 10 * SECONDS_A_POINT - 55},
                                                   {"items", bag({{"Money2", 100}, {"Exp", 70}})}})}}));
        hud = Game::getMainContainer()->getHudContainer();
        // The loading screen would cover the panels, and a plain colour stands in for the map
        // behind them.
        Game::getMainContainer()->getPreloader()->setVisible(false);
        Game::getStage()->setColor(0x6FB7A8);
    }
    // Nobody looks at what moves.
    void wait(double seconds)
    {
        // Steps of a quarter second, rounded up: a wait of 1 takes four steps, and one of 0.3
        // takes two.
        for (; seconds > 0; seconds -= 0.25)
            step(0.25);
    }
    // Turns model names into the item ids that a record uses. Items that share a model name each
    // get the count, and a name that fits no item adds nothing.
    static Value bag(const std::vector<std::pair<std::string, int>>& counts)
    {
        Value bag = Value::record();
        for (const auto& [id, item] : Game::getStaticData()->getItems()->getAll())
            for (const auto& [modelId, count] : counts)
                if (item->getModelId() == modelId)
                    bag.set(id, count);
        return bag;
    }
    // Set by each start and not owned. It points into the game that was started last, so it must
    // not be kept across a start.
    HudContainer* hud = nullptr;
};

TEST_F(HudScene, ShowsThePlayerAndFollowsTheScreen)
{
    for (auto [name, width, height] : {std::tuple{"wide", 1600, 740}, std::tuple{"tablet", 1280, 960}}) {
        start(width, height);
        hud->toArea();
        wait(2);
        saveScreenshot("hud-map-" + std::string(name));
        hud->getSettingsPanel()->show();
        wait(1);
        saveScreenshot("hud-settings-" + std::string(name));
        // The panel is closed before the mode changes, so that the next show opens it afresh for a
        // level.
        hud->getSettingsPanel()->hide();
        wait(1);
        hud->toGame();
        wait(1);
        hud->getSettingsPanel()->show();
        wait(1);
        saveScreenshot("hud-level-" + std::string(name));
        hud->toPVPArea();
        wait(1);
        saveScreenshot("hud-duels-" + std::string(name));
    }
}

}
}
