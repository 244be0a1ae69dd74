#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class TouchEvent;

// Drives a slider with two knobs: the hours of a day from one to the other. Either pushes the other along.
class NotificationTimeSettings : public Disposable {
public:
    static constexpr int MIN = 0;
    static constexpr int MAX = 24;

    NotificationTimeSettings(Clip& slider, int begin, int end, Callback<> onChange);

    int getMin() const { return min; }
    int getMax() const { return max; }
    void setValueMin(double value);
    void setValueMax(double value);

protected:
    void onMade() override;

private:
    void onTouch(TouchEvent& event);
    void draw();

    Ref<Clip> slider;
    Ref<DisplayObject> track;
    Ref<Clip> beginKnob;
    Ref<Clip> endKnob;
    int min;
    int max;
    Callback<> onChange;
};

}
