#pragma once

#include "game/logic/LogicOperationDestroy.h"
#include "tests/board/PlayedLevel.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {

class GameTopObject;

// Plays levels of the game's content. A window, which nobody sees, is needed for pictures only.
class BoardTest : public GameTest {
protected:
    explicit BoardTest(bool hasWindow = false);
    ~BoardTest() override;

    // Records by id.
    static const std::map<int, Value>& levels();
    // The first step of a level, up to the player's first move. The seed decides the whole game.
    void startLevel(int id, uint64_t seed = 1);
    // The signs and the board of a level's text.
    void startText(const std::string& cells);
    static Ref<Level> readText(const std::string& cells);
    // A board of 9 x 9 stones with these pieces from its top left corner on, by the ids of level records: 1
    // to 6 are chips, 0 leaves the stone.
    void startBoard(std::initializer_list<std::initializer_list<int>> pieces);
    // Goes on until the board takes touches or the level has ended.
    void rest();

    GameFieldCanvas& board() { return *level->getCanvas(); }
    GameFieldMatrix& matrix() { return *board().getMatrix(); }
    void swap(GameObject& first, GameObject& second);

    GameCell& cell(int x, int y) { return *matrix().getCell(x, y); }
    GameObject& at(int x, int y) { return *matrix().getObject(x, y); }
    void put(int x, int y, Ref<GameObject> piece);
    // Between a cell and the next one on its right.
    void buildWall(int x, int y);
    void cover(int x, int y, Ref<GameTopObject> top);

    // A wave on the model, without its animation: of what the board holds, or of these.
    Ref<LogicOperationDestroy> wave();
    Ref<LogicOperationDestroy> waveOf(Combinations combinations);

    Ref<PlayedLevel> level;

private:
    void start(Ref<Level> record, uint64_t seed);
};

}
