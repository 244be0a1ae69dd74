#include "platform/display/Renderer.h"

#include "platform/display/FilterPass.h"
#include "platform/display/GraphicsObjects.h"
#include "platform/display/MaskOutline.h"
#include "platform/display/PictureChanges.h"
#include "platform/display/SpareSheets.h"
#include "platform/display/Stage.h"

#include <GLES3/gl3.h>
#include <SDL.h>

namespace quenbrook {

namespace {

Renderer* running = nullptr;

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
    stagePicture = nullptr;
    spareSheets = nullptr;
    objects = nullptr;
    graphics->dispose();
}

Renderer* Renderer::current()
{
    return running;
}

void Renderer::drawStage(Stage& stage, const Rectangle& viewPort)
{
    work = {};
    if (!graphics->isRestored() || viewPort.isEmpty() || stage.stageWidth() <= 0 || stage.stageHeight() <= 0)
        return;
    bool isSame = PictureChanges::total() == lastChanges && viewPort == lastViewPort &&
                  graphics->contextNumber() == lastContext;
    if (isSame)
        return;

    int width = static_cast<int>(std::ceil(viewPort.right()));
    int height = static_cast<int>(std::ceil(viewPort.bottom()));
    if (!stagePicture || stagePicture->pixelWidth() != width || stagePicture->pixelHeight() != height)
        stagePicture = make<TextureSheet>(width, height, Point(width, height));
    clear(*stagePicture, stage.color(), 1);
    scale = viewPort.width / stage.stageWidth();
    Matrix place{scale, 0, 0, viewPort.height / stage.stageHeight(), viewPort.x, viewPort.y};
    drawInto(*stagePicture, place, [&] { stage.render(*this); });
    spareSheets->endFrame();

    // What drawing itself changed (texts laid out late) is in the picture already.
    lastChanges = PictureChanges::total();
    lastViewPort = viewPort;
    lastContext = graphics->contextNumber();
    isShown = false;
}

void Renderer::present()
{
    if (isShown || !stagePicture || !graphics->isRestored())
        return;
    int width = stagePicture->pixelWidth(), height = stagePicture->pixelHeight();
    int windowWidth = 0, windowHeight = 0;
    SDL_GL_GetDrawableSize(&graphics->window(), &windowWidth, &windowHeight);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, stagePicture->framebuffer());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, 0, windowHeight, width, windowHeight - height, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
    SDL_GL_SwapWindow(&graphics->window());
    isShown = true;
}

Pixels Renderer::readPixels()
{
    return stagePicture ? readPixels(*stagePicture) : Pixels();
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
    if (objects && objectsContext == graphics->contextNumber())
        return;
    // Those of a lost context are gone already; their numbers may name new things now.
    objects.release();
    objects = std::make_unique<GraphicsObjects>();
    objectsContext = graphics->contextNumber();
}

void Renderer::clear(TextureSheet& sheet, int rgb, double alpha)
{
    if (sheet.handle() == 0)
        return;
    glBindFramebuffer(GL_FRAMEBUFFER, sheet.framebuffer());
    auto channel = [&](int shift) { return static_cast<float>((rgb >> shift & 0xFF) / 255.0 * alpha); };
    glClearColor(channel(16), channel(8), channel(0), static_cast<float>(alpha));
    glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::drawInto(TextureSheet& sheet, const Matrix& place, const std::function<void()>& content)
{
    if (sheet.handle() == 0)
        return;
    provideObjects();
    // An exception in between leaves the outer target as it was.
    struct Entry {
        explicit Entry(Renderer& renderer) : renderer(renderer), outer(renderer.target), state(renderer.state)
        {
            if (renderer.targets.size() == renderer.depth)
                renderer.targets.push_back(std::make_unique<Target>());
            renderer.target = renderer.targets[renderer.depth++].get();
        }
        ~Entry()
        {
            renderer.target = outer;
            renderer.state = state;
            --renderer.depth;
        }
        Renderer& renderer;
        Target* outer;
        State state;
    } entry(*this);

    target->list.clear();
    target->width = static_cast<float>(sheet.pixelWidth());
    target->height = static_cast<float>(sheet.pixelHeight());
    target->pixelsPerUnit = std::sqrt(std::abs(place.determinant()));
    target->clip = nullptr;
    state = {place, 1, BlendMode::Normal};
    content();
    work.quads += target->list.quads();
    work.drawCalls +=
        target->list.drawInto(sheet.framebuffer(), sheet.pixelWidth(), sheet.pixelHeight(), *objects);
}

void Renderer::draw(DisplayObject& object)
{
    if (object.alpha() <= 0 || object.isMasking() || !object.visible())
        return;
    State outer = state;
    state.matrix = object.transformationMatrix().then(outer.matrix);
    state.alpha = outer.alpha * object.alpha();
    if (object.blendMode() != BlendMode::Auto)
        state.blendMode = object.blendMode();
    if (DisplayObject* mask = object.mask())
        drawMasked(object, *mask);
    else
        drawContent(object);
    state = outer;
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
