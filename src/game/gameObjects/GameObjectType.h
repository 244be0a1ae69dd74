/*
 * Gives each kind of piece an integer id and groups the ids with tests that need no object or
 * state. A coloured family takes seven numbers, the base and base + 1 to base + 6, so an id can be
 * made by adding a colour, and one range test accepts base and members alike. The range tests
 * repeat the numbers as literals, so a family that moves must be changed in both places. Pieces
 * also build art names from these ids, such as gameobject_1009, so a new number needs art of that
 * name.
 */
#pragma once

namespace quenbrook {

// The one vocabulary for everything that can stand on a board cell: ids of the level record, cases of the
// piece factory and the runtime types that pieces report. A coloured family's member is its base + colour.
class GameObjectType {
public:
    // Colours; a plain chip's id is its colour.
    static constexpr int COLOR_RANDOM = 0;
    // The colours run from 1 to 6 without a gap and serve as offsets in each coloured family:
    // orange is 2, so an orange jelly is 30 + 2 = 32. Another order here would no longer fit the
    // members listed below.
    static constexpr int COLOR_GREEN = 1;
    static constexpr int COLOR_ORANGE = 2;
    static constexpr int COLOR_RED = 3;
    static constexpr int COLOR_PURPLE = 4;
    static constexpr int COLOR_BLUE = 5;
    static constexpr int COLOR_YELLOW = 6;
    // One past the last colour, so isCommon rejects it. The step that adds new pieces looks up the
    // level object with this id once the controller is finished.
    static constexpr int COMMON = 7;

    // Coloured families
    static constexpr int BOMB = 10;
    static constexpr int BOMB_GREEN = 11;
    static constexpr int BOMB_ORANGE = 12;
    static constexpr int BOMB_RED = 13;
    static constexpr int BOMB_PURPLE = 14;
    static constexpr int BOMB_BLUE = 15;
    static constexpr int BOMB_YELLOW = 16;
    // isMonster is the test for this family.
    static constexpr int RABBIT = 20;
    static constexpr int RABBIT_GREEN = 21;
    static constexpr int RABBIT_ORANGE = 22;
    static constexpr int RABBIT_RED = 23;
    static constexpr int RABBIT_PURPLE = 24;
    static constexpr int RABBIT_BLUE = 25;
    static constexpr int RABBIT_YELLOW = 26;
    static constexpr int JELLY = 30;
    static constexpr int JELLY_GREEN = 31;
    static constexpr int JELLY_ORANGE = 32;
    static constexpr int JELLY_RED = 33;
    static constexpr int JELLY_PURPLE = 34;
    static constexpr int JELLY_BLUE = 35;
    static constexpr int JELLY_YELLOW = 36;
    // A timer bomb keeps this base as its runtime type and its colour apart, so the type alone
    // doesn't tell the colour.
    static constexpr int TIMERBOMB = 40;
    static constexpr int TIMERBOMB_GREEN = 41;
    static constexpr int TIMERBOMB_ORANGE = 42;
    static constexpr int TIMERBOMB_RED = 43;
    static constexpr int TIMERBOMB_PURPLE = 44;
    static constexpr int TIMERBOMB_BLUE = 45;
    static constexpr int TIMERBOMB_YELLOW = 46;
    static constexpr int BOMB_ROW = 50;
    static constexpr int BOMB_ROW_GREEN = 51;
    static constexpr int BOMB_ROW_ORANGE = 52;
    static constexpr int BOMB_ROW_RED = 53;
    static constexpr int BOMB_ROW_PURPLE = 54;
    static constexpr int BOMB_ROW_BLUE = 55;
    static constexpr int BOMB_ROW_YELLOW = 56;
    // The members end at 66 and BOMB_LINE has 67, so a seventh colour would collide with it.
    static constexpr int BOMB_COLUMN = 60;
    static constexpr int BOMB_COLUMN_GREEN = 61;
    static constexpr int BOMB_COLUMN_ORANGE = 62;
    static constexpr int BOMB_COLUMN_RED = 63;
    static constexpr int BOMB_COLUMN_PURPLE = 64;
    static constexpr int BOMB_COLUMN_BLUE = 65;
    static constexpr int BOMB_COLUMN_YELLOW = 66;
    static constexpr int BOMB_X = 70;
    static constexpr int BOMB_X_GREEN = 71;
    static constexpr int BOMB_X_ORANGE = 72;
    static constexpr int BOMB_X_RED = 73;
    static constexpr int BOMB_X_PURPLE = 74;
    static constexpr int BOMB_X_BLUE = 75;
    static constexpr int BOMB_X_YELLOW = 76;
    static constexpr int HAT = 80;
    static constexpr int HAT_GREEN = 81;
    static constexpr int HAT_ORANGE = 82;
    static constexpr int HAT_RED = 83;
    static constexpr int HAT_PURPLE = 84;
    static constexpr int HAT_BLUE = 85;
    static constexpr int HAT_YELLOW = 86;
    // Both isBox and isCutter accept this family, 90 to 96.
    static constexpr int BOX = 90;
    static constexpr int BOX_GREEN = 91;
    static constexpr int BOX_ORANGE = 92;
    static constexpr int BOX_RED = 93;
    static constexpr int BOX_PURPLE = 94;
    static constexpr int BOX_BLUE = 95;
    static constexpr int BOX_YELLOW = 96;
    static constexpr int CHEESECAKE = 100;
    static constexpr int CHEESECAKE_GREEN = 101;
    static constexpr int CHEESECAKE_ORANGE = 102;
    static constexpr int CHEESECAKE_RED = 103;
    static constexpr int CHEESECAKE_PURPLE = 104;
    static constexpr int CHEESECAKE_BLUE = 105;
    static constexpr int CHEESECAKE_YELLOW = 106;
    // A coloured family among the single ids: 1030 to 1036 are all taken by it, and a new single
    // id must stay out of that range.
    static constexpr int PIECE_SWAPPER = 1030;
    static constexpr int PIECE_SWAPPER_GREEN = 1031;
    static constexpr int PIECE_SWAPPER_ORANGE = 1032;
    static constexpr int PIECE_SWAPPER_RED = 1033;
    static constexpr int PIECE_SWAPPER_PURPLE = 1034;
    static constexpr int PIECE_SWAPPER_BLUE = 1035;
    static constexpr int PIECE_SWAPPER_YELLOW = 1036;
    // The members of this family and the next two have no names of their own, but their tests
    // still claim base + 1 to base + 6. A green potion is 3010 + 1 = 3011.
    static constexpr int POTION = 3010;
    static constexpr int FOOD_COLORING = 3040;
    static constexpr int CHOCOLATE_KISS = 3050;
    // Row and column bombs report it alike.
    static constexpr int BOMB_LINE = 67;

