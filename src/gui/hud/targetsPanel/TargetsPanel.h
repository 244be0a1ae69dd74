#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class Clip;

class TargetsPanel : public Sprite {
public:
    void showHelper();
    Clip* getContent() const;
};

}
