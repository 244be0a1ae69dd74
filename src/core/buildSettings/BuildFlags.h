#pragma once

namespace quenbrook {

// Reads like a constant and follows the current build settings: `if (BUILD_MOBILE)`.
class BuildFlag {
public:
    constexpr explicit BuildFlag(bool (*read)()) : read(read) {}
    operator bool() const { return read(); }

private:
    bool (*read)();
};

namespace buildFlags {
bool isMobile();
bool isAndroid();
bool isIOS();
bool isLocal();
bool isPhone();
}

inline constexpr BuildFlag BUILD_MOBILE(buildFlags::isMobile);
inline constexpr BuildFlag BUILD_ANDROID(buildFlags::isAndroid);
inline constexpr BuildFlag BUILD_IOS(buildFlags::isIOS);
inline constexpr BuildFlag BUILD_LOCAL(buildFlags::isLocal);
// A mobile build on a device with a phone's screen; false before the native stage exists.
inline constexpr BuildFlag BUILD_PHONE(buildFlags::isPhone);

}
