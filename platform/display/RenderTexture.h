#pragma once

#include "platform/display/Texture.h"

namespace quenbrook {

class DisplayObject;

// A texture that keeps what is drawn into it; empty again after the graphics context was lost.
class RenderTexture : public Texture {
public:
    static Ref<RenderTexture> ofSize(double width, double height, double scale = 1);

    // With the object's own position, scale, filter, blend mode and alpha, not its parents'.
    void draw(DisplayObject& object);
    void clear(int rgb = 0, double alpha = 0);

    using Texture::Texture;
};

// An object with everything below it as a picture of its bounds in its own space. The caller places it
// by the bounds' corner.
struct Snapshot {
    Ref<Texture> texture;
    Point corner;
};
Snapshot takeSnapshot(DisplayObject& object);

}
