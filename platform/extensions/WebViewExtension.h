#pragma once

#include "platform/extensions/NativeExtension.h"

namespace quenbrook {

class OverlayLabel;

// Stands in for the system's browser inside the game's window: a line over the screen tells which page would
// show.
class WebViewExtension : public NativeExtension {
public:
    // Calls: the rectangle, x, y, width and height, and the folder for its cache; an address; a page's text
    // and the address that its links are read against; whether it shows
    static constexpr auto INIT = "init";
    static constexpr auto LOAD = "loadURL";
    static constexpr auto LOAD_TEXT = "loadString";
    static constexpr auto SET_VISIBLE = "setVisible";

    // It tells changes of its properties, the name as code and the new value as level.

    explicit WebViewExtension(ExtensionContext& context);
    ~WebViewExtension() override;

    Value call(std::string_view function, const ExtensionArguments& arguments) override;

private:
    void open(const std::string& address);
    void setVisible(bool value);

    Ref<OverlayLabel> page;
};

}
