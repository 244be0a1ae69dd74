#pragma once

#include "platform/display/Painter.h"

#include <vector>

namespace quenbrook {

// Collects the quads of a mask in place of drawing them. Alpha plays no part.
class MaskOutline final : public Painter {
public:
    // `place` leads from the mask's own space to the target.
    static std::vector<Corner> of(DisplayObject& mask, const Matrix& place);

    void draw(DisplayObject& object) override;
    void quads(const Texture* texture, Smoothing smoothing, std::span<const Corner> corners) override;
    void glyphs(const BitmapFont& font, const TextStyle& style, double fontSize,
                std::span<const Corner> corners) override;
    void particles(const Texture&, BlendFunction, std::span<const Corner>) override {}

private:
    std::vector<Corner> outline;
};

}
