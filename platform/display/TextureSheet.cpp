#include "platform/display/TextureSheet.h"

#include "platform/display/PictureChanges.h"

#include <GLES3/gl3.h>

namespace quenbrook {

namespace {

std::vector<uint8_t> premultiplied(const std::vector<uint8_t>& rgba)
{
    std::vector<uint8_t> result(rgba.size());
    for (size_t i = 0; i < rgba.size(); i += 4) {
        unsigned alpha = rgba[i + 3];
        for (size_t channel = i; channel < i + 3; ++channel)
            result[channel] = static_cast<uint8_t>((rgba[channel] * alpha + 127) / 255);
        result[i + 3] = static_cast<uint8_t>(alpha);
    }
    return result;
}

}

TextureSheet::TextureSheet(Pixels given, Point size, std::function<Pixels()> again)
    : pixels(std::move(given)),
      again(std::move(again)),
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
    if (contextNumber == 0 || GraphicsSurface::usable() != contextNumber)
        return;
    glDeleteFramebuffers(1, &framebufferName);
    glDeleteTextures(1, &textureName);
}

uint32_t TextureSheet::provide()
{
    int present = GraphicsSurface::usable();
    if (present == 0)
        return 0;
    if (present != contextNumber)
        textureName = framebufferName = 0;
    contextNumber = present;
    if (textureName == 0)
        upload();
    return textureName;
}

uint32_t TextureSheet::framebuffer()
{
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

void TextureSheet::upload()
{
    if (pixels.isEmpty() && again)
        pixels = again();
    bool fits = pixels.width == columns && pixels.height == rows;
    std::vector<uint8_t> bytes;
    if (!pixels.isEmpty() && fits)
        bytes = premultiplied(pixels.rgba);
    else
        bytes.resize(static_cast<size_t>(columns) * static_cast<size_t>(rows) * 4);

    glGenTextures(1, &textureName);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, textureName);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, columns, rows, 0, GL_RGBA, GL_UNSIGNED_BYTE, bytes.data());
    if (again)
        pixels = {};
}

}
