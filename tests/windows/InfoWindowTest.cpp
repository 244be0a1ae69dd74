#include "gui/windows/InfoWindow.h"

#include "core/Game.h"
#include "gui/windows/LoaderWindow.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"
#include "tests/kit/WindowTest.h"

namespace quenbrook {
namespace {

using InfoWindows = WindowTest;

TEST_F(InfoWindows, ButtonsAnswerAndTheCrossCloses)
{
    int answers = 0;
    InfoWindow::of($("attention"), $("second_game_copy"),
                   {.content = $clip("Money2"),
                    .buttons = {CommonButton::yes(Callback([&answers] { ++answers; })), CommonButton::no({})},
                    .maxWidth = 900});
    tap($("yes"));
    EXPECT_EQ(answers, 1);
    picture("info-question");
    tap("btn_close");
    EXPECT_FALSE(topWindow());
}

// As before an advert, on a phone that shows ten pictures a second.
TEST_F(InfoWindows, ABusyScreenTakesTheSecondTap)
{
    int taps = 0;
    const Ref<CommonButton> button = CommonButton::yes(Callback([&taps] {
        ++taps;
        LoaderWindow::show();
    }));
    InfoWindow::of($("attention"), $("second_game_copy"), {.buttons = {button}});
    play(2);
    for (int tap = 0; tap < 2; ++tap) {
        fingers.press(*button);
        step(0.1);
        fingers.release();
        step(0.1);
    }
    EXPECT_EQ(taps, 1);
    LoaderWindow::hide();
    EXPECT_TRUE(Game::getStage()->touchable());
}

TEST_F(InfoWindows, MayBeClosedAtAnyMoment)
{
    checkClosing([] { InfoWindow::ofOk($("attention"), $("second_game_copy")); });
}

}
}
