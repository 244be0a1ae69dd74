#pragma once

#include "platform/extensions/NativeExtension.h"

namespace quenbrook {

// Stands in for a service that tells who led players to the store. The host remembers what it is told.
class AttributionExtension : public NativeExtension {
public:
    // Calls: the developer's key and the store's id; an event's name and its parameters as JSON
    static constexpr auto REGISTER_CONVERSION = "registerConversionListener";
    static constexpr auto START = "startTracking";
    static constexpr auto TRACK_LAUNCH = "trackAppLaunch";
    static constexpr auto DEVICE_ID = "getAppsFlyerUID";
    static constexpr auto SEND_EVENT = "trackEvent";

    using NativeExtension::NativeExtension;

    Value call(std::string_view function, const ExtensionArguments&) override
    {
        return function == DEVICE_ID ? Value("attribution-device") : Value();
    }
};

}
