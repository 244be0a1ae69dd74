#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

// The bars of a cut-scene.
class TutorBlinds : public Sprite {
public:
    void show();
    void hide();
};

}
