#pragma once

#include "gui/components/CommonWindow.h"
#include "gui/components/commonButton/CommonButton.h"
#include <vector>

namespace quenbrook {

struct InfoWindowOptions {
    // A picture above the text.
    Ref<DisplayObject> content = {};
    std::vector<Ref<CommonButton>> buttons = {};
    bool autoShow = true;
    bool closeBtn = true;
    int maxWidth = 600;
    int maxHeight = 600;
    Callback<> onClose = {};
    bool inQueue = false;
};

// A message with a title, a picture and buttons.
class InfoWindow : public CommonWindow {
public:
    static Ref<InfoWindow> of(const std::string& header, const std::string& text,
                              InfoWindowOptions options = {});
};

}
