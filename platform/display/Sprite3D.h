#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

// A container turned about its vertical axis. Edge-on nothing shows and nothing is hit.
class Sprite3D : public Sprite {
public:
    double rotationY() const { return turnAboutY; }
    void setRotationY(double value);

    DisplayObject* hitTest(Point localPoint) override;
    void render(Painter& painter) override;

private:
    Matrix turned() const;

    double turnAboutY = 0;
};

}
