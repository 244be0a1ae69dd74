/*
 * Makes textures from pixels, from a single colour or from parts of other textures. The makers
 * from pixels put them on a new sheet and wrap it whole, while a part shares the sheet of its
 * parent and only computes new rectangles. Region and frame are kept in design units, and the
 * constructor derives from them the place as shares of the sheet.
 */
#include "platform/display/Texture.h"

#include "platform/display/TextureSheet.h"

namespace quenbrook {

// Alpha comes in the top byte, then red, green and blue: the bytes 255, 128, 0, 255 give
// 0xFFFF8000. Outside the picture it is 0.
uint32_t Pixels::at(int x, int y) const
{
    if (x < 0 || y < 0 || x >= width || y >= height)
        return 0;
    const uint8_t* pixel =
        &rgba[(static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)) * 4];
    return static_cast<uint32_t>(pixel[3]) << 24 | static_cast<uint32_t>(pixel[0]) << 16 |
           static_cast<uint32_t>(pixel[1]) << 8 | pixel[2];
}

Ref<Texture> Texture::fromPixels(Pixels pixels, double scale, std::function<Pixels()> again)
{
    Point size{pixels.width / scale, pixels.height / scale};
    return fromPixels(std::move(pixels), size, std::move(again));
}

Ref<Texture> Texture::fromPixels(Pixels pixels, Point size, std::function<Pixels()> again)
{
    auto sheet = make<TextureSheet>(std::move(pixels), size, std::move(again));
    // At once, so that its first picture on the screen doesn't wait for it.
    sheet->handle();
    return whole(sheet);
}

Ref<Texture> Texture::whole(Ref<TextureSheet> sheet)
{
    Point size = sheet->size();
    // Taken from the width alone; a sheet without width gets 1 instead of a division by zero.
    double scale = size.x > 0 ? sheet->pixelWidth() / size.x : 1;
    Rectangle all{0, 0, size.x, size.y};
    return make<Texture>(std::move(sheet), all, all, scale);
}

Ref<Texture> Texture::fromColor(int width, int height, int rgb, double alpha)
{
    auto channel = [rgb](int shift) { return static_cast<uint8_t>(rgb >> shift); };
    // Rounds to the nearest step: 0.5 gives 128.
    auto opacity = static_cast<uint8_t>(std::clamp(alpha, 0.0, 1.0) * 255 + 0.5);
    // One pixel is enough, since the size in units is given apart from it.
    Pixels one{1, 1, {channel(16), channel(8), channel(0), opacity}};
    return fromPixels(std::move(one), Point(width, height));
}

Texture::Texture(Ref<TextureSheet> sheet, const Rectangle& region, const Rectangle& frame, double scale)
    : source(std::move(sheet)),
      region(region),
      frame(frame),
      pixelsPerUnit(scale),
      trimmed(frame != Rectangle{0, 0, region.width, region.height})
{
    Point size = source->size();
    if (size.x <= 0 || size.y <= 0)
        return;
    place = {(region.x + frame.x) / size.x, (region.y + frame.y) / size.y, frame.width / size.x,
             frame.height / size.y};
}

Ref<Texture> Texture::part(const Rectangle& part, const Rectangle* untrimmed) const
{
    // A part counts from the top left of the untrimmed picture.
    Rectangle inSheet{region.x + frame.x + part.x, region.y + frame.y + part.y, part.width, part.height};
    // What reaches beyond the region is cut off, and the frame moves by as much. With the region
    // at x 10 and a frame x of -2, a part at 0 begins at 8, is cut to 10 and gets a frame x of -2
    // again.
    Rectangle cut = inSheet.intersection(region);
    Rectangle whole = untrimmed ? *untrimmed : Rectangle{0, 0, part.width, part.height};
    whole.x += inSheet.x - cut.x;
    whole.y += inSheet.y - cut.y;
    return make<Texture>(source, cut, whole, pixelsPerUnit);
}

}
