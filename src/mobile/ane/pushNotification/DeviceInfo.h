#pragma once

#include <string>

namespace quenbrook {

class Value;

// How a device describes itself.
struct DeviceInfo {
    static DeviceInfo ofDefault();
    // As the extension tells it.
    static DeviceInfo ofDeviceObject(const Value& data);

    std::string brand;
    std::string os;
    std::string osVersion;
    // The level of Android's interface, or -1.
    int osVersionCode = -1;
    std::string model;
    std::string manufacturer;
};

}
