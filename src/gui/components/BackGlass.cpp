#include "gui/components/BackGlass.h"

#include "swfParser/Builders.h"

#include <numbers>

namespace quenbrook {

BackGlass::BackGlass(double width, double height, Type type, double scaleFactor, std::string className)
    : start{width, height}, type(type), scaleFactor(scaleFactor), className(std::move(className))
{
}

void BackGlass::onMade()
{
    Clip::onMade();
    content = addChild($clip(className));
    setSize(start.width, start.height);
}

void BackGlass::setType(Type value)
{
    type = value;
    content->moveTo({});
    content->setScaleX(type == RIGHT ? -scaleFactor : scaleFactor);
    content->setScaleY(scaleFactor);
    content->setRotation(type == TOP ? 0 : std::numbers::pi / (type == LEFT ? 2 : -2));
    if (type == LEFT)
        content->setX(content->width());
}

void BackGlass::setSize(double width, double height)
{
    width /= scaleFactor;
    DisplayObject& plate = content->need("back");
    const double addedWidth = width - plate.width(), addedHeight = height - plate.height();
    plate.setWidth(width);
    plate.setHeight(height);

    // Both lights keep their distance from the plate's edges.
    auto& highlight = content->need<Clip>("blik");
    auto& inHighlight = highlight.need("content");
    const double highlightRatio = highlight.width() / inHighlight.width();
    inHighlight.setWidth((highlight.width() + addedWidth) / highlightRatio);
    highlight.setHeight(highlight.height() + addedHeight);

    auto& glow = content->need<Clip>("glow");
    auto& inGlow = glow.need("content");
    const double glowRatio = glow.width() / inGlow.width();
    inGlow.setHeight((glow.height() + addedHeight) / glowRatio);
    inGlow.setWidth((glow.width() + addedWidth) / glowRatio);
    setType(type);
}

}