    // Level ids that stand for a state of one piece
    static constexpr int STONE = 111;
    // Level n has the id STONE + n - 1, so level 2 is 112. GameObjectStone computes its art name
    // that way, which is why the six ids must stay consecutive.
    static constexpr int STONE_2 = 112;
    static constexpr int STONE_3 = 113;
    static constexpr int STONE_4 = 114;
    static constexpr int STONE_5 = 115;
    static constexpr int STONE_6 = 116;
    static constexpr int LOCK = 121;
    static constexpr int LOCK_2 = 122;
    static constexpr int LOCK_3 = 123;
    static constexpr int STONE_CELL = 2001;
    static constexpr int STONE_CELL_2 = 2002;
    // Doesn't follow the second, so the rule for stones fails here: 2001 + 3 - 1 is 2003, which is
    // ZODIAK.
    static constexpr int STONE_CELL_3 = 2005;
    static constexpr int ZODIAK = 2003;
    static constexpr int ZODIAK_2 = 2004;
    // Has a gap before it as well, since 2005 and 2006 are STONE_CELL_3 and FIND_OBJECT.
    static constexpr int ZODIAK_3 = 2007;

    // The main layer
    static constexpr int PUZZLE = 1000;
    static constexpr int RAINBOW = 1002;
    static constexpr int DROP_DOWN = 1003;
    static constexpr int BROWNIE_PLATE_MASTER = 1004;
    static constexpr int BROWNIE_PLATE_SLAVE = 1005;
    static constexpr int COLOR_PIE_6 = 1006;
    static constexpr int FOG = 1007;
    static constexpr int RAINBOW_MINI = 1008;
    static constexpr int COLOR_PIE_5 = 1013;
    static constexpr int BUCKET_MASTER = 1014;
    static constexpr int BUCKET_SLAVE = 1015;
    static constexpr int MILK_GENERATOR = 1020;
    static constexpr int SUN_MOON = 1021;
    static constexpr int MARSHMALLOW_CARAMEL = 1121;
    static constexpr int SUGAR_COOKIE = 2011;
    // GameObjectStoneGenerator takes the slave id for state 0 and this one for any other state.
    static constexpr int STONE_GENERATOR_MASTER = 3003;
    static constexpr int STONE_GENERATOR_SLAVE = 3004;
    static constexpr int DUAL_COLOR_OBJECT = 3008;
    static constexpr int CAGE_GENERATOR = 3009;
    static constexpr int COLOR_PIE_3 = 3020;
    static constexpr int OBJECT_BREAKER = 3021;
    static constexpr int OBJECT_GENERATOR = 3022;
    static constexpr int OBJECT_CHAIN_GENERATOR_LINE = 3024;
    static constexpr int BROWNIE_PLATE_RECT_MASTER = 3025;
    static constexpr int BROWNIE_PLATE_RECT_SLAVE = 3026;
    static constexpr int BAKED_ALASKA = 3027;
    static constexpr int BOOM_STAR = 4001;

