#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// The player's picture: one of the game's or that of his network.
class ChooseAvatarWindow : public CommonWindow {
public:
    // The callback gets the address of the picture that was picked.
    static void of(Callback<const std::string&> callback);
};

}
