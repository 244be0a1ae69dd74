/*
 * Brings pixels to the graphics processor in portions of rows and hands out the texture's name
 * once all are there. Asking for the handle runs the remaining portions at once, while a loader
 * may call `uploadPart` turn by turn; both go through the same steps. The context's number is
 * compared each time, and a change discards the old names and starts again from the first row.
 * Colours are multiplied by their alpha on the way.
 */
#include "platform/display/TextureSheet.h"

#include "platform/display/PictureChanges.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstring>
#include <span>

namespace quenbrook {

namespace {

constexpr int BYTES_OF_PART = 1 << 20;

// Two channels at a time, with halves rounded up.
uint32_t multiplied(uint32_t pair, uint32_t alpha)
{
    // Divides by 255 without a division: 200 at alpha 128 gives 25600 + 128 = 25728, then (25728 +
    // 100) >> 8 = 100. The gaps of 8 bits between the channels take the products.
    uint32_t product = (pair & 0xFF00FF) * alpha + 0x800080;
    return (product + (product >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
}

std::vector<uint8_t> premultiplied(std::span<const uint8_t> rgba)
{
    std::vector<uint8_t> result(rgba.size());
    for (size_t i = 0; i < rgba.size(); i += 4) {
        uint32_t pixel;
        std::memcpy(&pixel, &rgba[i], 4);
        uint32_t alpha = pixel >> 24;
        pixel = multiplied(pixel, alpha) | multiplied(pixel >> 8 & 0xFF, alpha) << 8 | alpha << 24;
        std::memcpy(&result[i], &pixel, 4);
    }
    return result;
}

}

TextureSheet::TextureSheet(Pixels given, Point size, std::function<Pixels()> again)
    : pixels(std::move(given)),
      again(std::move(again)),
      keepsPixels(!this->again),
      columns(pixels.width),
      rows(pixels.height),
      units(size)
{
}

TextureSheet::TextureSheet(int pixelWidth, int pixelHeight, Point size)
    : columns(pixelWidth), rows(pixelHeight), units(size)
{
}

TextureSheet::~TextureSheet()
{
    // Names count only in the context that made them; in a later one the same numbers may belong
    // to other textures.
    if (contextNumber == 0 || GraphicsSurface::usable() != contextNumber)
        return;
    glDeleteFramebuffers(1, &framebufferName);
    glDeleteTextures(1, &textureName);
    glDeleteTextures(1, &unfinishedName);
}

uint32_t TextureSheet::provide()
{
    // Comes to an end because each turn either begins the upload or adds at least one row.
    while (!uploadPart())
        ;
    return textureName;
}

bool TextureSheet::uploadPart()
{
    int present = GraphicsSurface::usable();
    // Forgotten, not deleted: they went with their context.
    if (present != contextNumber)
        textureName = unfinishedName = framebufferName = 0;
    contextNumber = present;
    if (present == 0 || textureName != 0 || columns <= 0 || rows <= 0)
        return true;

    if (unfinishedName == 0) {
        beginUpload();
        return false;
    }
    size_t rowLength = static_cast<size_t>(columns) * 4;
    // At least one row, however wide, and no more than are left. At 2048 columns a row has 8192
    // bytes, so 128 rows go at a time.
    int count = std::clamp(BYTES_OF_PART / (columns * 4), 1, rows - uploadedRows);
    auto part =
        std::span<const uint8_t>(pixels.rgba)
            .subspan(static_cast<size_t>(uploadedRows) * rowLength, static_cast<size_t>(count) * rowLength);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, unfinishedName);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, uploadedRows, columns, count, GL_RGBA, GL_UNSIGNED_BYTE,
                    premultiplied(part).data());
    uploadedRows += count;
    if (uploadedRows < rows)
        return false;

    // Only now does `handle` see the texture; until then it would show missing rows.
    textureName = std::exchange(unfinishedName, 0);
    if (!keepsPixels)
        pixels = {};
    return true;
}

uint32_t TextureSheet::framebuffer()
{
    // Must come first: after a loss it resets `framebufferName`, which would otherwise be returned
    // stale.
    if (handle() == 0)
        return 0;
    if (framebufferName != 0)
        return framebufferName;
    glGenFramebuffers(1, &framebufferName);
    glBindFramebuffer(GL_FRAMEBUFFER, framebufferName);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, textureName, 0);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    return framebufferName;
}

void TextureSheet::beginUpload()
{
    // Pixels that were kept, or left from an upload cut short, are used again without asking for
    // them. A sheet to be drawn into has neither and gets zeros below.
    if (pixels.isEmpty() && again)
        pixels = again();
    // A file that changed meanwhile leaves an empty picture.
    if (pixels.width != columns || pixels.height != rows)
        pixels = {columns, rows,
                  std::vector<uint8_t>(static_cast<size_t>(columns) * static_cast<size_t>(rows) * 4)};
    uploadedRows = 0;
    glGenTextures(1, &unfinishedName);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, unfinishedName);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, columns, rows, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
}

}
