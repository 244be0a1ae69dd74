#pragma once

#include "platform/base/Disposable.h"

#include <array>
#include <memory>

namespace quenbrook {

class FilterPass;
struct FilterCache;

// Changes how one object is drawn with all below it; neither bounds nor hits. Filters are not shared.
class Filter : public Disposable {
public:
    // Draws the filtered object once and shows that picture until the next call or the filter's end.
    void cache();
    bool isCached() const { return cached != nullptr; }

    void dispose() override;

protected:
    Filter();
    ~Filter() override;
    void markChanged();

private:
    friend class FilterPass;

    // Works on the object's picture.
    virtual void apply(FilterPass& pass) const = 0;
    // How far the effect goes beyond the object, in stage units.
    virtual double reach() const { return 0; }
    // Share of the screen's pixels that the picture has in each direction.
    virtual double sharpness() const { return 1; }

    std::unique_ptr<FilterCache> cached;
};

// Works on plain, not premultiplied, colours and clamps. The fifth column is a share of the full range.
class ColorMatrixFilter : public Filter {
public:
    ColorMatrixFilter();
    explicit ColorMatrixFilter(const std::array<double, 20>& matrix);

    const std::array<double, 20>& matrix() const { return values; }
    void setMatrix(const std::array<double, 20>& matrix);
    void adjustSaturation(double amount);
    void adjustBrightness(double amount);
    // Works on what the present matrix gives.
    void concat(const std::array<double, 20>& matrix);

private:
    void apply(FilterPass& pass) const override;

    std::array<double, 20> values;
};

// Radii in stage units at full resolution. At half of it the same blur reaches twice as far and takes a
// quarter of the pixels.
class BlurFilter : public Filter {
public:
    BlurFilter(double blurX, double blurY, double resolution = 1);

    double blurX() const { return radius[0]; }
    double blurY() const { return radius[1]; }
    void setBlurX(double value);
    void setBlurY(double value);
    double resolution() const { return share; }

private:
    void apply(FilterPass& pass) const override;
    double reach() const override;
    double sharpness() const override { return share; }

    double radius[2];
    double share;
};

// A halo of one colour around the object. Its blur says how far it reaches, its strength how full it is.
class GlowFilter : public Filter {
public:
    GlowFilter(int color, double alpha = 1, double blurX = 1, double blurY = 1, double strength = 1);

    int color() const { return tint; }
    void setColor(int rgb);
    double alpha() const { return opacity; }
    void setAlpha(double value);
    double blurX() const { return radius[0]; }
    void setBlurX(double value);
    double blurY() const { return radius[1]; }
    void setBlurY(double value);
    double strength() const { return power; }

private:
    void apply(FilterPass& pass) const override;
    double reach() const override;

    int tint;
    double opacity;
    double radius[2];
    double power;
};

}
