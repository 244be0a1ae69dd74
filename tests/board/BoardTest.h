#pragma once

#include "tests/board/PlayedLevel.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {

// Plays levels of the game's content. A window, which nobody sees, is needed for pictures only.
class BoardTest : public GameTest {
protected:
    explicit BoardTest(bool hasWindow = false);
    ~BoardTest() override;

    // Records by id.
    static const std::map<int, Value>& levels();
    // The first step of a level, up to the player's first move. The seed decides the whole game.
    void startLevel(int id, uint64_t seed = 1);
    // Goes on until the board takes touches or the level has ended.
    void rest();

    GameFieldCanvas& board() { return *level->getCanvas(); }
    GameFieldMatrix& matrix() { return *board().getMatrix(); }
    void swap(GameObject& first, GameObject& second);

    Ref<PlayedLevel> level;
};

}
