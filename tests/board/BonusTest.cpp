/*
 * Checks collected pieces, added moves, the time of bombs and the blast after a win. Most tests
 * swap on a small board and look twice, once while pieces or numbers are still on their way and
 * once when they have arrived. The last one ends the blast early, by a touch and by disposing of
 * the level.
 */
#include "customDisplayObjects/ClipAnim.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameObjectTimerBomb.h"
#include "game/gameObjects/GameObjectType.h"
#include "gui/components/SkipMegaBoomText.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "tests/board/BoardTest.h"
#include "tests/kit/Fingers.h"

namespace quenbrook {
namespace {

// What a player gets beside the moves: collected pieces, extra moves, the blast after a win.
class BonusTest : public BoardTest {
protected:
    const Items& items() { return *Game::getStaticData()->getItems(); }
};

TEST_F(BonusTest, PiecesThatTheLevelAsksForCountWhenTheyLand)
{
    startBoard({{1, 2, 1, 1}});
    // Makes 2 1 1 1, a run from x = 1 to 3. Four stones touch it: the three below and the one at
    // (4, 0).
    swap(at(0, 0), at(1, 0));
    play(0.5);
    EXPECT_EQ(board().getCollectingCountById(GameObjectType::STONE), 4);
    EXPECT_EQ(level->getStats()->getCollectedCountById(GameObjectType::STONE), 0);
    rest();
    EXPECT_TRUE(board().getCollectingCount().empty());
    EXPECT_EQ(level->getStats()->getCollectedCountById(GameObjectType::STONE), 4);

    startLevel(10104);
    Ref<GameColorObject> chip = make<GameColorObject>(GameObjectType::COLOR_PURPLE);
    const ObjectDestroyInfo hit(
        chip, make<Combination>(GameObjects{chip}, Ref<GameObject>(chip), CombinationType::MATCH3));
    EXPECT_TRUE(board().isObjectNeeded(hit));
    // The same hit no longer counts for the level once its piece is broken.
    chip->setBroken(true);
    EXPECT_FALSE(board().isObjectNeeded(hit));
}

TEST_F(BonusTest, ExtraMovesAreCountedOnOneByOne)
{
    startBoard({{1, 2, 1, 1}});
    GameStats& stats = *level->getStats();
    const int moves = stats.getMovesLeft();
    int calls = 0;
    stats.addMoves(5);
    board().applyStartBoostMoves(*items().getBoostFiveMoves(), Callback([&] { ++calls; }));
    // The new moves are in the stats already, but the number shown climbs only as time passes. The
    // callback comes once, at the end.
    EXPECT_EQ(stats.getMovesLeft(), moves);
    play(0.1);
    EXPECT_GT(stats.getMovesLeft(), moves);
    EXPECT_LT(stats.getMovesLeft(), moves + 5);
    EXPECT_EQ(calls, 0);
    play(1);
    EXPECT_EQ(stats.getMovesLeft(), moves + 5);
    EXPECT_EQ(calls, 1);
}

TEST_F(BonusTest, AfterATimerBombTheGameGoesOnWithMoreTime)
{
    // The third row keeps a move open after the swap, so that the bomb and not a lack of moves
    // ends the level.
    startBoard({{1, 2, 1, 1}, {}, {3, 3, 4, 3}});
    Ref<GameObjectTimerBomb> bomb = make<GameObjectTimerBomb>(6, 1);
    put(8, 8, bomb);
    // A new bomb loses no time by its first finished turn. It still has 1 after this call and
    // reaches 0 with the turn of the swap.
    bomb->onTurnFinish();
    swap(at(0, 0), at(1, 0));
    rest();
    EXPECT_EQ(level->getStats()->getResult(), GameStats::RESULT_LOSE_BOMBS);
    EXPECT_EQ(bomb->getTime(), 0);
    board().onTimerBoombsBoostUse(*items().getBoostFiveMoves());
    EXPECT_EQ(bomb->getTime(), 5);
}

TEST_F(BonusTest, ThePlayerMaySkipTheBlast)
{
    startBoard({{1, 2, 1, 1}});
    level->testWin(true);
    play(0.5);
    EXPECT_FALSE(level->isEnded());
    Fingers fingers;
    fingers.press(*board().getSkipMegaBoomText());
    step();
    fingers.release();
    step();
    EXPECT_TRUE(level->isEnded());
    EXPECT_EQ(level->getStats()->getResult(), GameStats::RESULT_WIN);
    play(0.5);
    // Taken half a second after the skip. From here on nothing may add to the score.
    const int score = level->getStats()->getScore();
    play(10);
    EXPECT_EQ(level->getStats()->getScore(), score);

    // A game that is loaded anew leaves the level in its blast.
    startBoard({{1, 2, 1, 1}});
    level->testWin(true);
    play(0.5);
    // Keeps the button alive beyond the level, so that it can still be asked for its parent.
    const Ref<SkipMegaBoomText> button(board().getSkipMegaBoomText());
    level->dispose();
    EXPECT_FALSE(button->parent());
}

}
}
