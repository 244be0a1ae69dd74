#include "platform/display/Renderer.h"

#include "platform/display/FilterPass.h"
#include "platform/display/GraphicsObjects.h"
#include "platform/display/MaskOutline.h"
#include "platform/display/Overlay.h"
#include "platform/display/PictureChanges.h"
#include "platform/display/SpareSheets.h"
#include "platform/display/Stage.h"

#include <GLES3/gl3.h>
#include <SDL.h>

namespace quenbrook {

namespace {

Renderer* running = nullptr;

void fill(uint32_t framebuffer, int rgb, double alpha)
{
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    auto channel = [&](int shift) { return static_cast<float>((rgb >> shift & 0xFF) / 255.0 * alpha); };
    glClearColor(channel(16), channel(8), channel(0), static_cast<float>(alpha));
    glClear(GL_COLOR_BUFFER_BIT);
}

}

Renderer::Renderer(SDL_Window& window)
    : graphics(make<GraphicsSurface>(window)), spareSheets(std::make_unique<SpareSheets>())
{
    running = this;
}

Renderer::~Renderer()
{
    if (running == this)
        running = nullptr;
    spareSheets = nullptr;
    objects = nullptr;
    graphics->dispose();
}

Renderer* Renderer::current()
{
    return running;
}

void Renderer::drawStage(Stage& stage, const Rectangle& port)
{
    if (!graphics->isRestored() || port.isEmpty() || stage.stageWidth() <= 0 || stage.stageHeight() <= 0)
        return;
    bool isSame = PictureChanges::total() == changes && port == viewPort &&
                  graphics->contextNumber() == picturesContext;
    if (isSame)
        return;

    work = {};
    viewPort = port;
    background = stage.color();
    Matrix place{port.width / stage.stageWidth(), 0, 0, port.height / stage.stageHeight(), port.x, port.y};
    spareSheets->endFrame();
    collect(stagePicture, static_cast<int>(std::ceil(port.right())),
            static_cast<int>(std::ceil(port.bottom())), place, [&] { stage.render(*this); });
    // What drawing itself changed, such as a text laid out late, is in the picture already.
    changes = PictureChanges::total();
    picturesContext = graphics->contextNumber();
    isShown = false;
}

void Renderer::present()
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(&graphics->window(), &width, &height);
    collectOverlay(width, height);
    if (isShown) {
        work = {};
        return;
    }
    drawPicture(0, width, height);
    SDL_GL_SwapWindow(&graphics->window());
    isShown = true;
}

void Renderer::collectOverlay(int width, int height)
{
    int context = graphics->contextNumber();
    bool isSame = PictureChanges::total() == overlayChanges && context == overlaysContext;
    if (isSame || !Overlay::exists())
        return;
    bool wasEmpty = overlayPicture.list.quads() == 0;
    collect(overlayPicture, width, height, {}, [&] { Overlay::current().render(*this); });
    overlayChanges = PictureChanges::total();
    overlaysContext = context;
    if (!wasEmpty || overlayPicture.list.quads() > 0)
        isShown = false;
}

void Renderer::drawPicture(uint32_t framebuffer, int width, int height)
{
    provideObjects();
    fill(framebuffer, background, 1);
    // Some systems would let what lies behind the window show through.
    glColorMask(true, true, true, false);
    if (picturesContext == graphics->contextNumber())
        work.drawCalls += stagePicture.list.drawInto(framebuffer, width, height, *objects);
    if (overlaysContext == graphics->contextNumber())
        work.drawCalls += overlayPicture.list.drawInto(framebuffer, width, height, *objects);
    glColorMask(true, true, true, true);
}

Pixels Renderer::readPixels()
{
    // The window itself can't always be read, and some keep their first size when the stage is turned.
    int width = static_cast<int>(std::ceil(viewPort.right()));
    int height = static_cast<int>(std::ceil(viewPort.bottom()));
    if (viewPort.isEmpty())
        SDL_GL_GetDrawableSize(&graphics->window(), &width, &height);
    auto sheet = make<TextureSheet>(width, height, Point(width, height));
    Work counted = work;
    drawPicture(sheet->framebuffer(), width, height);
    work = counted;
    return readPixels(*sheet);
}

