#pragma once

namespace quenbrook {

// Look of letters from a distance-field sheet. One effect at a time: the last one set. Widths, blurs and
// offsets are shares of the font size, as far as the sheet's distances reach.
struct TextStyle {
    enum class Effect { None, Outline, Glow, DropShadow };

    // 0 follows the font size: large letters get harder edges.
    double softness = 0;
    Effect effect = Effect::None;
    double width = 0;
    double blur = 0;
    double offsetX = 0;
    double offsetY = 0;
    int color = 0;
    double alpha = 1;
    // Of the effect, where it touches the letter and where it ends.
    double outerAlphaStart = 1;
    double outerAlphaEnd = 1;

    void setOutline(double width, int color, double alpha = 1);
    void setGlow(double blur, int color, double alpha = 1);
    void setDropShadow(double blur, double offsetX, double offsetY, int color, double alpha = 1);

    bool operator==(const TextStyle&) const = default;
};

}
