#include "platform/display/PictureDecoder.h"

#include "platform/base/Workers.h"

#include <SDL_image.h>

namespace quenbrook {

namespace {

constexpr double DOTS_PER_INCH_OF_SCALE_1 = 72;

unsigned bigEndian(ByteView file, size_t at, size_t count)
{
    unsigned value = 0;
    for (size_t i = 0; i < count; ++i)
        value = value << 8 | (at + i < file.size() ? file[at + i] : 0u);
    return value;
}

// What a file says of itself, read before anything is decoded: a small file may claim any size.
struct Header {
    const char* format = nullptr;
    unsigned width = 0;
    unsigned height = 0;
    double dotsPerInch = 0;
};

Header readPng(ByteView file)
{
    if (file.size() < 24 || textOf(file.subspan(12, 4)) != "IHDR")
        return {};
    Header header{"PNG", bigEndian(file, 16, 4), bigEndian(file, 20, 4), 0};
    for (size_t chunk = 8; chunk + 12 <= file.size();) {
        size_t length = bigEndian(file, chunk, 4);
        std::string_view name = textOf(file.subspan(chunk + 4, 4));
        if (name == "IEND")
            return header;
        constexpr unsigned PER_METRE = 1;
        if (name == "pHYs" && bigEndian(file, chunk + 16, 1) == PER_METRE)
            header.dotsPerInch = bigEndian(file, chunk + 8, 4) * 0.0254;
        chunk += length + 12;
    }
    // The library would read on far behind the end of a cut file.
    return {};
}

Header readJpeg(ByteView file)
{
    Header header{"JPG"};
    for (size_t at = 2; at + 9 < file.size() && file[at] == 0xFF;) {
        unsigned marker = file[at + 1];
        // These have no length: taking the next bytes for one would lead past the true size.
        bool standsAlone = marker == 0x01 || (marker >= 0xD0 && marker <= 0xD7);
        if (standsAlone || marker == 0xFF) {
            at += standsAlone ? 2 : 1;
            continue;
        }
        if (marker == 0)
            return {};
        size_t length = bigEndian(file, at + 2, 2);
        bool startsFrame =
            marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        if (startsFrame) {
            header.height = bigEndian(file, at + 5, 2);
            header.width = bigEndian(file, at + 7, 2);
            break;
        }
        if (marker == 0xE0 && textOf(file.subspan(at + 4, 4)) == "JFIF") {
            unsigned unit = bigEndian(file, at + 11, 1);
            double density = bigEndian(file, at + 12, 2);
            header.dotsPerInch = unit == 1 ? density : unit == 2 ? density * 2.54 : 0;
        }
        at += length + 2;
    }
    return header;
}

Header readHeader(ByteView file)
{
    constexpr std::string_view PNG_START = "\x89PNG\r\n\x1A\n";
    if (textOf(file).starts_with(PNG_START))
        return readPng(file);
    if (textOf(file).starts_with("\xFF\xD8\xFF"))
        return readJpeg(file);
    return {};
}

}

std::optional<Picture> PictureDecoder::decode(ByteView file)
{
    Header header = readHeader(file);
    if (!header.format || header.width == 0 || header.height == 0 || header.width > LARGEST_SIDE ||
        header.height > LARGEST_SIDE)
        return {};
    // Once, since workers would load the codecs at the same time.
    static const int codecs = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    if (codecs == 0)
        return {};
    SDL_RWops* stream = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
    SDL_Surface* decoded = IMG_LoadTyped_RW(stream, 1, header.format);
    if (!decoded)
        return {};
    SDL_Surface* rgba = decoded;
    if (decoded->format->format != SDL_PIXELFORMAT_RGBA32) {
        rgba = SDL_ConvertSurfaceFormat(decoded, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(decoded);
    }
    if (!rgba)
        return {};

    Picture picture;
    picture.pixels.width = rgba->w;
    picture.pixels.height = rgba->h;
    size_t rowLength = static_cast<size_t>(rgba->w) * 4;
    picture.pixels.rgba.reserve(rowLength * static_cast<size_t>(rgba->h));
    for (size_t y = 0; y < static_cast<size_t>(rgba->h); ++y) {
        auto* row = static_cast<const uint8_t*>(rgba->pixels) + y * static_cast<size_t>(rgba->pitch);
        picture.pixels.rgba.insert(picture.pixels.rgba.end(), row, row + rowLength);
    }
    SDL_FreeSurface(rgba);
    if (header.dotsPerInch > 0)
        picture.scale = std::round(header.dotsPerInch / DOTS_PER_INCH_OF_SCALE_1 * 100) / 100;
    if (picture.scale <= 0)
        picture.scale = 1;
    return picture;
}

void PictureDecoder::decodeLater(Bytes file, Callback<std::optional<Picture>&> onDone)
{
    Workers::run<std::optional<Picture>>([file = std::move(file)] { return decode(file); },
                                         std::move(onDone));
}

}
