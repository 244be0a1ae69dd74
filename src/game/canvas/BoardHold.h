#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class GameFieldCanvas;

// Keeps touches off the board until it goes.
class [[nodiscard]] BoardHold {
public:
    BoardHold() = default;
    explicit BoardHold(GameFieldCanvas& canvas);
    BoardHold(BoardHold&& other) noexcept;
    BoardHold& operator=(BoardHold&& other) noexcept;
    ~BoardHold() { release(); }

    void release();

private:
    Weak<GameFieldCanvas> canvas;
};

}
