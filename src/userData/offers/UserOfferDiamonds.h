#pragma once

#include "userData/offers/UserOffer.h"

#include <string>

namespace quenbrook {

class Clip;

class UserOfferDiamonds : public UserOffer {
public:
    // Whether a new piece wears the skin of the player's diamond offer. It draws from the general chance: an
    // offer must not change the board.
    static bool isDiamond();
    static std::string getGameObjectName(int color) { return "gameobject_dm_" + std::to_string(color); }

    // How many were collected so far.
    int getDiamondsHave() const;
    // A clip that tells it, of how many.
    Ref<Clip> getCounter() const;
};

}
