#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class UserOfferDiamonds;

class GameEventDropDiamondsWindow : public CommonWindow {
public:
    static void of(UserOfferDiamonds& offer);
};

}
