#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class UserOfferLevels;

class OfferLevelsWindow : public CommonWindow {
public:
    static void of(UserOfferLevels& offer, Callback<> onPlay, bool inQueue = false);
};

}
