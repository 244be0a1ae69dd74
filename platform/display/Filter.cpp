/*
 * Holds the settings of the filters and translates them into the operations of FilterPass. The
 * pass asks a filter for its reach to size the picture, then calls apply(), which recolours, blurs
 * or adds a glow. Setters store the value and count a change through PictureChanges. A reach has
 * to cover all that apply() spreads, or the effect is cut off at the picture's edge.
 */
#include "platform/display/Filter.h"

#include "platform/display/FilterPass.h"
#include "platform/display/PictureChanges.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Beyond this many radii a bell-shaped blur shows nothing.
constexpr double VISIBLE_RADII = 2.5;
// A halo reaches about as far as its blur says.
constexpr double HALO_RADIUS = 0.5;

// Four rows for red, green, blue and alpha, each with four factors and an offset.
constexpr std::array<double, 20> IDENTITY{1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0};

}

Filter::Filter() = default;
Filter::~Filter() = default;

void Filter::cache()
{
    if (isDisposed())
        return;
    // Starts with an empty cache, even if there was a picture before; FilterPass::drawCached()
    // fills it at the next drawing.
    cached = std::make_unique<FilterCache>();
    markChanged();
}

void Filter::dispose()
{
    cached = nullptr;
    markChanged();
    Disposable::dispose();
}

// Leaves a cached picture as it is: a cached filter shows new settings only once cache() is called
// again or the graphics context has changed.
void Filter::markChanged()
{
    PictureChanges::count();
}

ColorMatrixFilter::ColorMatrixFilter() : values(IDENTITY) {}

ColorMatrixFilter::ColorMatrixFilter(const std::array<double, 20>& matrix) : values(matrix) {}

void ColorMatrixFilter::setMatrix(const std::array<double, 20>& matrix)
{
    values = matrix;
    markChanged();
}

void ColorMatrixFilter::adjustSaturation(double amount)
{
    // Each row's factors add up to 1, so greys stay as they are. An amount of -1 makes `own` 0 and
    // all three rows 0.299, 0.587, 0.114, which is grey; 0 changes nothing.
    double own = 1 + amount;
    double red = -amount * 0.299, green = -amount * 0.587, blue = -amount * 0.114;
    concat({red + own, green, blue,       0, 0, red, green + own, blue, 0, 0,
            red,       green, blue + own, 0, 0, 0,   0,           0,    1, 0});
}

void ColorMatrixFilter::adjustBrightness(double amount)
{
    concat({1, 0, 0, 0, amount, 0, 1, 0, 0, amount, 0, 0, 1, 0, amount, 0, 0, 0, 1, 0});
}

void ColorMatrixFilter::concat(const std::array<double, 20>& next)
{
    // A separate result, since each row still reads the old `values`. Offsets pass through the new
    // factors too: brightness 0.1 followed by 0.2 gives 0.2 + 1 * 0.1 = 0.3.
    std::array<double, 20> result;
    for (size_t row = 0; row < 20; row += 5) {
        for (size_t column = 0; column < 5; ++column) {
            result[row + column] = column == 4 ? next[row + 4] : 0;
            for (size_t i = 0; i < 4; ++i)
                result[row + column] += next[row + i] * values[i * 5 + column];
        }
    }
    setMatrix(result);
}

void ColorMatrixFilter::apply(FilterPass& pass) const
{
    pass.recolor(values);
}

BlurFilter::BlurFilter(double blurX, double blurY, double resolution)
    : radius{blurX, blurY}, share(std::clamp(resolution, 0.05, 1.0))
{
}

void BlurFilter::setBlurX(double value)
{
    radius[0] = value;
    markChanged();
}

void BlurFilter::setBlurY(double value)
{
    radius[1] = value;
    markChanged();
}

void BlurFilter::apply(FilterPass& pass) const
{
    // A blur of 4 at resolution 0.5 becomes 8 units, which are again 4 pixels per unit of target
    // density in the half-size picture, so the work per pixel stays the same.
    pass.blur(radius[0] / share, radius[1] / share);
}

double BlurFilter::reach() const
{
    return std::max(radius[0], radius[1]) / share * VISIBLE_RADII;
}

GlowFilter::GlowFilter(int color, double alpha, double blurX, double blurY, double strength)
    : tint(color), opacity(alpha), radius{blurX, blurY}, power(strength)
{
}

void GlowFilter::setColor(int rgb)
{
    tint = rgb;
    markChanged();
}

void GlowFilter::setAlpha(double value)
{
    opacity = std::clamp(value, 0.0, 1.0);
    markChanged();
}

void GlowFilter::setBlurX(double value)
{
    radius[0] = value;
    markChanged();
}

void GlowFilter::setBlurY(double value)
{
    radius[1] = value;
    markChanged();
}

void GlowFilter::apply(FilterPass& pass) const
{
    pass.glow(tint, opacity, radius[0] * HALO_RADIUS, radius[1] * HALO_RADIUS, power);
}

double GlowFilter::reach() const
{
    // Halves the radius just as apply() does: a blur of 10 has a radius of 5 and reaches 12.5
    // units.
    return std::max(radius[0], radius[1]) * HALO_RADIUS * VISIBLE_RADII;
}

}
