#include "core/Game.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "gui/containers/MainContainer.h"
#include "platform/display/AssetManager.h"
#include "platform/display/GraphicsSurface.h"
#include "platform/runtime/Runtime.h"
#include "resources/Resources.h"

// Androids lose their graphics context in the background. Its textures are made anew behind the splash
// screen, not before the game is in front again.

namespace quenbrook {

namespace {

constexpr int BEFORE_ALL_OTHERS = 2147483647;
constexpr int FRAMES_TO_WAIT = 2;

}

void MobileUtils::addTextureRestoreListeners()
{
    GraphicsSurface* surface = GraphicsSurface::current();
    if (!surface || isRestoring)
        return;
    Resources::getAssetManager().addEventListener(AssetManager::TEXTURES_RESTORED,
                                                  Callback(this, &MobileUtils::onTexturesRestored));
    surface->addEventListener(GraphicsSurface::CONTEXT_CREATED, Callback(this, &MobileUtils::onContextLoss),
                              BEFORE_ALL_OTHERS);
}

void MobileUtils::onContextLoss(Event& event)
{
    log("ContextLoss");
    event.stopImmediatePropagation();
    GraphicsSurface::current()->removeEventListener(GraphicsSurface::CONTEXT_CREATED,
                                                    Callback(this, &MobileUtils::onContextLoss));
    isRestoring = true;
    Mobile::getInstance()->addSplashScreen();
    touchLock = Game::touchLock();
    framesSinceLoss = 0;
    Runtime::current().nativeStage().addEventListener(NativeStage::ENTER_FRAME,
                                                      Callback(this, &MobileUtils::onNativeFrame));
}

void MobileUtils::onNativeFrame()
{
    if (++framesSinceLoss < FRAMES_TO_WAIT)
        return;
    Runtime::current().nativeStage().removeEventListener(NativeStage::ENTER_FRAME,
                                                         Callback(this, &MobileUtils::onNativeFrame));
    Application::current().whenActive(Callback(this, &MobileUtils::beginRestore));
}

// The display hears the event first and makes its textures anew.
void MobileUtils::beginRestore()
{
    GraphicsSurface& surface = *GraphicsSurface::current();
    surface.addEventListener(GraphicsSurface::CONTEXT_CREATED, Callback(this, &MobileUtils::onRestore));
    surface.dispatchEventWith(GraphicsSurface::CONTEXT_CREATED);
}

void MobileUtils::onRestore(Event& event)
{
    log("ContextLoss Start Restore");
    event.stopImmediatePropagation();
    GraphicsSurface& surface = *GraphicsSurface::current();
    surface.removeEventListener(GraphicsSurface::CONTEXT_CREATED, Callback(this, &MobileUtils::onRestore));
    surface.addEventListener(GraphicsSurface::CONTEXT_CREATED, Callback(this, &MobileUtils::onContextLoss),
                             BEFORE_ALL_OTHERS);
    Game::getMainContainer()->setVisible(false);
}

void MobileUtils::onTexturesRestored()
{
    log("Texture Restored");
    isRestoring = false;
    Mobile::getInstance()->removeSplashScreen();
    touchLock.release();
    Game::getMainContainer()->setVisible(true);
}

}
