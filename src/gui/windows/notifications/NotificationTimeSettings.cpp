/*
 * Turns the places of two knobs on a track into a first and a last hour, and back. A touch gives a
 * value that a setter rounds to a whole hour, pushing the other hour if they would cross; draw
 * then places both knobs and the bar by the hours, so knobs snap. The setters do not call
 * onChange; onTouch does so after them, when getMin and getMax are already new.
 */
#include "gui/windows/notifications/NotificationTimeSettings.h"

#include "platform/base/Numbers.h"
#include "platform/display/Touch.h"

#include <algorithm>

namespace quenbrook {

namespace {

int hourOf(double value)
{
    return std::clamp(int(nearest(value)), NotificationTimeSettings::MIN, NotificationTimeSettings::MAX);
}

}

// The hours are taken as they are, without the rounding and limits of the setters, so begin must
// not be after end. The track has to be the slider's first child.
NotificationTimeSettings::NotificationTimeSettings(Clip& slider, int begin, int end, Callback<> onChange)
    : slider(&slider),
      track(slider.getChildAt(0)),
      beginKnob(slider.part<Clip>("btn_left")),
      endKnob(slider.part<Clip>("btn_right")),
      min(begin),
      max(end),
      onChange(std::move(onChange))
{
}

void NotificationTimeSettings::onMade()
{
    Disposable::onMade();
    for (const Ref<Clip>& knob : {beginKnob, endKnob}) {
        knob->alignPivot(HorizontalAlign::Center, VerticalAlign::Top);
        knob->setButtonMode(true);
        knob->addEventListener(TouchEvent::TOUCH, Callback(this, &NotificationTimeSettings::onTouch));
    }
    draw();
}

void NotificationTimeSettings::setValueMin(double value)
{
    min = hourOf(value);
    // With 10 to 18, moving the first hour to 20 makes it 20 to 20.
    max = std::max(max, min);
    draw();
}

void NotificationTimeSettings::setValueMax(double value)
{
    max = hourOf(value);
    min = std::min(max, min);
    draw();
}

void NotificationTimeSettings::onTouch(TouchEvent& event)
{
    for (const Ref<Clip>& knob : {beginKnob, endKnob}) {
        const Touch* touch = event.getTouch(*knob, TouchPhase::Moved);
        if (!touch)
            continue;
        const bool isBegin = knob == beginKnob;
        // The first knob's range is shorter by one knob, which leaves room for the other at the
        // end. It must match draw, or the knob would drift from the finger.
        const double length = track->width() - (isBegin ? endKnob->width() : 0);
        const double value = std::clamp(touch->getLocation(*slider).x, 0.0, length) / length * MAX;
        if (isBegin)
            setValueMin(value);
        else
            setValueMax(value);
        onChange();
    }
}

// The knobs stand side by side when their hours are the same.
void NotificationTimeSettings::draw()
{
    const double length = track->width();
    const double knob = endKnob->width();
    beginKnob->setX(std::clamp(double(min) / MAX * (length - knob), 0.0, length - knob));
    // On a track of 500 with knobs of 50, hour 12 for both puts the first at 225 and would put the
    // second at 250; the lower limit moves it to 275.
    endKnob->setX(std::clamp(double(max) / MAX * length, beginKnob->x() + beginKnob->width(), length));
    auto& bar = slider->need("bar");
    bar.setX(beginKnob->x());
    bar.setWidth(endKnob->x() - beginKnob->x());
}

}
