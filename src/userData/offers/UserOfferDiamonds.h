#pragma once

#include <string>

namespace quenbrook {

class UserOfferDiamonds {
public:
    // Whether a new piece wears the skin of the player's diamond offer. It draws from the general chance: an
    // offer must not change the board.
    static bool isDiamond();
    static std::string getGameObjectName(int color) { return "gameobject_dm_" + std::to_string(color); }
};

}
