#include "platform/controls/Control.h"

#include "platform/base/Run.h"
#include "platform/controls/LayoutPass.h"

#include <cmath>

namespace quenbrook {

void Control::onMade()
{
    Sprite::onMade();
    addEventListener(ADDED_TO_STAGE, Callback(this, &Control::enlist));
}

void Control::setSize(double width, double height)
{
    if (!std::isfinite(width + height))
        return logLine("\"" + name() + "\" keeps its size: the new one is not a number");
    if (extent == Point{width, height})
        return;
    extent = {width, height};
    markChanged();
    invalidate(SIZE);
}

void Control::setWidth(double value)
{
    setSize(scaleX() == 0 ? value : std::abs(value / scaleX()), extent.y);
}

void Control::setHeight(double value)
{
    setSize(extent.x, scaleY() == 0 ? value : std::abs(value / scaleY()));
}

Rectangle Control::getBounds(const DisplayObject* space) const
{
    return getTransformationMatrix(space).apply(Rectangle{0, 0, extent.x, extent.y});
}

void Control::invalidate(unsigned what)
{
    invalid |= what;
    enlist();
}

void Control::enlist()
{
    if (!isEnlisted && stage() && (invalid || !isComplete))
        LayoutPass::add(*this);
}

void Control::validate()
{
    if (!invalid || drawing || isDisposed())
        return;
    Ref<Control> keep(this);
    struct Drawing {
        explicit Drawing(Control& control) : control(control)
        {
            control.drawing = std::exchange(control.invalid, 0);
        }
        ~Drawing() { control.drawing = 0; }
        Control& control;
    } scope(*this);
    if (!std::exchange(created, true))
        initialize();
    draw();
}

}
