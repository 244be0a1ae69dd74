#pragma once

#include "gui/components/CommonWindow.h"
#include "gui/components/commonButton/CommonButton.h"

#include <vector>

namespace quenbrook {

struct InfoWindowOptions {
    // A picture above the text.
    Ref<Clip> content = {};
    // They close nothing by themselves.
    std::vector<Ref<CommonButton>> buttons = {};
    bool autoShow = true;
    bool closeBtn = true;
    // Beyond 600 the larger frame.
    int maxWidth = 600;
    int maxHeight = 600;
    // When the close button is pressed.
    Callback<> onClose = {};
    bool inQueue = false;
    CommonWindowParameters params = {};
};

// A message with a title, a picture and buttons.
class InfoWindow : public CommonWindow {
public:
    static Ref<InfoWindow> of(const std::string& header, const std::string& text,
                              InfoWindowOptions options = {});
    // With one button, which closes it: "ok" unless told otherwise.
    static Ref<InfoWindow> ofOk(const std::string& header, const std::string& text,
                                const std::string& button = {});
    // A question. It closes, then calls one of the two; whoever closes it otherwise says no.
    static Ref<InfoWindow> ask(const std::string& header, const std::string& text, Callback<> onYes,
                               Callback<> onNo = {});

    using CommonWindow::CommonWindow;

    Ref<ServerLogsParams> getLogParams() const override;
};

}
