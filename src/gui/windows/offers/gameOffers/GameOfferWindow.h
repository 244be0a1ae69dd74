#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class UserGameOffer;

class GameOfferWindow : public CommonWindow {
public:
    static void of(UserGameOffer& offer, bool inQueue = false);
};

}
