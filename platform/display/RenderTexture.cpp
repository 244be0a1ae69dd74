#include "platform/display/RenderTexture.h"

#include "platform/display/Display.h"
#include "platform/display/PictureChanges.h"
#include "platform/display/Renderer.h"

#include <cmath>

namespace quenbrook {

Ref<RenderTexture> RenderTexture::ofSize(double width, double height, double scale)
{
    // Phones have no larger ones.
    constexpr double LARGEST_SIDE = 4096;
    scale = std::min(scale, LARGEST_SIDE / std::max({width, height, 1.0}));
    int pixelWidth = std::max(1, static_cast<int>(std::ceil(width * scale)));
    int pixelHeight = std::max(1, static_cast<int>(std::ceil(height * scale)));
    Point size{pixelWidth / scale, pixelHeight / scale};
    auto sheet = make<TextureSheet>(pixelWidth, pixelHeight, size);
    Rectangle whole{0, 0, width, height};
    return make<RenderTexture>(sheet, whole, whole, scale);
}

void RenderTexture::draw(DisplayObject& object)
{
    if (Renderer* renderer = Renderer::current())
        renderer->drawInto(sheet(), {scale(), 0, 0, scale(), 0, 0}, [&] { renderer->draw(object); });
    PictureChanges::count();
}

void RenderTexture::clear(int rgb, double alpha)
{
    if (Renderer* renderer = Renderer::current())
        renderer->clear(sheet(), rgb, alpha);
    PictureChanges::count();
}

Snapshot takeSnapshot(DisplayObject& object)
{
    Renderer* renderer = Renderer::current();
    double scale = Display::exists() ? Display::current().contentScaleFactor() : 1;
    Rectangle bounds = object.getBounds(&object);
    auto texture = RenderTexture::ofSize(bounds.width, bounds.height, scale);
    if (renderer) {
        Matrix place{scale, 0, 0, scale, -bounds.x * scale, -bounds.y * scale};
        renderer->drawInto(texture->sheet(), place, [&] { object.render(*renderer); });
    }
    return {texture, {bounds.x, bounds.y}};
}

}
