#pragma once

#include "platform/base/EventDispatcher.h"

#include <string>

namespace quenbrook {

class ExtensionContext;

// Told whenever something about the shown page changes.
struct WebViewEvent : Event {
    static constexpr auto PROPERTY_CHANGE = "propertyChange";

    // Properties
    static constexpr auto URL_PROPERTY = "url";
    static constexpr auto TITLE_PROPERTY = "title";
    static constexpr auto IS_LOADING_PROPERTY = "isLoading";
    static constexpr auto CAN_GO_BACK_PROPERTY = "canGoBack";
    static constexpr auto CAN_GO_FORWARD_PROPERTY = "canGoForward";
    static constexpr auto ESTIMATED_PROGRESS_PROPERTY = "estimatedProgress";
    static constexpr auto STATUS_MESSAGE_PROPERTY = "statusMessage";

    WebViewEvent(std::string property, std::string value)
        : Event(PROPERTY_CHANGE), property(std::move(property)), value(std::move(value))
    {
    }
    const std::string property;
    const std::string value;
};

// The system's browser over the whole window of the game. There is one.
class WebView : public EventDispatcher {
public:
    static Ref<WebView> getInstance();
    static bool isInited();

    WebView();

    void loadURL(const std::string& address);
    // What is hidden forgets its page.
    void setVisible(bool value);

protected:
    void onMade() override;
    ~WebView() override;

private:
    // None on devices without it: nothing shows there.
    Ref<ExtensionContext> ane;
};

}
