#pragma once

namespace quenbrook {

class GameObject;

// Sparks around a piece, and a larger size, while a boost is aimed at it.
struct Blink {
    static void blinkObject(GameObject& piece);
    static void unblinkObject(GameObject& piece);
};

}
