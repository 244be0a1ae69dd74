#pragma once

#include "game/GameConst.h"
#include "game/gameObjects/GameCellObject.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

// Carries pieces on with each turn.
class GameCellBelt : public GameCellObject {
public:
    // One side, or for a corner two: where it comes from and where it leads.
    explicit GameCellBelt(std::string direction);

    static bool isDirection(const std::string& code);
    // By which a piece leaves the cell.
    GameConst::Step getToPoint() const;

    Ref<Clip> getContent() override { return PieceArt::playing("belt_" + direction); }

private:
    std::string direction;
};

}
