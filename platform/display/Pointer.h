#pragma once

namespace quenbrook {

// The mouse pointer of the system.
class Pointer {
public:
    // False on phones.
    static bool hasMouse();
    static void show();
    static void hide();
    // A hand over what can be pressed, or whatever form the system likes.
    static void setHand(bool value);
};

}
