#pragma once

#include "core/TouchLock.h"
#include "platform/base/Disposable.h"

#include <cstdint>
#include <string>

namespace quenbrook {

struct Event;

// What the screen's notch takes at either side, in stage units. On an upright screen it lies at the top, and
// the system's own bar at the bottom.
struct SafeArea {
    double left = 0;
    double right = 0;
    double top = 0;
    double bottom = 0;
};

class MobileUtils : public Disposable {
public:
    // The phone's back key: closes the window on top, leaves the level or the league, or asks whether to
    // leave the game.
    void clickBackButton();

    // Screens with a notch, and what it takes there in device pixels
    bool isIPhoneXVariant() const;
    int getIphoneSafeAreaLeft() const;
    int getIphoneSafeAreaRight() const { return getIphoneSafeAreaLeft(); }
    int getIphoneSafeAreaTop() const;
    int getIphoneSafeAreaBottom() const;
    // Device pixels in a stage unit.
    double getContainerScale() const;
    // Nothing on screens without a notch.
    SafeArea getSafeArea() const;

    bool isPortrait() const;
    // In inches.
    double GetScreenDiagonal() const;
    // Between device pixels and those of a screen with 160 dots per inch
    int getDP(double pixels) const;
    int getPixels(double dp) const;

    // The build's own speed of all motion, and the usual one
    void applyTimeScale();
    void resetTimeScale();

    // Shows the splash screen while the textures of a lost context are missing.
    void addTextureRestoreListeners();

    // Of the device's calendar. A later day has a larger number.
    int getDayNumber() const;
    // "2027-01-31 23:59:59" as the device's clock shows it.
    std::string getDateFormat(int64_t timestamp) const;

private:
    void onContextLoss(Event& event);
    void onNativeFrame();
    void beginRestore();
    void onRestore(Event& event);
    void onTexturesRestored();

    int framesSinceLoss = 0;
    bool isRestoring = false;
    TouchLock touchLock;
};

}
