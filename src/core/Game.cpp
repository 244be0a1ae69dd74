#include "core/Game.h"

#include "core/GameParts.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "game/GameFieldController.h"
#include "game/area/AreaContainer.h"
#include "global/gameEvents/OrientationEvent.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/MobileAnesType.h"
#include "gui/containers/GameContainer.h"
#include "gui/hud/HudContainer.h"
#include "mobile/ane/SocialAne.h"
#include "otherutils/ErrorConst.h"
#include "otherutils/EventController.h"
#include "platform/display/Display.h"
#include "staticData/levels/Level.h"

#include <stdexcept>

namespace quenbrook {

namespace {

PerRun<Ref<Game>> instance;

}

template <typename T>
T* Game::part(Ref<T> Parts::*member)
{
    Game* game = getInstance();
    return game ? (game->parts.get()->*member).get() : nullptr;
}

void Game::init(const GameParameters& parameters)
{
    if (*instance)
        return;
    // It must be reachable before it starts: what it makes then asks for it.
    *instance = make<Game>(parameters);
    (*instance)->start();
}

Game* Game::getInstance()
{
    return RunScope::exists() ? instance->get() : nullptr;
}

Game::Game(const GameParameters& parameters) : parts(std::make_unique<Parts>())
{
    if (*instance)
        throw std::logic_error(ErrorConst::SINGLETON);
    parts->mainContainer = parameters.mainContainer;
    parts->platformSettings = parameters.platformSettings;
}

Game::~Game() = default;

void Game::onMade()
{
    EventDispatcher::onMade();
    parts->resourceManager = make<ResourceManager>();
    parts->gameEvents = make<GameEventController>();
    parts->sound = make<SoundController>();
    parts->orientation = getOrientation();
    EventController::addEventListener(getStage(), Stage::RESIZE, Callback(this, &Game::onStageResize));
}

void Game::start()
{
    parts->logs = make<ServerLogs>();
    getMainContainer()->start();
    if (!BUILD_MOBILE) {
        parts->externalInterface = make<ExternalInterfaceController>();
        parts->copiedLogs = make<LogsController>();
    }
    parts->keyboard = make<KeyboardController>(*getMainContainer(), *getStage());
}

void Game::dispose()
{
    EventDispatcher::dispose();
    releaseControllers();
}

MainContainer* Game::getMainContainer()
{
    return part(&Parts::mainContainer);
}

Stage* Game::getStage()
{
    return Display::exists() ? &Display::current().stage() : nullptr;
}

bool Game::inGame()
{
    return getMainContainer()->inGame();
}

bool Game::inArea()
{
    return getMainContainer()->inArea();
}

bool Game::inPVPArea()
{
    return getMainContainer()->inPVPArea();
}

Orientation Game::getOrientation()
{
    if (!BUILD_MOBILE || getStage()->stageWidth() > getStage()->stageHeight())
        return Orientation::LANDSCAPE;
    return Orientation::PORTRAIT;
}

void Game::onStageResize()
{
    if (parts->orientation == getOrientation())
        return;
    parts->orientation = getOrientation();
    dispatchEvent(OrientationEvent(parts->orientation));
}

StaticData* Game::getStaticData()
{
    return part(&Parts::staticData);
}

UserData* Game::getUser()
{
    return part(&Parts::user);
}

Friends* Game::getFriends()
{
    return part(&Parts::friends);
}

BuildSettings* Game::getBuildSettings()
{
    return BuildSettings::current();
}

PlatformSettings* Game::getPlatformSettings()
{
    return getInstance() ? &getInstance()->parts->platformSettings : nullptr;
}

ResourceManager* Game::getResourceManager()
{
    return part(&Parts::resourceManager);
}

GameEventController* Game::getGameEventController()
{
    return part(&Parts::gameEvents);
}

ServerLogs* Game::getLogs()
{
    return part(&Parts::logs);
}

ExternalInterfaceController* Game::getExternalInterfaceController()
{
    return part(&Parts::externalInterface);
}

KeyboardController* Game::getKeyboardController()
{
    return part(&Parts::keyboard);
}

MainController* Game::getMainController()
{
    return part(&Parts::mainController);
}

SoundController* Game::getSoundController()
{
    return part(&Parts::sound);
}

Cheats* Game::getCheats()
{
    return part(&Parts::cheats);
}

LegendsController* Game::getLegendsController()
{
    return part(&Parts::legends);
}

ChangeModeController* Game::getChangeModeController()
{
    return part(&Parts::changeMode);
}

AddEnergyController* Game::getAddEnergyController()
{
    return part(&Parts::addEnergy);
}

QuestsController* Game::getQuestsController()
{
    return part(&Parts::quests);
}

ShopController* Game::getShopController()
{
    return part(&Parts::shop);
}

CollectionsController* Game::getCollectionsController()
{
    return part(&Parts::collections);
}

BankController* Game::getBankController()
{
    return part(&Parts::bank);
}

InventoryController* Game::getInventoryController()
{
    return part(&Parts::inventory);
}

TutorController* Game::getTutorControlelr()
{
    return part(&Parts::tutor);
}

BuffsController* Game::getBuffsController()
{
    return part(&Parts::buffs);
}

GameChecks* Game::getChecks()
{
    return part(&Parts::checks);
}

FortuneWheelController* Game::getFortuneWheelController()
{
    return part(&Parts::fortuneWheel);
}

OffersController* Game::getOffersController()
{
    return part(&Parts::offers);
}

TouchLock Game::touchLock()
{
    Game* game = getInstance();
    if (!game)
        return {};
    log("touchLock " + std::to_string(++game->touchLocked));
    game->updateTouchable();
    return TouchLock(*game);
}

bool Game::isTouchLocked()
{
    return getInstance() && getInstance()->touchLocked > 0;
}

void Game::touchUnlock()
{
    Game* game = getInstance();
    if (!game)
        return;
    game->touchLocked = std::max(0, game->touchLocked - 1);
    log("touchUnlock " + std::to_string(game->touchLocked));
    game->updateTouchable();
}

void Game::setAsking(bool value)
{
    if (Game* game = getInstance()) {
        game->isAsking = value;
        game->updateTouchable();
    }
}

void Game::updateTouchable() const
{
    if (Stage* stage = getStage())
        stage->setTouchable(isAsking || touchLocked == 0);
}

void Game::touchLockContainers()
{
    setContainersTouchable(false);
}

void Game::touchUnlockContainers()
{
    setContainersTouchable(true);
}

void Game::setContainersTouchable(bool touchable)
{
    getMainContainer()->getHudContainer()->setTouchable(touchable);
    if (AreaContainer* area = getMainContainer()->getAreaContainer())
        area->setTouchable(touchable);
}

std::string Game::getLevel()
{
    MainContainer* main = getMainContainer();
    GameContainer* screen = main ? main->getGameContainer() : nullptr;
    GameFieldController* controller = screen ? screen->getController() : nullptr;
    return controller ? std::to_string(controller->getLevel()->getId()) : "";
}

std::string Game::getLastWin()
{
    const ServerLogsParams* last = ServerLogs::LAST_WINDOW_LOG->get();
    return last ? last->getParams()["win"].text().value_or("") : "";
}

bool Game::hasNetwork()
{
    auto isConnected = [](const char* kind) {
        auto* ane = dynamic_cast<SocialAne*>(Mobile::getAne(kind));
        return ane && ane->hasNetwork();
    };
    return BUILD_MOBILE && (isConnected(MobileAnesType::VK) || isConnected(MobileAnesType::FACEBOOK));
}

}
