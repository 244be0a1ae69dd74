#pragma once

#include <optional>

namespace quenbrook {

// How much a device can take, as far as its model tells. Other builds than mobile ones have plenty.
class MobileDeviceInfo {
public:
    // Some art is loaded at half its size.
    bool isLowMemory();
    // The class above that.
    bool isPreLowMemory();

private:
    std::optional<bool> lowMemory;
    std::optional<bool> preLowMemory;
};

}
