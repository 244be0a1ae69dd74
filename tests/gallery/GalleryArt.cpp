#include "tests/gallery/GalleryArt.h"

#include "art/tool/Font.h"
#include "platform/data/Json.h"
#include "platform/data/Xml.h"
#include "platform/display/Fonts.h"
#include "platform/display/PictureDecoder.h"
#include "tests/kit/TestFolder.h"

#include <cmath>
#include <fstream>

namespace quenbrook {

namespace {

struct Color {
    double red;
    double green;
    double blue;
    double alpha = 1;
};

Color colorOf(int rgb)
{
    return {(rgb >> 16 & 0xFF) / 255.0, (rgb >> 8 & 0xFF) / 255.0, (rgb & 0xFF) / 255.0};
}

Color mixed(Color from, Color to, double share)
{
    share = std::clamp(share, 0.0, 1.0);
    auto mix = [share](double first, double last) { return first + (last - first) * share; };
    return {mix(from.red, to.red), mix(from.green, to.green), mix(from.blue, to.blue),
            mix(from.alpha, to.alpha)};
}

// `colorAt` gets the middle of each pixel.
template <typename ColorAt>
Pixels painted(int width, int height, ColorAt colorAt)
{
    Pixels pixels{width, height, {}};
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            Color color = colorAt(x + 0.5, y + 0.5);
            for (double channel : {color.red, color.green, color.blue, color.alpha})
                pixels.rgba.push_back(static_cast<uint8_t>(std::clamp(channel, 0.0, 1.0) * 255 + 0.5));
        }
    }
    return pixels;
}

constexpr Color WHITE{1, 1, 1}, DARK{0.16, 0.07, 0.22};

Pixels paintGem(int rgb)
{
    return painted(64, 64, [&](double x, double y) {
        double fromCenter = std::hypot(x - 32, y - 32), fromLight = std::hypot(x - 22, y - 20);
        Color body = mixed(mixed(WHITE, colorOf(rgb), fromLight / 16), DARK, (fromLight - 16) / 60);
        Color color = mixed(body, DARK, fromCenter - 25);
        color.alpha = std::clamp(31 - fromCenter, 0.0, 1.0);
        return color;
    });
}

Pixels paintPanel()
{
    return painted(60, 60, [](double x, double y) {
        double outX = std::max({20 - x, x - 40, 0.0}), outY = std::max({20 - y, y - 40, 0.0});
        double fromEdge = 19.5 - std::max(std::hypot(outX, outY), std::max(outX, outY));
        Color color = mixed(colorOf(0xB5651D), colorOf(0xFFE8B8), (fromEdge - 4) / 2);
        color.alpha = std::clamp(fromEdge, 0.0, 1.0);
        return color;
    });
}

Pixels paintView()
{
    return painted(120, 80, [](double x, double y) {
        double hill = 46 + 9 * std::sin(x / 13), near = 62 + 7 * std::sin(x / 19 + 2);
        if (y > near)
            return colorOf(0x3E8E41);
        if (y > hill)
            return colorOf(0x7CC36A);
        return mixed(colorOf(0x4DBAD1), colorOf(0xD8F3F7), y / 55);
    });
}

std::string contentOf(const std::filesystem::path& file)
{
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator(stream), {}};
}

void registerFont()
{
    TestFolder folder;
    art::FontRequest request{"Gallery", {art::findFont("DejaVu Sans", "Bold")}, {}, {}};
    for (char32_t code = 32; code < 127; ++code)
        request.letters += code;
    art::packFont(request, folder.path);
    std::string description = contentOf(folder.path / "Gallery.fnt"),
                sheet = contentOf(folder.path / "Gallery.png");
    auto picture = PictureDecoder::decode(bytesOf(sheet));
    Fonts::add(XmlElement::parse(description),
               Texture::fromPixels(std::move(picture->pixels), picture->scale));
}

}

GalleryArt::GalleryArt()
    : panel(Texture::fromPixels(paintPanel())),
      tile(Texture::fromPixels(painted(32, 32,
                                       [](double x, double y) {
                                           return mixed(colorOf(0x7A4FBF), colorOf(0xC9A7FF),
                                                        std::abs(x - 16) / 32 + std::abs(y - 16) / 32);
                                       }))),
      view(Texture::fromPixels(paintView())),
      spark(Texture::fromPixels(painted(16, 16, [](double x, double y) {
          return Color{1, 1, 1, 1 - std::hypot(x - 8, y - 8) / 8};
      })))
{
    registerFont();
    factory.parse(*Json::parse(R"({"name": "gallery", "armature": [{"name": "hopper",
        "bones": [{"name": "body"}, {"name": "gem", "parent": 0, "y": -32}],
        "slots": [{"name": "shade", "bone": 0, "pictures": [{"name": "shade", "x": 32, "y": 0}]},
                  {"name": "gem", "bone": 1, "pictures": [{"name": "gem", "x": 32, "y": 32}]}],
        "labels": [{"name": "hop", "seconds": 1, "plays": 0, "bones": {
            "1": {"move": [[0, "linear", 0, 0], [0.5, "quadOut", 0, -40], [1, "quadIn", 0, 0]],
                  "turn": [[0, "linear", 0], [1, "linear", 6.283]],
                  "scale": [[0, "linear", 1.2, 0.8], [0.2, "linear", 1, 1], [0.8, "linear", 1, 1],
                            [1, "linear", 1.2, 0.8]]}}}]}]})"));
    Pixels sheet = paintGem(0xFF5A36);
    sheet.height += 10;
    sheet.rgba.resize(static_cast<size_t>(sheet.width * sheet.height) * 4);
    for (int y = 0; y < 10; ++y)
        for (int x = 0; x < 64; ++x)
            sheet.rgba[static_cast<size_t>((64 + y) * 64 + x) * 4 + 3] =
                static_cast<uint8_t>(120 * std::max(0.0, 1 - std::hypot((x - 32) / 32.0, (y - 5) / 5.0)));
    factory.addAtlas(factory.parseAtlas(*Json::parse(R"({"name": "gallery", "SubTexture": [
                         {"name": "gem", "x": 0, "y": 0, "width": 64, "height": 64},
                         {"name": "shade", "x": 0, "y": 64, "width": 64, "height": 10}]})"),
                                        Texture::fromPixels(sheet)),
                     "gallery");
}

Ref<Texture> GalleryArt::gem(int rgb) const
{
    return Texture::fromPixels(paintGem(rgb));
}

Ref<Armature> GalleryArt::hopper()
{
    Ref<Armature> armature = factory.buildArmature("hopper");
    armature->animation().play("hop");
    return armature;
}

}
