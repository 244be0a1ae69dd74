/*
 * Plays the chosen levels to their end with a random player and checks the board whenever it
 * rests; other tests leave levels midway, look for kinds of piece that no level shows, and compare
 * games by seed. playToEnd drives a game: it checks the resting board, makes a move or uses a
 * boost, lets the board rest again, and repeats that until the level ends. A picture of the board
 * after each turn is added to one string, the course, by which two games can be compared. What the
 * player does comes from a Random with a given seed, so that a game can be played again.
 */
#include "game/BoostTarget.h"
#include "game/canvas/CellMouseController.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameObjectUnknown.h"
#include "resources/MissingArt.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/LevelObjectGroup.h"
#include "staticData/levels/LevelObjects.h"
#include "tests/board/BoardTest.h"

#include <gmock/gmock.h>

#include <set>
#include <sstream>

namespace quenbrook {
namespace {

// Plays levels to their end with moves and boosts by chance, and looks at the board whenever it rests.
class WholeLevels : public BoardTest {
protected:
    // The course of the game: whatever the player could tell apart.
    std::string playToEnd(int id, uint64_t seed);

    void moveByChance(Random& player);

    // All of them take minutes with sanitisers, which see every tenth. The release build plays them all: run
    // it when levels change.
    static std::vector<int> levelsToPlay();

