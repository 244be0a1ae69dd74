#pragma once

#include "game/combinations/Combination.h"

namespace quenbrook {

class GameFieldMatrix;
class GameObjectColorLineBomb;

// What blasts, boosts and pieces that go off by themselves hit, as combinations.
struct CombinationBuilder {
    // Main pieces of a line that the code may destroy, without buckets; all coloured pieces of a colour,
    // without cheesecakes.
    static GameObjects getRowBombObjects(const GameFieldMatrix& matrix, const Position& position,
                                         int combinationType);
    static GameObjects getColBombObjects(const GameFieldMatrix& matrix, const Position& position,
                                         int combinationType);
    static GameObjects getAllObjectsByColor(const GameFieldMatrix& matrix, int color);

    // Pieces that go off by themselves. Those that still want something give none.
    static bool isSmallBomb(const GameObject* piece);
    static Ref<Combination> getSmallBombCombination(const GameFieldMatrix& matrix,
                                                    GameObjectColorLineBomb& bomb);
    static Ref<Combination> getFinishedCombination(const GameFieldMatrix& matrix, GameObject* piece);
    static Combinations getPotionCombination(const GameFieldMatrix& matrix, GameObject& potion, int color);

    // Boosts, with what they set off. Empty when there is nothing to hit: the boost isn't used then.
    static Combinations getBoostRemoveByColor(const GameFieldMatrix& matrix, int color);
    static Combinations getBoostOneObjectRemove(const GameFieldMatrix& matrix, const Position& position);
    static Combinations getBoostRow(const GameFieldMatrix& matrix, const Position& position);
    static Combinations getBoostColumn(const GameFieldMatrix& matrix, const Position& position);
    static Combinations getBoostFiveObjectsRemove(const GameFieldMatrix& matrix, const GameObjects& objects);

    // All specials at once, one combination each, without and with cheesecakes.
    static Combinations getBoostDestroyAllBombs(const GameFieldMatrix& matrix);
    static Combinations getAllBombsCombination(const GameFieldMatrix& matrix);

    // The specials that the combinations hit go off as well, and so on. Only what comes new.
    static Combinations checkBombs(const GameFieldMatrix& matrix, const Combinations& combinations,
                                   const GameObjects& excludeObjects = {});
};

}
