/*
 * Plays a move, a boost and the blasts of swapped specials in a window, and saves pictures on the
 * way. Each scene starts a board, scales it to the stage, acts through touches or a direct swap,
 * and then steps time up to the moments worth a picture. Besides a few counts, the checks are that
 * no art was missing.
 */
#include "game/canvas/CellMouseController.h"
#include "game/canvas/CellSpriteContainer.h"
#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameObjectStone.h"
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
        Game::getStage()->removeChildren();
        Game::getStage()->setColor(0x6FB3C8);
    }

    void fitToScreen()
    {
        // A cell is 128 units wide, so a board of 9 cells has 1152 units and a stage 1000 wide
        // shows it at about 0.87.
        const double side = Game::getStage()->stageWidth() / (matrix().getWidth() * 128.0);
        board().setScale(side);
    }
    // Few pictures a second: drawing takes the time.
    void show(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += FRAME)
            step(FRAME);
    }
    void film(const std::string& name, double seconds)
    {
        // For 1.5 seconds this saves five pictures, since 6 * 0.25 is no longer less than 1.5.
        // rest() then lets the turn end.
        for (int picture = 1; picture * PERIOD < seconds; ++picture) {
            show(PERIOD);
            saveScreenshot(name + "-" + std::to_string(picture));
        }
        rest();
    }
    void touchMove()
    {
        // The board must have a possible move, because the candidate is used without asking
        // whether there is one.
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
    static constexpr double FRAME = 0.05;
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
    // Starting only aims the boost. It counts as used after onBoostApplyUse().
    touches.onBoostStartUse(*Game::getStaticData()->getItems()->getBoostRow());
    show(0.5);
    saveScreenshot("board-boost-aimed");
    touches.onBoostApplyUse();
    film("board-boost", 2);
    EXPECT_EQ(level->boostsUsed, 1);
    EXPECT_TRUE(MissingArt::lines().empty()) << MissingArt::lines().front();
}

TEST_F(BoardScene, Blasts)
{
    // Ids of level records, and when there is most to see, in seconds after the swap.
    const struct {
        const char* name;
        int first, second;
        double moment;
    } blasts[] = {
        {"lines", 51, 62, 0.35},         {"crosses", 73, 74, 0.35}, {"line-and-diamond", 55, 16, 0.35},
        {"diamonds", 11, 12, 0.95},      {"color", 1002, 4, 0.9},   {"colors", 1002, 1002, 1.05},
        {"color-and-line", 1002, 51, 2},
    };
    for (const auto& blast : blasts) {
        startBoard({{}, {}, {}, {}, {0, 0, 0, 0, blast.first, blast.second}});
        // Fills the stones' places with chips that form no run among themselves: the colour goes
        // up by 1 along a row and by 2 down a column, modulo 6. Column 0 begins 1, 3, 5 and row 0
        // begins 1, 2, 3.
        for (int x = 0; x < matrix().getWidth(); ++x)
            for (int y = 0; y < matrix().getHeight(); ++y)
                if (dynamic_cast<GameObjectStone*>(&at(x, y)))
                    put(x, y, make<GameColorObject>((x + 2 * y) % 6 + 1));
        fitToScreen();
        swap(at(4, 4), at(5, 4));
        // The blast isn't played to its end. The next startBoard() disposes of the level in the
        // middle of it.
        show(blast.moment);
        saveScreenshot(std::string("blast-") + blast.name);
    }
    EXPECT_TRUE(MissingArt::lines().empty()) << MissingArt::lines().front();
}

}
}