Pixels Renderer::readPixels(TextureSheet& sheet)
{
    Pixels pixels{sheet.pixelWidth(), sheet.pixelHeight(), {}};
    pixels.rgba.resize(static_cast<size_t>(pixels.width) * static_cast<size_t>(pixels.height) * 4);
    glBindFramebuffer(GL_FRAMEBUFFER, sheet.framebuffer());
    glReadPixels(0, 0, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.rgba.data());
    for (size_t i = 0; i < pixels.rgba.size(); i += 4) {
        unsigned alpha = pixels.rgba[i + 3];
        for (size_t channel = i; alpha > 0 && alpha < 255 && channel < i + 3; ++channel)
            pixels.rgba[channel] =
                static_cast<uint8_t>(std::min(255u, (pixels.rgba[channel] * 255u + alpha / 2) / alpha));
    }
    return pixels;
}

void Renderer::provideObjects()
{
    if (!objects || objects->contextNumber != graphics->contextNumber())
        objects = std::make_unique<GraphicsObjects>();
}

void Renderer::clear(TextureSheet& sheet, int rgb, double alpha)
{
    if (uint32_t framebuffer = sheet.framebuffer())
        fill(framebuffer, rgb, alpha);
}

// What is drawn now, while others wait. An exception in between leaves them as they were.
class Renderer::Entry {
public:
    Entry(Renderer& renderer, Target& next)
        : renderer(renderer), outer(renderer.target), state(renderer.state)
    {
        renderer.target = &next;
    }
    ~Entry()
    {
        renderer.target = outer;
        renderer.state = state;
    }
    Entry(const Entry&) = delete;
    Entry& operator=(const Entry&) = delete;

private:
    Renderer& renderer;
    Target* outer;
    State state;
};

void Renderer::collect(Target& next, int width, int height, const Matrix& place,
                       const std::function<void()>& content)
{
    provideObjects();
    Entry entry(*this, next);
    next.list.clear();
    next.width = static_cast<float>(width);
    next.height = static_cast<float>(height);
    next.pixelsPerUnit = std::sqrt(std::abs(place.determinant()));
    next.clip = nullptr;
    state = {place, 1, BlendMode::Normal};
    content();
    work.quads += next.list.quads();
}

void Renderer::drawInto(TextureSheet& sheet, const Matrix& place, const std::function<void()>& content)
{
    uint32_t framebuffer = sheet.framebuffer();
    if (framebuffer == 0)
        return;
    if (nested.size() == depth)
        nested.push_back(std::make_unique<Target>());
    Target& next = *nested[depth];
    struct Deeper {
        explicit Deeper(size_t& depth) : depth(depth) { ++depth; }
        ~Deeper() { --depth; }
        size_t& depth;
    } deeper(depth);
    int width = sheet.pixelWidth(), height = sheet.pixelHeight();
    collect(next, width, height, place, content);
    work.drawCalls += next.list.drawInto(framebuffer, width, height, *objects);
}

void Renderer::draw(DisplayObject& object)
{
    if (object.alpha() <= 0 || object.isMasking() || !object.visible())
        return;
    // One by one: copied as a whole, what was just written piece by piece would have to be waited for.
    const Matrix place = state.matrix;
    const double alpha = state.alpha;
    const BlendMode blendMode = state.blendMode;
    state.matrix = object.transformationMatrix().then(place);
    state.alpha = alpha * object.alpha();
    if (object.blendMode() != BlendMode::Auto)
        state.blendMode = object.blendMode();
    if (DisplayObject* mask = object.mask())
        drawMasked(object, *mask);
    else
        drawContent(object);
    state.matrix = place;
    state.alpha = alpha;
    state.blendMode = blendMode;
}

void Renderer::drawMasked(DisplayObject& object, DisplayObject& mask)
{
    Matrix place = mask.parent() ? mask.getTransformationMatrix(&object) : mask.transformationMatrix();
    ClipRegion region(MaskOutline::of(mask, place.then(state.matrix)));
    const ClipRegion* outer = target->clip;
    if (outer)
        region.intersect(*outer);
    if (region.isEmpty())
        return;
    target->clip = &region;
    drawContent(object);
    target->clip = outer;
}

void Renderer::drawContent(DisplayObject& object)
{
    Filter* filter = object.filter();
    if (filter && !filter->isDisposed())
        FilterPass::draw(*this, object, *filter);
    else
        object.render(*this);
}

}
