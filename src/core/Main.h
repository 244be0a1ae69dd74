#pragma once

#include "core/GameParameters.h"
#include "core/buildSettings/BuildSettings.h"
#include "platform/display/Display.h"

namespace quenbrook {

class AssetManager;
class NativeStage;
class UncaughtErrorEventListener;

// Brings up the display, follows the life of the application and starts the game.
class Main : public Disposable {
public:
    Main(NativeStage& nativeStage, Ref<BuildSettings> buildSettings, PlatformSettings platformSettings);

    // The client's version as players and server see it.
    static std::string getVersion();

    void dispose() override;

protected:
    void onMade() override;
    ~Main() override;

    // The logical size of the stage follows the window.
    virtual void onResize();

    NativeStage& nativeStage;
    Ref<Display> display;

private:
    void onInit();
    void applyLaunchParameters();
    void onActivate();
    void onDeactivate();
    void onExiting();

    Ref<BuildSettings> buildSettings;
    PlatformSettings platformSettings;
    Ref<AssetManager> assets;
    Ref<UncaughtErrorEventListener> crashListener;
};

}
