#include "gui/windows/InfoWindow.h"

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

TEST_F(InfoWindows, MayBeClosedAtAnyMoment)
{
    checkClosing([] { InfoWindow::ofOk($("attention"), $("second_game_copy")); });
}

}
}
