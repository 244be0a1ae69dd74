#pragma once

#include "platform/extensions/NativeExtension.h"

namespace quenbrook {

// Stands in for an advert network: an advert is a question over the screen, which pays who watches it to the
// end.
class AdvertExtension : public NativeExtension {
public:
    // Positions
    static constexpr int INTERSTITIAL = 1;
    static constexpr int REWARD = 2;

    // Calls: devices that get test adverts, the application's id, then a position and what belongs to it
    static constexpr auto SET_TEST_DEVICES = "setTestDevices";
    static constexpr auto INIT = "init";
    static constexpr auto SET_UNIT = "setUnit";
    static constexpr auto LOAD = "load";
    static constexpr auto SHOW = "show";

    // What it tells with a position, "2"; a failure with its code as well, "2:3"
    static constexpr auto LOADED = "onLoaded";
    static constexpr auto LOAD_FAILED = "onLoadFailed";
    static constexpr auto OPENED = "onOpened";
    static constexpr auto REWARDED = "onRewarded";
    static constexpr auto CLOSED = "onClosed";

    using NativeExtension::NativeExtension;

    Value call(std::string_view function, const ExtensionArguments& arguments) override;
    bool opensScreen(std::string_view function) const override { return function == SHOW; }

private:
    void show(int position);
};

}
