#pragma once

#include "platform/display/OverlayItems.h"

namespace quenbrook {

// What a screen of the system looks like on a machine that has none: a question over the whole window, with
// its answers as buttons.
class NativePanel : public OverlayControl {
public:
    NativePanel(std::string text, std::vector<std::string> choices, Callback<int> onChoice);

protected:
    void onMade() override;

private:
    void draw();
    void choose(int choice);

    std::string text;
    std::vector<std::string> choices;
    Callback<int> onChoice;
};

}
