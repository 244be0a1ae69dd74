#pragma once

#include "mobile/ane/frame/AneWrapper.h"

namespace quenbrook {

// A setting that the player changed at the help desk: `data` is the JSON text of names and values.
struct SupportKRVEvent : Event {
    static constexpr auto SOME_SETTING_RECEIVED = "SOME_SETTING_RECEIVED";

    explicit SupportKRVEvent(std::optional<std::string> data)
        : Event(SOME_SETTING_RECEIVED), data(std::move(data))
    {
    }
    const std::optional<std::string> data;
};

// The screen of the help desk. Without the extension everything succeeds with null.
class SupportKRV : public AneWrapper {
public:
    static Ref<SupportKRV> getInstance();

    SupportKRV() : AneWrapper("SupportKRV", "com.korvani.libs.ane.AirSupportKRV", false) {}

    // What iOS writes on the screen: "back", "title". None or a record.
    void setTranslations(const Value& dict) { translations = dict; }
    void addTranslation(const std::string& key, const std::string& text);

    void init(AneHandler success = {}, AneHandler error = {});
    // The parameters are a JSON text.
    void goToSupport(const std::string& url, const std::string& params, AneHandler success = {},
                     AneHandler error = {});

protected:
    void onNews(const std::string& code, const std::optional<std::string>& level) override;

private:
    Value translations = Value::record();
};

}
