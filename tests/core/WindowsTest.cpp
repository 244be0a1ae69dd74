#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/LoaderWindow.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/Utils.h"
#include "platform/display/Quad.h"
#include "platform/display/Stage.h"
#include "resources/MissingArt.h"
#include "swfParser/Builders.h"
#include "tests/kit/Fingers.h"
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

TEST_F(Windows, AFingerThatIsDownWhileOneOpensPressesNothing)
{
    const Ref<Clip> button = make<Clip>();
    button->addChild(make<Quad>(100, 100));
    int clicks = 0;
    button->setOnClickCallback(Callback([&clicks] { ++clicks; }));
    Game::getStage()->addChild(*button);
    Fingers fingers;
    for (const double seconds : {0.1, 2.0}) {
        fingers.press(*button);
        step();
        Ref<CommonWindow> window = make<CommonWindow>();
        window->show();
        play(seconds);
        fingers.release();
        play(0.1);
        EXPECT_EQ(clicks, 0) << "after " << seconds << " s";
        window->hide();
        play(1);
    }
    fingers.press(*button);
    step();
    fingers.release();
    step();
    EXPECT_EQ(clicks, 1);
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

// It has one text, which its layout centres.
class Notice : public CommonWindow {
public:
    explicit Notice(const std::string& symbol = "common_window") : CommonWindow($clip(symbol)) {}

    Ref<ClipText> title = part<ClipText>("title");
    int timesLaidOut = 0;
    int timesHidden = 0;

protected:
    void onStageResize() override
    {
        CommonWindow::onStageResize();
        ++timesLaidOut;
    }
    void onHide() override { ++timesHidden; }
};

TEST_F(Windows, OneIsLaidOutBeforeItIsSeenAndHidesOnce)
{
    Ref<Notice> window = make<Notice>();
    window->show();
    EXPECT_EQ(window->timesLaidOut, 0);
    while (!window->isShown())
        step();
    EXPECT_EQ(window->timesLaidOut, 1);
    window->hide();
    window->hide();
    EXPECT_EQ(window->timesHidden, 1);
    window->title->setText("still there for whoever holds it");
}

TEST_F(Windows, APartThatTheLayoutLacksIsNamed)
{
    try {
        make<Notice>("win_back");
        FAIL() << "made without its title";
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "symbol \"win_back\" has no \"title\" that is a ClipText");
        EXPECT_EQ(MissingArt::lines().back(), error.what());
    }
}

TEST_F(Windows, AQuestionClosesBeforeItTellsTheAnswer)
{
    std::string answers;
    auto answer = [&answers](const char* given) {
        return Callback([&answers, given] { answers += layer().isEmpty() ? given : "too early"; });
    };
    enum { YES, NO };
    for (int button : {YES, NO}) {
        Ref<InfoWindow> question = InfoWindow::ask("Leave?", "Your friends stay.", answer("y"), answer("n"));
        play(1);
        std::vector<CommonButton*> buttons;
        for (const Ref<DisplayObject>& part : SpriteUtils::getAllChildrens(question->getContent()))
            for (DisplayObject* above = part.get(); above; above = above->parent())
                if (auto* found = dynamic_cast<CommonButton*>(above);
                    found && !Utils::contains(buttons, found))
                    buttons.push_back(found);
        ASSERT_EQ(buttons.size(), 2u);
        buttons[button]->getOnClickCallback()(*buttons[button], nullptr);
    }
    InfoWindow::ask("Leave?", "Your friends stay.", answer("y"), answer("n"));
    play(1);
    layer().close();
    EXPECT_EQ(answers, "ynn");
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
