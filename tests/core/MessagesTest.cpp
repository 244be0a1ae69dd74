#include "global/AMF.h"
#include "gui/components/CommonWindow.h"
#include "tests/core/LoadedGameTest.h"

namespace quenbrook {
namespace {

class Messages : public LoadedGameTest {};

TEST_F(Messages, OneAsksForTheNewClientAndNothingCoversIt)
{
    Game::onVersionError();
    Game::onVersionError();
    play(1);
    ASSERT_EQ(openWindows(), 1);
    Game::showNoNetworkWindow();
    play(1);
    EXPECT_EQ(openWindows(), 1);
    EXPECT_FALSE(topWindow()->isBackBtnAvailable());
}

TEST_F(Messages, NoneAsksForTheNewClientAfterThatOfASecondCopy)
{
    *AMF::wasSskError = true;
    Game::onVersionError();
    play(1);
    EXPECT_EQ(openWindows(), 0);
}

}
}
