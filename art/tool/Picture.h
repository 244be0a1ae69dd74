#pragma once

#include "platform/base/Geometry.h"

#include <cstdint>
#include <string>
#include <vector>

namespace quenbrook::art {

class Drawing;

// Pixels as the game wants them: RGBA, not premultiplied.
struct Picture {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> rgba;
    // Where its top left corner lies in the drawing's own units.
    Point corner;
    // What reaches the edge goes on beyond it: such pictures are stretched or laid side by side.
    bool touchesEdge = false;

    const uint8_t* row(int y) const { return rgba.data() + size_t(y) * size_t(width) * 4; }
    uint8_t* row(int y) { return rgba.data() + size_t(y) * size_t(width) * 4; }
};

// Draws markup at so many pixels a unit and cuts it to what shows, outwards to whole units. Something that
// shows nothing becomes one transparent pixel. What was drawn before is remembered, so that a folder's files
// can be drawn on all cores first and then be put together one by one.
Picture drawTrimmed(const Drawing& drawing, const std::string& markup, double density);
// The same for exactly one rectangle.
Picture drawExactly(const Drawing& drawing, const std::string& markup, const Rectangle& area, double density);
// All that a file draws, as large as its view.
Picture drawWhole(const Drawing& drawing, double density);

void writePng(const Picture& picture, const std::string& file, double density);
void writeJpeg(const Picture& picture, const std::string& file, double density);

}
