#pragma once

#include "game/GameConst.h"
#include "game/gameObjects/GameCellObject.h"
#include <span>

namespace quenbrook {

// Turns the four pieces of which it lies under the top left one.
class GameCellObjectSpinner : public GameCellObject {
public:
    // From the spinner's own cell.
    struct Move {
        GameConst::Step from;
        GameConst::Step to;
    };

    explicit GameCellObjectSpinner(int type) : GameCellObject(type) {}

    std::span<const Move> getSpinnedPositions() const;
    void spin();

    Ref<Clip> getContent() override;

private:
    Ref<Clip> wheel;
};

}
