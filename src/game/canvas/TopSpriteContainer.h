#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class GameFieldMatrix;
class Position;

// Portals and walls, above the pieces. They never change.
class TopSpriteContainer : public Sprite {
public:
    explicit TopSpriteContainer(const GameFieldMatrix& matrix) : matrix(matrix) {}

protected:
    void onMade() override;

private:
    void drawPortals();
    void drawWalls();
    void add(const std::string& anim, const std::string& label, const Position& position, bool isStill);

    // While it is made only.
    const GameFieldMatrix& matrix;
};

}
