#pragma once

namespace quenbrook {

// Codes of the two currencies of the game.
struct Money {
    static constexpr int MONEY1 = 1;
    static constexpr int MONEY2 = 2;
};

}
