#pragma once

#include "mobile/ane/frame/AneWrapper.h"

namespace quenbrook {

// The device's menu bar has come or gone.
struct CustomKRVEvent : Event {
    static constexpr auto MENU_BAR_VISIBILITY_CHANGE = "MenuBarVisibilityChange";

    explicit CustomKRVEvent(std::optional<std::string> data)
        : Event(MENU_BAR_VISIBILITY_CHANGE), data(std::move(data))
    {
    }
    const std::optional<std::string> data;
};

// Small things that a phone can do. Without the extension nothing happens.
class CustomKRV : public AneWrapper {
public:
    static Ref<CustomKRV> getInstance();

    CustomKRV() : AneWrapper("CustomKRV", "com.korvani.libs.ane.AirCustomKRV", false) {}

    void init(AneHandler success = {}, AneHandler error = {});
    // A short notice over the screen.
    void toast(const std::string& text) { call("toast", text); }
    void vibrate(int duration) { call("vibrate", duration); }
    // Hands a text over to whatever the device sends messages with.
    void sendMessage(const std::string& title, const std::string& text) { call("sendMessage", title, text); }
    int getNavigationBarHeight() { return call("getNavigationBarHeight").toInt(); }

protected:
    void onNews(const std::string& code, const std::optional<std::string>& level) override;
};

}
