/*
 * Each setter switches to its effect, overwrites colour and alpha and zeroes the measures that
 * effect doesn't use, so none linger from the one before; softness and the outer alphas stay as
 * they were.
 */
#include "platform/display/TextStyle.h"

namespace quenbrook {

void TextStyle::setOutline(double newWidth, int newColor, double newAlpha)
{
    effect = Effect::Outline;
    width = newWidth;
    blur = offsetX = offsetY = 0;
    color = newColor;
    alpha = newAlpha;
}

void TextStyle::setGlow(double newBlur, int newColor, double newAlpha)
{
    effect = Effect::Glow;
    width = offsetX = offsetY = 0;
    blur = newBlur;
    color = newColor;
    alpha = newAlpha;
}

void TextStyle::setDropShadow(double newBlur, double x, double y, int newColor, double newAlpha)
{
    effect = Effect::DropShadow;
    width = 0;
    blur = newBlur;
    offsetX = x;
    offsetY = y;
    color = newColor;
    alpha = newAlpha;
}

}
