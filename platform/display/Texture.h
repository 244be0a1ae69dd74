#pragma once

#include "platform/base/Geometry.h"
#include "platform/base/Ref.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace quenbrook {

// Decoded pixels: RGBA, not premultiplied, rows from the top.
struct Pixels {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> rgba;

    bool isEmpty() const { return rgba.empty(); }
    uint32_t at(int x, int y) const;
};

// A sheet on the graphics processor, rebuilt from its pixels after the context was lost. It lives as long
// as a texture of it does.
class TextureSheet;

// A region of a sheet, measured in design units: `scale` says how many pixels one unit has.
class Texture : public Counted {
public:
    // `again` gives the pixels anew after a lost context; without it the sheet keeps them in memory.
    static Ref<Texture> fromPixels(Pixels pixels, double scale = 1, std::function<Pixels()> again = {});
    // Says another size than its pixels have: art loaded with fewer of them.
    static Ref<Texture> fromPixels(Pixels pixels, Point size, std::function<Pixels()> again = {});
    static Ref<Texture> fromColor(int width, int height, int rgb, double alpha = 1);

    static Ref<Texture> whole(Ref<TextureSheet> sheet);

    Texture(Ref<TextureSheet> sheet, const Rectangle& region, const Rectangle& frame, double scale);

    // A part of this texture; `frame` is the untrimmed rectangle relative to the region, if trimmed.
    Ref<Texture> part(const Rectangle& region, const Rectangle* frame = nullptr) const;

    double width() const { return frame.width; }
    double height() const { return frame.height; }
    double scale() const { return pixelsPerUnit; }
    // In units of the whole sheet, and the untrimmed picture relative to the region.
    const Rectangle& regionInSheet() const { return region; }
    const Rectangle& untrimmed() const { return frame; }
    bool isTrimmed() const { return trimmed; }
    // The untrimmed picture in the sheet, whose sides count 1.
    const Rectangle& placeInSheet() const { return place; }
    TextureSheet& sheet() const { return *source; }

private:
    Ref<TextureSheet> source;
    Rectangle region;
    Rectangle frame;
    Rectangle place;
    double pixelsPerUnit;
    bool trimmed;
};

}
