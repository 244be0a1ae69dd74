#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <optional>
#include <string>

namespace quenbrook {

class ExtensionContext;

// Short texts that stay with the device. Phones keep them themselves, elsewhere a file does.
class ApplicationSettings {
public:
    ApplicationSettings(bool isPhone, Ref<ExtensionContext> context);

    // None for what was never saved.
    std::optional<std::string> getSettings(const std::string& key);
    // Saving none removes the entry.
    void saveSettings(const std::string& key, const std::optional<std::string>& value);
    void clearSettings();

private:
    bool hasContext() const;
    void load();

    bool isPhone;
    Ref<ExtensionContext> context;
    // What the file holds, once it was read.
    Value settings;
};

}