    // Under the piece
    static constexpr int COLOR_CHANGER = 1010;
    static constexpr int SPINNER_CLOCKWISE = 1011;
    static constexpr int SPINNER_COUNTER_CLOCKWISE = 1012;
    static constexpr int FIND_OBJECT = 2006;
    static constexpr int DROP_DOWN_COLLECTOR = 3001;
    static constexpr int BELT = 3002;
    static constexpr int OBJECT_CELL_BREAKER = 3005;
    static constexpr int STONE_CELL_GENERATOR = 3007;
    static constexpr int CHAIN_GENERATOR_CELL = 3028;

    // Over the piece
    static constexpr int CAGE = 1009;
    // The number doesn't tell the layer: 3005 and 3007 lie under the piece, this one over it and
    // 3008 in the main layer. No range test can stand for a layer.
    static constexpr int DISPLAY_CASE = 3006;
    static constexpr int TOP_OBJECT_CHAIN = 3023;

    // Families hold for the base, for each member and for the runtime type alike.
    static constexpr bool isCommon(int id) { return id >= 1 && id <= 6; }
    // Tests the stone levels. There is no separate base here: 111 is itself level 1, and 110
    // fails.
    static constexpr bool isWaffle(int id) { return id >= 111 && id <= 116; }
    // Covers the BOMB family alone, the same range as isBomb9. Row, column and X bombs fail, so
    // code that means those too must also ask isLineBomb and isBombX.
    static constexpr bool isBomb(int id) { return id >= 10 && id <= 16; }
    static constexpr bool isBox(int id) { return id >= 90 && id <= 96; }
    static constexpr bool isMonster(int id) { return id >= 20 && id <= 26; }
    static constexpr bool isJelly(int id) { return id >= 30 && id <= 36; }
    static constexpr bool isTimerBomb(int id) { return id >= 40 && id <= 46; }
    static constexpr bool isBombRow(int id) { return id >= 50 && id <= 56; }
    // Must stop at 66, or BOMB_LINE would pass for a column bomb.
    static constexpr bool isBombCol(int id) { return id >= 60 && id <= 66; }
    static constexpr bool isBomb9(int id) { return id >= 10 && id <= 16; }
    static constexpr bool isBombX(int id) { return id >= 70 && id <= 76; }
    static constexpr bool isHat(int id) { return id >= 80 && id <= 86; }
    static constexpr bool isCutter(int id) { return id >= 90 && id <= 96; }
    static constexpr bool isCheeseCake(int id) { return id >= 100 && id <= 106; }
    static constexpr bool isLock(int id) { return id >= 121 && id <= 123; }
    static constexpr bool isPotion(int id) { return id >= 3010 && id <= 3016; }
    // Tests the CHOCOLATE_KISS family.
    static constexpr bool isLetter(int id) { return id >= 3050 && id <= 3056; }
    static constexpr bool isFoodColoring(int id) { return id >= 3040 && id <= 3046; }
    static constexpr bool isPieceSwapper(int id) { return id >= 1030 && id <= 1036; }
    // Takes row and column bombs of any colour and the shared id: 53, 61 and 67 pass, 70 doesn't.
    // It may call isBombLine before its declaration, because member bodies see the whole class.
    static constexpr bool isLineBomb(int id) { return isBombRow(id) || isBombCol(id) || isBombLine(id); }
    // An exact match, as 67 carries neither a colour nor a direction.
    static constexpr bool isBombLine(int id) { return id == BOMB_LINE; }
    // The collector, 3001, is a different kind and fails.
    static constexpr bool isDropDown(int id) { return id == DROP_DOWN; }
    static constexpr bool isRainbow(int id) { return id == RAINBOW; }
    // The master alone passes; BUCKET_SLAVE, 1015, doesn't.
    static constexpr bool isBucket(int id) { return id == BUCKET_MASTER; }
};

}
