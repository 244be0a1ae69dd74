/*
 * Stands in for a real painter and appends what it is given to plain lists. Objects are rendered
 * straight into it with no transformation applied, so the corners stay as each object gave them.
 */
#pragma once

#include "platform/display/Painter.h"
#include "platform/display/TextStyle.h"

#include <vector>

namespace quenbrook {

// Keeps what objects draw, in their own spaces.
class RecordingPainter : public Painter {
public:
    std::vector<Corner> corners;
    std::vector<TextStyle> styles;

    void draw(DisplayObject& object) override { object.render(*this); }
    void quads(const Texture*, Smoothing, std::span<const Corner> given) override { add(given); }
    void glyphs(const BitmapFont&, const TextStyle& style, double, std::span<const Corner> given) override
    {
        styles.push_back(style);
        add(given);
    }
    void particles(const Texture&, BlendFunction, std::span<const Corner> given) override { add(given); }

private:
    // A span only views its corners, so they are copied. Nothing marks where one call ends and the
    // next begins.
    void add(std::span<const Corner> given) { corners.insert(corners.end(), given.begin(), given.end()); }
};

}
