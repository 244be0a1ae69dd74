#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

namespace quenbrook {

struct Vertex;

// A shader program with the numbers of its uniforms.
struct GraphicsProgram {
    uint32_t name = 0;
    int frame = -1;
    int values[3] = {-1, -1, -1};
};

// What drawing needs from the graphics processor beside textures. It belongs to one context.
class GraphicsObjects {
public:
    static constexpr int SHEETS = 8;

    GraphicsObjects();
    ~GraphicsObjects();
    GraphicsObjects(const GraphicsObjects&) = delete;
    GraphicsObjects& operator=(const GraphicsObjects&) = delete;

    const int contextNumber;

    // Pictures of one sheet, and any mixture of sheets, colours and letters.
    GraphicsProgram plain;
    GraphicsProgram mixed;
    // They work on whole pictures.
    GraphicsProgram colorMatrix;
    GraphicsProgram blur;
    GraphicsProgram glow;

    uint32_t emptyLayout = 0;
    uint32_t smoothSampler = 0;
    uint32_t sharpSampler = 0;

    // Hands the corners of quads over for the next draw calls.
    void upload(const Vertex* vertices, size_t quads);

private:
    // Filled in turns: the processor may still read those of the last frames. They keep their memory, since
    // new one costs more than filling it.
    struct QuadBuffer {
        uint32_t vertices = 0;
        uint32_t layout = 0;
        size_t quads = 0;
    };

    std::array<QuadBuffer, 3> buffers;
    size_t latest = 0;
};

}
