#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

namespace quenbrook {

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

    // Pictures of one sheet, and any mixture of sheets, colours and letters.
    GraphicsProgram plain;
    GraphicsProgram mixed;
    // They work on whole pictures.
    GraphicsProgram colorMatrix;
    GraphicsProgram blur;
    GraphicsProgram glow;

    uint32_t vertices = 0;
    uint32_t quadLayout = 0;
    uint32_t emptyLayout = 0;
    uint32_t smoothSampler = 0;
    uint32_t sharpSampler = 0;

    // Makes the index list long enough.
    void provideIndices(size_t quads);

private:
    uint32_t indices = 0;
    size_t indexedQuads = 0;
};

}
