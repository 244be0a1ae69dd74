#pragma once

#include "platform/display/DisplayObject.h"

namespace quenbrook {

// A rectangle of one colour.
class Quad : public DisplayObject {
public:
    Quad(double width, double height, int color = 0xFFFFFF);

    int color() const { return tint; }
    void setColor(int rgb);

    Rectangle getBounds(const DisplayObject* space) const override;
    DisplayObject* hitTest(Point localPoint) override;
    void render(Painter& painter) override;

protected:
    // Of the object itself, before its own scale.
    void setNaturalSize(double width, double height);
    double naturalWidth() const { return size.x; }
    double naturalHeight() const { return size.y; }

private:
    Point size;
    int tint;
};

}
