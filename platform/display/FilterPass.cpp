/*
 * Renders an object into a sheet of its own, runs the filter's shader passes over it and shows the
 * result as one quad. During a pass `picture` is the current state: filtered() fills it, and each
 * paint() reads it and puts a new sheet in its place. drawNow() works in target pixels and repeats
 * this at each drawing. drawCached() works in the object's own space and keeps the result in the
 * filter's cache, so that it can be shown again under another matrix.
 */
#include "platform/display/FilterPass.h"

#include "platform/display/GraphicsObjects.h"
#include "platform/display/Renderer.h"
#include "platform/display/SpareSheets.h"

#include <GLES3/gl3.h>

#include <cmath>

namespace quenbrook {

namespace {

Rectangle grown(const Rectangle& box, double by)
{
    return {box.x - by, box.y - by, box.width + 2 * by, box.height + 2 * by};
}

// A little larger in steps, so that a growing or turning object finds last frame's pictures again.
int roundedUp(double length)
{
    // Lengths go up to multiples of 16, at least 16: 33 becomes 48, and 0 becomes 16.
    constexpr int STEP = 16;
    return std::max(1, static_cast<int>(std::ceil(length / STEP))) * STEP;
}

}

FilterPass::FilterPass(Renderer& renderer, DisplayObject& object, Filter& filter)
    : renderer(renderer), object(object), filter(filter)
{
}

void FilterPass::draw(Renderer& renderer, DisplayObject& object, Filter& filter)
{
    FilterPass pass(renderer, object, filter);
    if (filter.isCached())
        pass.drawCached();
    else
        pass.drawNow();
}

void FilterPass::drawNow()
{
    Renderer::Target& target = *renderer.target;
    Matrix place = renderer.state.matrix;
    // From stage units to target pixels, the space that `place` leads to.
    double reach = filter.reach() * target.pixelsPerUnit;
    // Parts just outside the target count as well, because the filter can spread them into view.
    Rectangle visible = grown({0, 0, target.width, target.height}, reach);
    Rectangle area = grown(place.apply(object.getBounds(&object)), reach).intersection(visible);
    if (area.isEmpty())
        return;
    double sharpness = filter.sharpness();
    // Whole pixels, so that at sharpness 1 the picture's pixels fall on those of the target and
    // the bilinear quad doesn't soften them.
    double left = std::floor(area.x), top = std::floor(area.y);
    int width = roundedUp((area.right() - left) * sharpness),
        height = roundedUp((area.bottom() - top) * sharpness);
    // Moves the area's corner to 0, 0 and scales to the picture. With `left` 10 and sharpness 0.5,
    // a target x of 30 becomes 15 - 5 = 10.
    Matrix inPicture = place.then({sharpness, 0, 0, sharpness, -left * sharpness, -top * sharpness});

    Ref<TextureSheet> result = filtered(width, height, inPicture, target.pixelsPerUnit * sharpness);
    // The quad's place is in target pixels already, so the object's matrix must not apply a second
    // time. It is put back afterwards.
    renderer.state.matrix = {};
    // Takes the rounded size back to target pixels: 64 picture pixels at sharpness 0.5 cover 128.
    // The unrounded size would squeeze the picture.
    show(*result, {left, top, width / sharpness, height / sharpness});
    renderer.state.matrix = place;
}

void FilterPass::drawCached()
{
    FilterCache& cache = *filter.cached;
    int contextNumber = renderer.graphics->contextNumber();
    // A sheet belongs to the graphics context it was made in, so a new context needs a new
    // picture.
    if (!cache.picture || cache.contextNumber != contextNumber) {
        Renderer::Target& target = *renderer.target;
        const Matrix& place = renderer.state.matrix;
        // The mean scale of both directions: 4 across and 1 down give the root of 4, which is 2.
        // An object squeezed to nothing stops here, before the divisions by `scale` and the
        // inverse matrix.
        double scale = std::sqrt(std::abs(place.determinant()));
        if (scale <= 0)
            return;
        // Stage units become target pixels, then units of the object, since the bounds are in its
        // own space.
        double reach = filter.reach() * target.pixelsPerUnit / scale;
        Rectangle bounds = grown(object.getBounds(&object), reach);
        // What is larger than the screen, such as the area behind a window, is kept as far as it shows.
        bool isLarge = bounds.width * scale > target.width || bounds.height * scale > target.height;
        if (isLarge)
            bounds =
                bounds.intersection(place.inverted().apply(Rectangle{0, 0, target.width, target.height}));
        if (bounds.isEmpty())
            return;
        double density = scale * filter.sharpness();
        int width = std::max(1, static_cast<int>(std::ceil(bounds.width * density)));
        int height = std::max(1, static_cast<int>(std::ceil(bounds.height * density)));
        Matrix inPicture{density, 0, 0, density, -bounds.x * density, -bounds.y * density};
        Ref<TextureSheet> result =
            filtered(width, height, inPicture, target.pixelsPerUnit * filter.sharpness());
        renderer.spareSheets->keep(*result);
        // The place is computed back from the whole-pixel size, so rounding up doesn't stretch the
        // picture. Being in object units, it holds for later matrices.
        cache = {result, contextNumber, {bounds.x, bounds.y, width / density, height / density}};
    }
    // The renderer's matrix still applies here, so a moved or turned object shows the same picture
    // without being filtered again.
    show(*cache.picture, cache.place);
}

Ref<TextureSheet> FilterPass::filtered(int width, int height, const Matrix& place, double density)
{
    // Set before the filter runs, because blurAlong() turns stage units into pixels with it.
    pixelsPerUnit = density;
    picture = renderer.spareSheets->take(width, height);
    // The sheet comes from a stock of spare ones and must be transparent where the object draws
    // nothing.
    renderer.clear(*picture, 0, 0);
    renderer.drawInto(*picture, place, [this] { object.render(renderer); });
    filter.apply(*this);
    return picture;
}

void FilterPass::show(TextureSheet& sheet, const Rectangle& place)
{
    auto left = static_cast<float>(place.x), top = static_cast<float>(place.y),
         right = static_cast<float>(place.right()), bottom = static_cast<float>(place.bottom());
    Corner corners[] = {{left, top, 0, 0}, {right, top, 1, 0}, {left, bottom, 0, 1}, {right, bottom, 1, 1}};
    Rectangle whole{0, 0, sheet.size().x, sheet.size().y};
    auto texture = make<Texture>(Ref(&sheet), whole, whole, 1);
    renderer.quads(texture.get(), Smoothing::Bilinear, corners);
}

void FilterPass::recolor(const std::array<double, 20>& m)
{
    paint(renderer.objects->colorMatrix, [&] {
        float factors[16], offsets[4];
        for (size_t row = 0; row < 4; ++row) {
            // The matrix comes row by row, but OpenGL reads columns: green's part in red, m[1],
            // goes to factors[4].
            for (size_t column = 0; column < 4; ++column)
                factors[column * 4 + row] = static_cast<float>(m[row * 5 + column]);
            offsets[row] = static_cast<float>(m[row * 5 + 4]);
        }
        glUniformMatrix4fv(renderer.objects->colorMatrix.values[0], 1, false, factors);
        glUniform4fv(renderer.objects->colorMatrix.values[1], 1, offsets);
    });
}

void FilterPass::blur(double x, double y)
{
    // A bell-shaped blur can be split into two directions. A radius of 10 pixels takes 51 samples
    // for each, 102 in all, instead of 51 * 51 = 2601. The second pass reads what the first one
    // left in `picture`.
    blurAlong(x, {1.0 / picture->pixelWidth(), 0});
    blurAlong(y, {0, 1.0 / picture->pixelHeight()});
}

void FilterPass::blurAlong(double radius, Point step)
{
    double pixels = radius * pixelsPerUnit;
    // At 0.1 pixels the nearest neighbour weighs exp(-50), so the pass would change nothing
    // visible. A radius of 0 or less ends here too.
    if (pixels < 0.1)
        return;
    paint(renderer.objects->blur, [&] {
        glUniform2f(renderer.objects->blur.values[0], static_cast<float>(step.x), static_cast<float>(step.y));
        glUniform1f(renderer.objects->blur.values[1], static_cast<float>(pixels));
    });
}

void FilterPass::glow(int rgb, double alpha, double blurX, double blurY, double strength)
{
    // Keeps the sharp picture alive while blur() replaces `picture`. It is then put back, so that
    // the glow program reads it as sheet 0 and the halo as sheet 1.
    Ref<TextureSheet> plain = picture;
    blur(blurX, blurY);
    Ref<TextureSheet> halo = picture;
    picture = plain;
    paint(
        renderer.objects->glow,
        [&] {
            auto channel = [&](int shift) {
                // Premultiplied: with 0xFF8000 and alpha 0.5, green is 128 / 255 * 0.5, about
                // 0.25.
                return static_cast<float>((rgb >> shift & 0xFF) / 255.0 * alpha);
            };
            glUniform4f(renderer.objects->glow.values[0], channel(16), channel(8), channel(0),
                        static_cast<float>(alpha));
            glUniform1f(renderer.objects->glow.values[1], static_cast<float>(strength));
        },
        halo.get());
}

// Replaces the picture by what the program makes of it.
void FilterPass::paint(const GraphicsProgram& program, const std::function<void()>& setValues,
                       TextureSheet* second)
{
    // A sheet of its own, because OpenGL can't reliably read a texture while drawing into it.
    Ref<TextureSheet> result = renderer.spareSheets->take(picture->pixelWidth(), picture->pixelHeight());
    uint32_t framebuffer = result->framebuffer();
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, result->pixelWidth(), result->pixelHeight());
    // The output replaces whatever the spare sheet held. DrawList::drawInto() switches blending on
    // again for its quads.
    glDisable(GL_BLEND);
    glBindVertexArray(renderer.objects->emptyLayout);
    glUseProgram(program.name);
    // Only after glUseProgram(), since glUniform calls set values of the program in use.
    setValues();
    TextureSheet* sheets[] = {picture.get(), second};
    for (unsigned unit = 0; unit < 2 && sheets[unit]; ++unit) {
        glActiveTexture(GL_TEXTURE0 + unit);
        glBindTexture(GL_TEXTURE_2D, sheets[unit]->handle());
        glBindSampler(unit, renderer.objects->smoothSampler);
    }
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    ++renderer.work.drawCalls;
    // Drops the old sheet unless the caller holds it, as glow() does.
    picture = result;
}

}