    // Adds up over all games of one test. Each test gets a fixture of its own, so the sum starts
    // from zero there.
    int boostsUsed = 0;

private:
    void act(Random& player);
    void boostByChance(Random& player);
    void checkBoard();
    void checkPieces();
    std::string picture();
};

std::string WholeLevels::playToEnd(int id, uint64_t seed)
{
    // The same seed goes to the level and to the player who moves in it, so that one number fixes
    // the whole game.
    startLevel(id, seed);
    Random player(seed);
    std::string course = picture();
    // The limit of 200 turns keeps a level without an end from hanging the test. A failed check or
    // assertion in a turn also stops the loop, since HasFailure sees it.
    for (int turn = 0; turn < 200 && !level->isEnded() && !HasFailure(); ++turn) {
        checkBoard();
        act(player);
        rest();
        course += picture();
    }
    EXPECT_TRUE(level->isEnded()) << "level " << id << " has no end";
    boostsUsed += level->boostsUsed;
    return course + std::to_string(level->getStats()->getResult());
}

std::vector<int> WholeLevels::levelsToPlay()
{
#ifdef __SANITIZE_ADDRESS__
    constexpr int EVERY = 10;
#else
    constexpr int EVERY = 1;
#endif
    std::vector<int> result;
    int place = 0;
    // Counts places in the list, not ids, so gaps between ids don't matter: with EVERY at 10 the
    // places 0, 10, 20 are taken, with 1 all of them.
    for (const auto& [id, record] : levels())
        if (place++ % EVERY == 0)
            result.push_back(id);
    return result;
}

void WholeLevels::act(Random& player)
{
    // About one turn in eight tries a boost.
    if (player.whole(1, 8) == 1)
        boostByChance(player);
    else
        moveByChance(player);
}

void WholeLevels::moveByChance(Random& player)
{
    // A sure move is looked up first, to fall back on when the random pair can't be moved or isn't
    // drawn. If there is none, the assertion leaves only this method, and playToEnd stops after
    // the turn.
    std::optional<CombinationCandidate> move = matrix().findCandidate();
    ASSERT_TRUE(move);
    // Now and then one that may be refused.
    const int x = player.whole(0, matrix().getWidth() - 2);
    // The column above ends at width - 2 because its right neighbour is read too: on a board 8
    // wide x is 0 to 6, and x + 1 at most 7.
    const int y = player.whole(0, matrix().getHeight() - 1);
    GameObject* first = matrix().getObject(x, y);
    GameObject* second = matrix().getObject(x + 1, y);
    if (player.whole(1, 2) == 1 && first && second && first->isMovable(matrix().getCell(x, y)) &&
        second->isMovable(matrix().getCell(x + 1, y)))
        swap(*first, *second);
    else
        swap(*move->getObject1(), *move->getObject2());
}

void WholeLevels::boostByChance(Random& player)
{
    const std::vector<Ref<Item>> boosts = Game::getStaticData()->getItems()->getLevelBoosts();
    Item& boost = *player.pick(boosts);
    CellMouseController& touches = board().getMouseController();
    touches.onBoostStartUse(boost);
    // A boost that didn't become the current one wasn't taken up, so there is nothing to aim or
    // apply and the turn passes without it.
    if (touches.getCurrentBoost() != &boost)
        return;
    // On phones the board has aimed already where it can.
    touches.applyBlink(matrix().getCell(player.whole(0, matrix().getWidth() - 1),
                                        player.whole(0, matrix().getHeight() - 1)));
    touches.onBoostApplyUse();
    // Comes after applying, so that a boost still held doesn't reach into the next turn.
    touches.onBoostCancelUse();
}

// Runs at the start of a turn, on a rested board. The board left by the turn that ends the level
// isn't checked.
void WholeLevels::checkBoard()
{
    EXPECT_TRUE(matrix().findCombinations(nullptr, true).empty()) << "a ready match at rest";
    EXPECT_TRUE(matrix().findCandidate()) << "no possible move";
    checkPieces();
}

// Looks both ways: each piece of the matrix must be shown in its place, and each child of the
// piece layer must belong to the matrix.
void WholeLevels::checkPieces()
{
    std::set<GameObject*> pieces;
    std::set<const DisplayObject*> shown;
    for (int x = 0; x < matrix().getWidth(); ++x)
        for (int y = 0; y < matrix().getHeight(); ++y) {
            GameObject* piece = matrix().getObject(x, y);
            // Noted before the checks below may skip the piece, or parts of larger pieces would
            // count as left over.
            shown.insert(piece);
            shown.insert(matrix().getCell(x, y)->getTopObject());
            if (!piece)
                continue;
            const Position& place = *piece->getPosition();
            // A piece may be found in a cell other than its own. Then it is enough that its own
            // cell leads back to it: one placed at 2, 3 and met at 3, 3 is looked up at 2, 3, and
            // its other checks wait until the loop comes there.
            if (place != Position::ofGamePosition(x, y)) {
                EXPECT_EQ(matrix().getObjectOnPosition(place), piece)
                    << "lost its own cell: " << piece->toString();
                continue;
            }
            EXPECT_TRUE(pieces.insert(piece).second) << "stands twice: " << piece->toString();
            EXPECT_EQ(piece->parent(), &board().getObjectsContent()) << "not shown: " << piece->toString();
            EXPECT_EQ((Point{piece->x(), piece->y()}), place.getXY())
                << "not in place: " << piece->toString();
            EXPECT_EQ(piece->alpha(), 1) << piece->toString();
        }
    const ObjectsSpriteContainer& pieceLayer = board().getObjectsContent();
    // Whatever is neither a piece nor the top object of a cell should have left the layer by the
    // time the board rests.
    for (int i = 0; i < pieceLayer.numChildren(); ++i)
        if (const DisplayObject* child = pieceLayer.getChildAt(i); !shown.contains(child)) {
            auto* piece = dynamic_cast<const GameObject*>(child);
            ADD_FAILURE() << "still shown: " << (piece ? piece->toString() : "an effect");
        }
}

// Goes row by row and writes type and state of each piece, then the score, as in "3/0 5/1 1200".
std::string WholeLevels::picture()
{
    std::ostringstream text;
    for (int y = 0; y < matrix().getHeight(); ++y)
        for (int x = 0; x < matrix().getWidth(); ++x)
            if (const GameObject* piece = matrix().getObject(x, y))
                text << piece->getType() << '/' << piece->getState() << ' ';
    text << level->getStats()->getScore() << '\n';
    return text.str();
}

TEST_F(WholeLevels, EndSoundly)
{
    for (int id : levelsToPlay())
        playToEnd(id, static_cast<uint64_t>(id));
    // Keeps the test honest: if boosts were turned down before use, the games would still end but
    // test nothing of them.
    EXPECT_GT(boostsUsed, 50);
    // The message is built only when the check fails, so front() isn't called on an empty list.
    EXPECT_TRUE(MissingArt::lines().empty()) << MissingArt::lines().front();
}

// In a turn and in the bonus blast, while pieces, stars and new counters are on their way.
TEST_F(WholeLevels, MayBeLeftAtAnyMoment)
{
    Random player(1);
    for (int id : levelsToPlay())
        for (bool isWon : {false, true}) {
            startLevel(id);
            if (isWon)
                level->testWin(true);
            else
                moveByChance(player);
            // Between 0 and 6 in steps of a tenth: a draw of 25 gives 2.5. One Random serves all
            // levels, so the moments vary.
            play(player.whole(0, 60) * 0.1);
            level->dispose();
            // What was still under way gets time to run on after its level is gone.
            play(3);
            EXPECT_EQ(board().getMatrix(), nullptr);
        }
}

// Every kind that levels may ask for stands in one of them, or the games above leave it out.
TEST_F(WholeLevels, ShowEveryKindOfPiece)
{
    std::set<int> shown;
    auto see = [&shown](const GameObject* piece) {
        if (piece)
            shown.insert(piece->getType());
    };
    // Levels are only started, not played, so just what stands there at the beginning is seen.
    for (const auto& [id, record] : levels()) {
        startLevel(id);
        for (const Ref<GameCell>& cell : matrix().getCells()) {
            see(cell->getObject());
            see(cell->getCellObject());
            see(cell->getTopObject());
        }
    }
    using Type = GameObjectType;
    // Parts of larger pieces, what lies hidden, and what only play brings.
    for (int id : {Type::BROWNIE_PLATE_SLAVE, Type::BUCKET_SLAVE, Type::STONE_GENERATOR_SLAVE,
                   Type::BROWNIE_PLATE_RECT_SLAVE, Type::FIND_OBJECT, Type::RAINBOW, Type::BOMB,
                   Type::BOMB_LINE, Type::BOMB_X})
        shown.insert(id);
    std::set<int> missing;
    // Uses the factory of the last level started above, so it has to follow that loop. Groups are
    // left out, and so are objects for which the factory gives only an unknown piece.
    for (const auto& [id, object] : Game::getStaticData()->getLevelObjects()->getAll())
        if (!dynamic_cast<const LevelObjectGroup*>(object.get())) {
            Ref<GameObject> piece = board().getObjectsFactory().getGameObjectByLevelObject(*object);
            if (!dynamic_cast<GameObjectUnknown*>(piece.get()) && !shown.contains(piece->getType()))
                missing.insert(piece->getType());
        }
    EXPECT_THAT(missing, testing::IsEmpty());
}

TEST_F(WholeLevels, GoTheSameWayForASeed)
{
    const int id = levels().begin()->first;
    const std::string course = playToEnd(id, 5);
    EXPECT_EQ(playToEnd(id, 5), course);
    // Without this, a game that ignored its seed would pass as well.
    EXPECT_NE(playToEnd(id, 6), course);
}

}
}
