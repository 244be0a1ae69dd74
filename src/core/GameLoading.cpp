#include "core/GameParts.h"

#include "core/GameLoad.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/AMF.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/windows/InfoWindow.h"
#include "localization/Localization.h"
#include "platform/base/Promise.h"
#include "platform/runtime/Application.h"

namespace quenbrook {

const PerRun<Deferred<void>> Game::LOADED_DEFERRED;

StaticData* Game::initStaticData(const Value& reply)
{
    // It is reachable while it is being filled: catalogues look up those read before them.
    Parts& parts = *getInstance()->parts;
    if (parts.user && !parts.dataOfFormerUser)
        parts.dataOfFormerUser = parts.staticData;
    parts.staticData = make<StaticData>();
    parts.staticData->parse(reply);
    return parts.staticData.get();
}

ResourceManager* Game::initResourceManager(std::vector<ResourceEntry> files)
{
    getResourceManager()->updateFromServer(std::move(files));
    return getResourceManager();
}

UserData* Game::initUser(const Value& reply)
{
    Parts& parts = *getInstance()->parts;
    if (parts.user)
        parts.user->free();
    parts.user = make<UserData>();
    GameLoad::current().own(parts.user);
    parts.dataOfFormerUser = nullptr;
    parts.user->init(reply);
    return parts.user.get();
}

Friends* Game::initFriends(Callback<> done)
{
    Parts& parts = *getInstance()->parts;
    parts.friends = make<Friends>(std::move(done));
    return parts.friends.get();
}

MainController* Game::initMainController()
{
    Parts& parts = *getInstance()->parts;
    if (!parts.mainController)
        parts.mainController = make<MainController>(*parts.mainContainer);
    return parts.mainController.get();
}

void Game::createCheates()
{
    Parts& parts = *getInstance()->parts;
    if (!parts.cheats)
        parts.cheats = make<Cheats>();
}

void Game::onLoad()
{
    Game& game = *getInstance();
    game.loaded = true;
    LOADED_DEFERRED->resolve();
    game.makeControllers();
}

void Game::makeControllers()
{
    parts->legends = make<LegendsController>();
    parts->changeMode = make<ChangeModeController>();
    parts->addEnergy = make<AddEnergyController>();
    parts->quests = make<QuestsController>();
    parts->shop = make<ShopController>();
    parts->collections = make<CollectionsController>();
    parts->bank = make<BankController>();
    parts->inventory = make<InventoryController>();
    parts->tutor = make<TutorController>();
    parts->buffs = make<BuffsController>();
    parts->checks = make<GameChecks>();
    parts->fortuneWheel = make<FortuneWheelController>();
    parts->offers = make<OffersController>();
    GameLoad::current().atEnd(Callback(this, &Game::releaseControllers));
}

// They can still be asked, but hear no events any more.
void Game::releaseControllers()
{
    loaded = false;
    auto release = [](auto&... controllers) {
        auto end = [](auto& controller) {
            if (controller)
                controller->dispose();
        };
        (end(controllers), ...);
    };
    release(parts->legends, parts->changeMode, parts->addEnergy, parts->quests, parts->shop,
            parts->collections, parts->bank, parts->inventory, parts->tutor, parts->buffs, parts->checks,
            parts->fortuneWheel, parts->offers);
}

bool Game::isLoaded()
{
    return getInstance() && getInstance()->loaded;
}

void Game::onVersionError()
{
    if (inGame()) {
        log("old version. Player is in game");
        return;
    }
    log("[Game] : !!!WRONG MOBILE VERSION!!!");
    if (!BUILD_MOBILE)
        return;
    if (isLoaded() && !*AMF::wasSskError) {
        auto update = CommonButton::text($("update_button"), "btn_green", Callback([] { updateBuild(); }));
        Ref<InfoWindow> window =
            InfoWindow::of($("update_title"), $("update_text"),
                           {.buttons = {update}, .closeBtn = false, .maxWidth = 500, .maxHeight = 600});
        // No window opens after it: who closed it would be left with a dead game.
        window->setBackBtnAvailable(false);
        *AMF::wasSskError = true;
    }
    if (Preloader* preloader = getMainContainer()->getPreloader())
        preloader->onVersionError();
}

void Game::updateBuild()
{
    Mobile::getSystemUtils()->rateAppForced();
    Application::current().exit(0);
}

void Game::showNoNetworkWindow()
{
    Ref<CommonButton> ok = CommonButton::ok({});
    Ref<InfoWindow> window =
        InfoWindow::of($("no_internet_title"), $("no_internet_message"),
                       {.buttons = {ok}, .autoShow = false, .closeBtn = false, .maxWidth = 500});
    ok->setOnClickCallback(Callback(window.get(), [window = window.get()] { window->hide(); }));
    window->setName("ErrorWindow");
    window->show();
}

}
