#include "gui/components/CommonWindow.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/LoaderWindow.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {
namespace {

class Windows : public GameTest {
protected:
    Windows()
    {
        startGame();
        loadArt(ResourcesList::all(), {"window_anims"});
        play(0.2);
        startPlayer();
        loadPlayer(Value::record());
        EventController::addEventListener(Game::getInstance(), CommonWindowEvent::HIDE_ALL,
                                          Callback([this] { ++timesEmpty; }));
    }
    static WindowContainer& layer() { return *Game::getMainContainer()->getWindowContainer(); }

    int timesEmpty = 0;
};

TEST_F(Windows, ThoseInTheQueueComeOneByOneUnlessTheyWereClosed)
{
    Ref<CommonWindow> open = make<CommonWindow>(), closed = make<CommonWindow>(), next = make<CommonWindow>();
    bool isClosed = false;
    open->setOnCloseCallback(Callback([&isClosed] { isClosed = true; }));
    open->show();
    closed->show(true);
    next->show(true);
    play(1);
    closed->hide();
    EXPECT_EQ(layer().getTopWindow(), open.get());
    open->hide();
    EXPECT_TRUE(isClosed);
    EXPECT_EQ(layer().getTopWindow(), next.get());
    EXPECT_EQ(timesEmpty, 0);
    next->hide();
    EXPECT_TRUE(layer().isEmpty());
    EXPECT_EQ(timesEmpty, 1);
}

TEST_F(Windows, OnlyOneOfTheQueueComesAfterTheBackground)
{
    Ref<CommonWindow> open = make<CommonWindow>(), next = make<CommonWindow>(), last = make<CommonWindow>();
    open->show();
    LoaderWindow::show();
    next->show(true);
    last->show(true);
    play(1);
    runtime->nativeStage().deactivate();
    step();
    open->hide();
    LoaderWindow::hide();
    EXPECT_EQ(layer().getTopWindow(), open.get());
    runtime->nativeStage().activate();
    step();
    EXPECT_EQ(layer().getTopWindow(), next.get());
    EXPECT_EQ(CommonWindow::queueLength(), 1);
    EXPECT_EQ(timesEmpty, 0);
}

TEST_F(Windows, OneThatGoesWhileItComesLeavesTheStageTouchable)
{
    Ref<CommonWindow> window = make<CommonWindow>();
    window->show();
    step();
    EXPECT_FALSE(Game::getStage()->touchable());
    window->hide();
    play(1);
    EXPECT_TRUE(Game::getStage()->touchable());
    // Nobody else's lock was released with it.
    const TouchLock lock = Game::touchLock();
    EXPECT_FALSE(Game::getStage()->touchable());
}

TEST_F(Windows, OneWaitsForTheNextAndOthersForTheLast)
{
    Ref<CommonWindow> open = make<CommonWindow>(), next = make<CommonWindow>();
    open->show();
    play(1);
    AnimHelper::waitForStartShow(Callback([&] { open->hide(); }));
    EXPECT_FALSE(Game::getStage()->touchable());
    int timesOver = 0;
    AnimHelper::waitForAllWindowsClosed(Callback([&] { ++timesOver; }));

    next->show();
    play(1);
    EXPECT_TRUE(Game::getStage()->touchable());
    EXPECT_EQ(layer().getTopWindow(), next.get());
    EXPECT_EQ(timesOver, 0);
    next->hide();
    EXPECT_EQ(timesOver, 1);
    AnimHelper::waitForAllWindowsClosed(Callback([&] { ++timesOver; }));
    EXPECT_EQ(timesOver, 2);
}

TEST_F(Windows, TheBusyScreenIsNoneOfThem)
{
    LoaderWindow::show();
    LoaderWindow::show(true);
    play(2);
    EXPECT_TRUE(layer().isEmpty());
    EXPECT_EQ(layer().numChildren(), 1);
    LoaderWindow::hide();
    EXPECT_EQ(layer().numChildren(), 0);
}

}
}
