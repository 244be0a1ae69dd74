#include "game/canvas/CellMouseController.h"
#include "game/canvas/CellSpriteContainer.h"
#include "gui/containers/MainContainer.h"
#include "platform/display/Stage.h"
#include "resources/MissingArt.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "tests/board/BoardTest.h"
#include "tests/kit/Fingers.h"
#include "tests/kit/Screenshot.h"

namespace quenbrook {
namespace {

// Plays by touches as a player would, and saves pictures of it.
class BoardScene : public BoardTest {
protected:
    BoardScene() : BoardTest(true)
    {
        Game::getMainContainer()->removeFromParent();
        Game::getStage()->setColor(0x6FB3C8);
    }

    void fitToScreen()
    {
        const double side = Game::getStage()->stageWidth() / (matrix().getWidth() * 128.0);
        board().setScale(side);
    }
    void film(const std::string& name, double seconds)
    {
        for (int picture = 1; picture * PERIOD < seconds; ++picture) {
            play(PERIOD);
            saveScreenshot(name + "-" + std::to_string(picture));
        }
        rest();
    }
    void touchMove()
    {
        const std::optional<CombinationCandidate> move = matrix().findCandidate();
        auto middleOf = [this](const GameObject& piece) {
            return board().getCellSprite().localToGlobal(piece.getPosition()->getXY() + Point{64, 64});
        };
        fingers.press(middleOf(*move->getObject1()));
        step();
        fingers.moveTo(middleOf(*move->getObject2()));
        step();
        fingers.release();
    }

    static constexpr double PERIOD = 0.25;
    Fingers fingers;
};

TEST_F(BoardScene, AMoveAndABoost)
{
    startLevel(10104);
    fitToScreen();
    touchMove();
    film("board-move", 1.5);
    EXPECT_EQ(level->getStats()->getMovePast(), 1);

    CellMouseController& touches = board().getMouseController();
    touches.onBoostStartUse(*Game::getStaticData()->getItems()->getBoostRow());
    play(0.5);
    saveScreenshot("board-boost-aimed");
    touches.onBoostApplyUse();
    film("board-boost", 2);
    EXPECT_EQ(level->boostsUsed, 1);
    EXPECT_TRUE(MissingArt::lines().empty()) << MissingArt::lines().front();
}

}
}
