#include "gui/containers/MainContainer.h"

#include "controllers/BankController.h"
#include "controllers/LegendsController.h"
#include "controllers/OffersController.h"
#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/GameLoad.h"
#include "core/GameParameters.h"
#include "core/assets/ResourceManager.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "game/area/AreaContainer.h"
#include "game/pvp/PVPAreaContainer.h"
#include "global/AMF.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "gui/MapPreloader.h"
#include "gui/collectionItemsPanel/CollectionItems.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/LeftContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/quests/QuestsController.h"
#include "gui/windows/news/NewsWindow2.h"
#include "gui/windows/offers/OfferNoAdWindow.h"
#include "otherutils/EventController.h"
#include "otherutils/WheelFix.h"
#include "platform/display/Stage.h"
#include "platform/skeleton/SkeletalClock.h"
#include "userData/UserData.h"
#include "userData/UserPayingData.h"
#include "userData/ads/UserAds.h"
#include "userData/friends/News.h"
#include "userData/offers/UserOffer.h"
#include "userData/offers/UserOffers.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {

namespace {

constexpr int NEWS_LEVEL = 5;

Ref<CommonWindow> openNews()
{
    const News* news = Game::getUser()->getNews();
    if (Game::getUser()->getLevel() < NEWS_LEVEL || !news || news->getAll().empty())
        return nullptr;
    return NewsWindow2::of();
}

Promise<> offerNoAds()
{
    UserOffer* offer = Game::getUser()->getOffers()->getByType(UserOfferType::NO_AD);
    if (!offer)
        return Promise<>::resolved();
    Deferred<> closed;
    OfferNoAdWindow::of(*offer, Callback([closed] { closed.resolve(); }));
    return closed.promise();
}

}

MainContainer::MainContainer() = default;

MainContainer::~MainContainer() = default;

void MainContainer::onMade()
{
    Sprite::onMade();
    addEventListener(ADDED_TO_STAGE, Callback(this, [this] {
                         EventController::addEventListener(stage(), Stage::ENTER_FRAME,
                                                           Callback(this, &MainContainer::onEnterFrame));
                         EventController::addEventListener(stage(), Stage::RESIZE,
                                                           Callback(this, &MainContainer::onResize));
                     }));
}

// All skeletal animations run on this one clock.
void MainContainer::onEnterFrame(Event& event)
{
    SkeletalClock::current().advanceTime(event.dataAs<double>());
}

void MainContainer::onResize()
{
    if (gameContainer)
        gameContainer->onStageResize();
    if (hudContainer)
        hudContainer->onStageResize();
}

void MainContainer::start(Callback<> onPreloaderLoad)
{
    // Nothing is left then that could be touched before the loading screen is there.
    GameLoad::begin();
    if (Ref<MapPreloader> dropped = std::exchange(curtain, nullptr))
        dropped->removeFromParent(true);
    freeLevel();
    freeAreas();
    if (UserData* user = Game::getUser())
        user->resetSSK();

    // Who restarts before he has played is not asked to connect again.
    bool needConnectButtons = !preloader;
    endPreloader();
    preloader =
        make<Preloader>(*stage(), needConnectButtons,
                        Callback(this, [this, onPreloaderLoad] { onPreloaderReady(onPreloaderLoad); }));
}

void MainContainer::onPreloaderReady(const Callback<>& onPreloaderLoad)
{
    DataLoader& loader = *Game::getPlatformSettings()->dataLoader;
    EventController::addEventListener(&loader, DataLoader::LOAD_COMPLETE,
                                      Callback(this, &MainContainer::onLoadComplete));
    EventController::addEventListener(&loader, DataLoader::LOAD_ERROR,
                                      Callback(this, &MainContainer::onLoadError));
    loader.setPreloader(preloader.get());
    loader.start();
    onPreloaderLoad();
}

// The loader tells it nothing any more.
void MainContainer::endPreloader()
{
    Ref<Preloader> passed = std::exchange(preloader, nullptr);
    if (!passed)
        return;
    Game::getPlatformSettings()->dataLoader->setPreloader(nullptr);
    passed->free();
}

void MainContainer::onLoadError()
{
    log("onLoadError");
}

void MainContainer::onLoadComplete()
{
    log("onLoadAll");
    if (Game::getUser()->isTester())
        Game::createCheates();
    bool isFirstLoad = !Game::getMainController();
    if (isFirstLoad) {
        Game::initMainController();
        Game::getSoundController()->playMutedSound();
        Game::getResourceManager()->unlock();
        Game::getUser()->onLoad();
        if (!BUILD_MOBILE)
            WheelFix::init();
    }
    startMainContainer(isFirstLoad);
    if (isFirstLoad)
        Mobile::getInstance()->onResourcesLoaded();
    else
        Mobile::getInstance()->updateAppProducts();
}

void MainContainer::startMainContainer(bool isFirstLoad)
{
    makeLayers();
    OffersController::startTimer();
    Game::onLoad();
    Mobile::getInstance()->onGameStart();
    toArea(nullptr, {.callback = Callback(this, [this, isFirstLoad] { onAreaReady(isFirstLoad); }),
                     .needPreloader = false});
}

void MainContainer::makeLayers()
{
    GameLoad& load = GameLoad::current();
    auto layer = [this, &load](auto& slot) {
        using Layer = std::remove_reference_t<decltype(*slot)>;
        slot = addChild(make<Layer>());
        load.own(slot);
    };
    layer(leftContainer);
    layer(hudContainer);
    layer(windowContainer);
    layer(collectionItems);
    layer(dropContainer);
}

void MainContainer::onAreaReady(bool isFirstLoad)
{
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATE_USER_NAME_AND_AVATAR));
    hudContainer->updateCommunity();
    if (!isFirstLoad)
        return onPlay(false);
    // Windows must show above the loading screen while that waits for its play button.
    stage()->addChild(*windowContainer);
    preloader->drawPlayBtns(Callback(this, [this] { onPlay(true); }),
                            Callback([] { Mobile::getSocialConnector()->showMobileChooseWindow(); }));
}

void MainContainer::onPlay(bool isFirstLoad)
{
    if (isFirstLoad)
        addChildAt(*windowContainer, getChildIndex(collectionItems.get()));
    endPreloader();
    Game::getTutorControlelr()->onGameStart();
    Game::getUser()->getPayingData()->onGameLoad();
    showEntryWindows(isFirstLoad)
        .then(inThisLoad([] { return Game::getQuestsController()->autoCompleteQuests(false); }))
        .then(inThisLoad([] {
            Game::getLegendsController()->onStart();
            Game::getBankController()->tryToShowTreasury();
            Game::getOffersController()->onStart();
            Game::getOffersController()->checkOnStart();
            Game::getUser()->getGlobalRacing()->checkOnStart();
        }));
}

// An advert, the question for push permission with the news, and the offer to be rid of adverts.
Promise<> MainContainer::showEntryWindows(bool isFirstLoad)
{
    if (!isFirstLoad)
        return Promise<>::resolved();
    auto wasAdShown = std::make_shared<bool>(false);
    Game::getUser()->getAds()->showAd(UserAdType::ENTER_GAME, Callback([wasAdShown] { *wasAdShown = true; }));
    auto offer = [wasAdShown] { return *wasAdShown ? offerNoAds() : Promise<>::resolved(); };
    return Mobile::getInstance()->showPushNotificationsWindow(openNews).then(inThisLoad(offer));
}

}
