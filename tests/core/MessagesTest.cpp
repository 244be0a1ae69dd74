#include "global/AMF.h"
#include "gui/windows/InfoWindow.h"
#include "platform/display/Quad.h"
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

TEST_F(Messages, ABoxFitsItsPictureAndTellsOfItsCloseButton)
{
    Ref<Clip> picture = make<Clip>();
    picture->addChild(make<Quad>(1000, 100));
    Ref<InfoWindow> box = InfoWindow::of("Look", "", {.content = picture, .onClose = count});
    play(1);
    EXPECT_NEAR(picture->parent()->width(), 480, 0.01);
    Clip& close = box->getContent().need<Clip>("btn_close");
    close.getOnClickCallback()(close, nullptr);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(openWindows(), 0);
}

}
}
