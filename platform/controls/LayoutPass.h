#pragma once

#include "platform/controls/Control.h"

namespace quenbrook {

// Once a frame, draws the invalid controls on the stage.
class LayoutPass {
public:
    static void add(Control& control);

private:
    // Controls that make each other invalid for ever would stop the game.
    static constexpr int MOST_ROUNDS = 10;

    static void run();
    static void draw(Control& control);
};

}
