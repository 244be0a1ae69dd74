#pragma once

namespace quenbrook {

struct WheelFix {
    // A web page around the client keeps the mouse wheel to itself: from now on it passes it on.
    static void init();
};

}
