#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class Clip;

class TargetsPanel : public Sprite {
public:
    // The moves counter in stage coordinates.
    Point getTurnsTargetPoint() const;
    // The moves left, or the given number when it is forced.
    void updateMoves(int number = 0, bool forced = false);
    Clip* getContent() const;
    void showHelper();
};

}
