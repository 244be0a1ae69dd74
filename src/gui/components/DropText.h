#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

struct DropTextOptions {
    // Floats down, else up.
    bool isDown = true;
    // 0 is the layout's.
    double fontSize = 0;
    // Shrinks into the layout's box, else it takes the room it needs around its origin.
    bool withAutoScale = true;
    // In the middle of its parent, else at its origin.
    bool inCenter = false;
};

// A few words that float away.
class DropText : public Clip {
public:
    explicit DropText(std::string text, double fontSize = 0, bool withAutoScale = true)
        : text(std::move(text)), fontSize(fontSize), withAutoScale(withAutoScale)
    {
    }

    // At the end it is gone.
    void downAndHide(double dy = 100, double time = 1);
    void upAndHide(double dy = 100, double time = 2) { downAndHide(-dy, time); }

protected:
    void onMade() override;

private:
    std::string text;
    double fontSize;
    bool withAutoScale;
};

}
