#pragma once

#include "platform/base/Run.h"
#include "platform/display/TextField.h"

namespace quenbrook {

// A text of a layout.
class ClipText : public TextField {
public:
    // What new texts begin with.
    inline static const PerRun<bool> AUTO_SCALE;

    ClipText(double width, double height, std::string text = "", TextFormat format = {});

    // For tweens of the scale as a whole.
    double tweenScale() const { return scale(); }
    void setTweenScale(double value) { setScale(value); }

    // Smaller where it would not fit.
    void setShrinkingText(const std::string& text);

    void setColor(int rgb);
    // An outline.
    void setStroke(int rgb);

    // Writes the size that automatic scaling has found into the format, so that several fields can be given
    // the same one.
    void saveScale(bool disableAutoScale = true);
};

}
