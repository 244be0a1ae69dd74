#include "global/keyboard/KeyboardController.h"
#include "gui/MapPreloader.h"
#include "gui/components/CommonWindowEvent.h"
#include "platform/display/Stage.h"
#include "resources/MissingArt.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {
namespace {

class Curtain : public GameTest {
protected:
    Curtain()
    {
        startGame();
        loadArt(ResourcesList::all(), {"map_anims", "window_anims"});
        startPlayer();
    }
};

TEST_F(Curtain, HidesTheChangeOfScreensAndGivesTheTouchesBack)
{
    std::string order;
    Game::getInstance()->addEventListener(CommonWindowEvent::HIDE_ALL,
                                          Callback([&order] { order += "all windows closed "; }));
    Ref<MapPreloader> curtain = MapPreloader::ofCommon(Callback([&order] { order += "covered "; }));
    EXPECT_EQ(MapPreloader::getInstance(), curtain.get());
    EXPECT_FALSE(Game::getStage()->touchable());
    play(3);
    EXPECT_EQ(order, "covered ");

    curtain->out(Callback([&order] {
        order += Game::getStage()->touchable() && !MapPreloader::getInstance() ? "free " : "locked ";
    }));
    play(1.7);
    EXPECT_EQ(order, "covered ");
    play(0.2);
    EXPECT_TRUE(order.starts_with("covered free ")) << order;
    EXPECT_TRUE(curtain->isDisposed());
    EXPECT_TRUE(MissingArt::lines().empty());
}

TEST_F(Curtain, OpensBelowTheQuestionToTryAgain)
{
    Ref<MapPreloader> question = MapPreloader::onNoInternet({});
    Ref<MapPreloader> next = MapPreloader::ofCommon({});
    const Stage& stage = *Game::getStage();
    EXPECT_GT(stage.getChildIndex(question.get()), stage.getChildIndex(next.get()));
    question->removeFromParent(true);
    Ref<MapPreloader> last = MapPreloader::ofCommon({});
    EXPECT_GT(stage.getChildIndex(last.get()), stage.getChildIndex(next.get()));
    MapPreloader::onNoInternet({})->removeFromParent(true);
    EXPECT_EQ(MapPreloader::getInstance(), last.get()) << "windows would open below it";
}

TEST_F(Curtain, DisposedOnItsWayItLeavesNoLock)
{
    Ref<MapPreloader> curtain = MapPreloader::onNoInternet({});
    curtain->showReloadBtn("", {});
    curtain->showLoader();
    curtain->removeFromParent(true);
    EXPECT_TRUE(Game::getStage()->touchable());
    EXPECT_EQ(MapPreloader::getInstance(), nullptr);
}

TEST_F(Curtain, KeysCallEachActionOnce)
{
    KeyboardController& keys = *Game::getKeyboardController();
    constexpr int w = 87;
    std::string heard;
    KeyboardController::Action second = Callback([&heard](int key) { heard += char(key); });
    KeyboardController::Action first;
    first = Callback([&] {
        heard += "once ";
        keys.removeKeyListener(w, first);
    });
    keys.addKeyListener(w, first);
    keys.addKeyListener(w, second);
    keys.addKeyListener(w, second);
    auto press = [&](int key) {
        KeyboardEvent event(KeyboardEvent::KEY_DOWN, key);
        Game::getStage()->dispatchEvent(event);
        return event.isDefaultPrevented();
    };
    EXPECT_TRUE(press(w));
    EXPECT_EQ(heard, "once W");
    keys.removeKeyListener(w, second);
    EXPECT_FALSE(press(w));
    EXPECT_TRUE(press(KeyboardController::ESCAPE)) << "the game has its own way back";
}

}
}
