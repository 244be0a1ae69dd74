#pragma once

namespace quenbrook {

struct Fullscreen {
    // Enters or leaves full screen with the next release of the pointer.
    static void listenMouseUp();
    static void leave();
};

}
