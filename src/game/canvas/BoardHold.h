/*
 * Ties a hold on the canvas to the life of an object, which can be moved but not copied, so that
 * one owner ends it.
 */
#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class GameFieldCanvas;

// Keeps touches off the board until it goes.
class [[nodiscard]] BoardHold {
public:
    BoardHold() = default;
    explicit BoardHold(GameFieldCanvas& canvas);
    BoardHold(BoardHold&& other) noexcept = default;
    BoardHold& operator=(BoardHold&& other) noexcept;
    ~BoardHold() { release(); }

    void release();
    bool isHeld() const { return canvas.alive(); }

private:
    Weak<GameFieldCanvas> canvas;
};

}
