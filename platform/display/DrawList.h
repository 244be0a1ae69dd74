#pragma once

#include "platform/display/Painter.h"

#include <array>
#include <memory>
#include <vector>

namespace quenbrook {

class GraphicsObjects;

// How a quad's pixels come about.
struct QuadLook {
    static constexpr uint8_t PLAIN_COLOR = 255;

    // Number of its sheet among those of the draw call.
    uint8_t sheet = PLAIN_COLOR;
    // Of a letter, in shares of its sheet's range of distances.
    uint8_t edge = 0;
    uint8_t softness = 0;
    uint8_t outerAlpha = 0;
};

// A corner as the graphics processor reads it.
struct Vertex {
    float x;
    float y;
    // In the sheet, whose sides count 1.
    float u;
    float v;
    // Premultiplied; red in the lowest byte.
    uint32_t color;
    QuadLook look;
};

// Quads on their way to one target, in as few draw calls as their blend functions and sheets allow.
class DrawList {
    struct Sheet {
        uint32_t name;
        Smoothing smoothing;
        bool operator==(const Sheet&) const = default;
    };

public:
    // Of the two triangles that make a quad.
    static constexpr size_t CORNERS = 6;

    void clear();

    // Says how the next quads blend and where they take their pixels from (0: a plain colour). Answers the
    // sheet's number in the draw call.
    uint8_t use(BlendFunction blend, uint32_t sheet, Smoothing smoothing)
    {
        bool isSame = latest.name == sheet && latest.smoothing == smoothing && !calls.empty() &&
                      calls.back().blend == blend;
        return isSame ? latestNumber : change(blend, {sheet, smoothing});
    }
    // The draw call holds more than pictures of one sheet.
    void mixIn() { calls.back().isMixed = true; }
    // Its corners line by line. Two triangles without an index: drivers that draw without a graphics
    // processor take half the time for them.
    void add(const Vertex& topLeft, const Vertex& topRight, const Vertex& bottomLeft,
             const Vertex& bottomRight)
    {
        if (used == capacity)
            grow();
        Vertex* vertex = &vertices[CORNERS * used++];
        vertex[0] = topLeft;
        vertex[1] = topRight;
        vertex[2] = bottomLeft;
        vertex[3] = bottomLeft;
        vertex[4] = topRight;
        vertex[5] = bottomRight;
    }

    // Framebuffer 0 is the window. Answers the number of draw calls.
    int drawInto(uint32_t framebuffer, int width, int height, GraphicsObjects& objects);
    size_t quads() const { return used; }

private:
    struct Call {
        size_t firstQuad;
        BlendFunction blend;
        std::array<Sheet, 8> sheets;
        uint8_t sheetCount = 0;
        bool isMixed = false;
    };

    uint8_t change(BlendFunction blend, Sheet sheet);
    void grow();
    void draw(const Call& call, size_t quads, const GraphicsObjects& objects) const;

    std::vector<Call> calls;
    Sheet latest{};
    uint8_t latestNumber = 0;
    std::unique_ptr<Vertex[]> vertices;
    size_t used = 0;
    size_t capacity = 0;
};

}
