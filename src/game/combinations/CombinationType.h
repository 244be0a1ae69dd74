#pragma once

namespace quenbrook {

// Why a group of pieces is hit. Match shapes come first, then blasts of specials and of their pairs, events
// of obstacles, boosts, and what a few kinds do.
struct CombinationType {
    static constexpr int MATCH3 = 1;
    static constexpr int MATCH4_ROW = 2;
    static constexpr int MATCH4_COL = 3;
    static constexpr int MATCH5 = 4;
    static constexpr int CROSS = 5;
    static constexpr int LTYPE = 6;
    static constexpr int TTYPE = 7;
    static constexpr int SWAP = 8;
    static constexpr int BOMB_ROW = 10;
    static constexpr int BOMB_COL = 11;
    static constexpr int BOMB_X = 12;
    static constexpr int BOMB_9 = 13;
    static constexpr int BOMB_COLOR = 14;
    static constexpr int BOMB_COL_ROW = 15;
    static constexpr int MONSTER_CHANGE = 16;
    static constexpr int MONSTER_DESTROY_ON_TOP = 17;
    static constexpr int NEAR_ACTIVATED = 18;
    static constexpr int BOMB_RAINBOW_9 = 19;
    static constexpr int BOMB_RAINBOW_9_MINI = 20;
    static constexpr int BOMB_X_9 = 21;
    static constexpr int BOMB_COL_ROW_9 = 22;
    static constexpr int BOMB_DOUBLE_RAINBOW = 24;
    static constexpr int BOMB_ROW_X = 25;
    static constexpr int BOMB_COL_X = 26;
    static constexpr int BOMB_RAINBOW_LINE = 27;
    static constexpr int BOMB_DOUBLE_BOMB_9 = 28;
    static constexpr int BOMB_DOUBLE_BOMB_X = 29;
    static constexpr int BOMB_RAINBOW_X = 30;
    static constexpr int BOMB_RAINBOW_X_MINI = 32;
    static constexpr int BOX_CREATE_LINE_BOMB = 33;
    static constexpr int REMOVE_PLATE = 34;
    static constexpr int CHANGE_MILK = 35;
    static constexpr int FIND_OBJECT = 36;
    static constexpr int BOOST_REMOVE_BY_COLOR = 101;
    static constexpr int BOOST_REMOVE_ONE = 102;
    static constexpr int BOOST_REMOVE_ROW = 103;
    static constexpr int BOOST_REMOVE_COL = 104;
    static constexpr int BOOST_FIVE_OBJECTS_REMOVE = 105;
    static constexpr int BOOST_DESTROY_ALL_BOMBS = 106;
    static constexpr int POTION_BOOM = 107;
    static constexpr int DUAL_COLOR_OBJECT = 108;
    static constexpr int COLOR_PIE_3 = 109;
    static constexpr int OBJECT_GENERATOR = 110;
    static constexpr int UNKNOWN = 999;

    static constexpr bool isMatchCombination(int type) { return type >= MATCH3 && type <= TTYPE; }
    static constexpr bool isBombCombination(int type)
    {
        return type >= BOMB_ROW && type <= BOMB_RAINBOW_X_MINI;
    }
    // Two specials that a swap brought together go off as one.
    static constexpr bool isPairOfBombs(int type)
    {
        return (type >= BOMB_X_9 && type <= BOMB_COL_X) || type == BOMB_COL_ROW ||
               type == BOMB_DOUBLE_BOMB_9 || type == BOMB_DOUBLE_BOMB_X;
    }
    // A colour bomb with another special: the pieces of a colour become specials and go off.
    static constexpr bool turnsPiecesIntoBombs(int type)
    {
        return type == BOMB_RAINBOW_9 || type == BOMB_RAINBOW_LINE || type == BOMB_RAINBOW_X;
    }
};

}
