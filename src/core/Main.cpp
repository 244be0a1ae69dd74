#include "core/Main.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/ResourcesList.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/Settings.h"
#include "global/controllers/ExternalInterfaceController.h"
#include "global/logs/Log.h"
#include "global/logs/UncaughtErrorEventListener.h"
#include "global/mobile/Mobile.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "otherutils/EventController.h"
#include "platform/base/Text.h"
#include "platform/display/AssetManager.h"
#include "platform/runtime/Runtime.h"
#include "resources/Resources.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "swfParser/SpriteCreator.h"

namespace quenbrook {

namespace {

// Edges of small letters have fewer pixels to blur over.
double softnessOf(double fontSize)
{
    return 1 / (fontSize * (fontSize > 42 ? 0.4 : 0.5));
}

}

Main::Main(NativeStage& nativeStage, Ref<BuildSettings> buildSettings, PlatformSettings platformSettings)
    : nativeStage(nativeStage),
      buildSettings(std::move(buildSettings)),
      platformSettings(std::move(platformSettings))
{
}

Main::~Main() = default;

void Main::onMade()
{
    // Nothing of the game exists yet: the root of the display must not ask for it while it is made.
    display = make<Display>(Runtime::current());
    display->setRootFactory([] { return make<MainContainer>(); });
    EventController::addEventListener(display.get(), Display::ROOT_CREATED, Callback(this, &Main::onInit));
    EventController::addEventListener(&display->stage(), Stage::RESIZE,
                                      Callback(this, [this] { onResize(); }));
    EventController::addEventListener(&nativeStage, NativeStage::ACTIVATE, Callback(this, &Main::onActivate));
    EventController::addEventListener(&nativeStage, NativeStage::DEACTIVATE,
                                      Callback(this, &Main::onDeactivate));
    EventController::addEventListener(&nativeStage, NativeStage::EXITING, Callback(this, &Main::onExiting));
    display->start();

    crashListener = make<UncaughtErrorEventListener>(nativeStage, Callback([] { Queries::sendLog(); }));
    if (BUILD_MOBILE)
        Mobile::getInstance()->onAppStart();
}

void Main::onInit()
{
    log("onInit");
    ExternalInterfaceController::flashReady();
    display->stage().setColor(nativeStage.color());
    assets = make<AssetManager>();
    Resources::init(assets);
    *ClipAnim::CHECK_BLEND_MODE = false;
    *SpriteCreator::IS_DTF = true;
    *SpriteCreator::softnesBySizeFunc = softnessOf;
    SpriteCreator::setButtonClass([] { return make<ButtonClipOver>(); });
    applyLaunchParameters();

    auto* root = dynamic_cast<MainContainer*>(display->root());
    Game::init({.mainContainer = Ref(root), .platformSettings = platformSettings});
}

void Main::applyLaunchParameters()
{
    std::map<std::string, std::string>& given = Runtime::current().facts().parameters;
    log("partsurl from iframe = " + given["partsurl"]);
    if (!given["partsurl"].empty())
        *Settings::PARTS_URL = given["partsurl"];
    ResourcesList::updateVersions(given["parts"]);
}

void Main::onResize()
{
    int width = nativeStage.width();
    int height = nativeStage.height();
    display->setViewPort({0, 0, double(width), double(height)});
    display->stage().setStageWidth(width);
    display->stage().setStageHeight(height);
}

void Main::onActivate()
{
    log("onActivate");
    if (BUILD_MOBILE)
        Mobile::getInstance()->onActivate();
}

void Main::onDeactivate()
{
    log("onDeactivate");
    if (BUILD_MOBILE)
        Mobile::getInstance()->onDeactivate();
}

void Main::onExiting()
{
    log("onExiting");
    if (BUILD_MOBILE)
        Mobile::getInstance()->onExiting();
}

std::string Main::getVersion()
{
    std::string version = BuildSettings::current()->getVersion();
    std::vector<std::string> parts = split(version, ".");
    bool isWhole = !BUILD_MOBILE || Social::domain().find("develop") != std::string::npos;
    if (isWhole || parts.size() <= 3)
        return version;
    parts.resize(3);
    return join(parts, ".");
}

void Main::dispose()
{
    Disposable::dispose();
    if (Game* game = Game::getInstance())
        game->dispose();
    display->dispose();
}

}
