#pragma once

#include "platform/extensions/NativeExtension.h"

namespace quenbrook {

// Stands in for the extension with the device's own facilities: settings that outlive the installation's
// data, the device's description, push registration, local notifications, the store's rating prompt,
// full-screen modes.
class DeviceExtension : public NativeExtension {
public:
    using NativeExtension::NativeExtension;

    Value call(std::string_view function, const ExtensionArguments& arguments) override;
    bool opensScreen(std::string_view function) const override;

private:
    Value readSettings() const;
    void writeSettings(const Value& settings) const;
    void saveSetting(const Value& key, const Value& value) const;

    std::string deviceInfo() const;
    void askForRating(const ExtensionArguments& arguments);
};

}
