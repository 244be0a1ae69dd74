#include "controllers/CollectionsController.h"
#include "controllers/OffersController.h"
#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/GameLoad.h"
#include "core/assets/ResourceManager.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "editor/GameEditor.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/area/AreaContainer.h"
#include "game/gameObjects/GameFindObject.h"
#include "game/pvp/PVPAreaContainer.h"
#include "game/pvp/PVPFightController.h"
#include "global/gameEvents/GameEventController.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "gui/MapPreloader.h"
#include "gui/components/ScreenBlur.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/quests/QuestsController.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/events/GameEventDropForLevelWinWindow.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/FileLoader.h"
#include "platform/display/AssetManager.h"
#include "platform/tween/DelayedCalls.h"
#include "resources/Resources.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Area.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Levels.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/ads/UserAds.h"
#include "userData/areas/UserAreas.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/offers/UserOffers.h"
#include "userData/pvp/UserPVPData.h"
#include "userData/quests/UserQuests.h"

// The changes of screens. Each goes on behind a curtain.

namespace quenbrook {

namespace {

// Seconds
constexpr double AFTER_ARRIVAL = 0.1;

UserArea* lastArea()
{
    const UserData& user = *Game::getUser();
    return user.getAreas()->getById(user.getSettings()->getLastAreaId());
}

void setGenerateHitMask(bool value)
{
    Resources::getAssetManager().setGenerateHitMask(value);
}

// Nobody is led anywhere while the game loads anew.
bool isLoading()
{
    return Game::getMainContainer()->getHudContainer()->isDisposed();
}
}

struct MainContainer::AreaSwitch {
    Ref<UserArea> userArea;
    AreaEntry entry;
    // What was played before.
    Ref<UserMap> lastUserMap;
    Ref<UserMonster> lastMonster;
    bool isFirstLoad = false;
    bool fromLevel = false;
};

void MainContainer::loadScreen(const Art& art, std::vector<std::string> animNames, Callback<> onLoaded)
{
    nextScreen = make<NextScreen>();
    GameLoad::current().own(nextScreen);
    auto load = [this, art, animNames, onLoaded] {
        Callback<> show = Callback(nextScreen.get(), [onLoaded] { onLoaded(); });
        Game::getResourceManager()->load(
            make<ResourceLoader>(art, ResourceLoaderOptions{.onLoad = show, .animNames = animNames}));
    };
    // Without a current copy the shipped one serves.
    FileLoader::loadMany(art).always(Callback(nextScreen.get(), load));
}

void MainContainer::openCurtain(Callback<> onOpened)
{
    if (Ref<MapPreloader> closed = std::exchange(curtain, nullptr))
        closed->out(std::move(onOpened));
}

void MainContainer::freeLevel()
{
    if (Ref<GameContainer> old = std::exchange(gameContainer, nullptr))
        old->free();
}

void MainContainer::freeAreas()
{
    CommonWindow::postpone();
    if (Ref<AreaContainer> old = std::exchange(areaContainer, nullptr)) {
        old->unload();
        old->free();
    }
    if (Ref<PVPAreaContainer> old = std::exchange(pvpContainer, nullptr)) {
        old->unload();
        old->free();
    }
}

void MainContainer::freeContainersForGame()
{
    CommonWindow::postpone();
    if (Ref<AreaContainer> old = std::exchange(areaContainer, nullptr))
        old->free();
    if (Ref<PVPAreaContainer> old = std::exchange(pvpContainer, nullptr))
        old->free();
    freeLevel();
}

void MainContainer::toArea(UserArea* userArea, AreaEntry entry)
{
    if (isLoading())
        return;
    Ref<UserArea> wanted(userArea ? userArea : lastArea());
    if (!wanted) {
        log("ERROR: no land to show");
        return entry.callback();
    }
    if (areaContainer && areaContainer->getUserArea() == wanted.get())
        return entry.callback();

    AreaSwitch way{.userArea = wanted,
                   .entry = entry,
                   .lastUserMap = *AreaContainer::lastUserMap,
                   .lastMonster = *AreaContainer::lastMonster,
                   .isFirstLoad = preloader != nullptr};
    OffersController::resetIdleTime();
    if (entry.needPreloader)
        curtain = MapPreloader::ofCommon(inThisLoad([this, way] { changeArea(way); }));
    else
        changeArea(way);
    Game::getUser()->getOffers()->updateAdOffer();
}

void MainContainer::changeArea(const AreaSwitch& way)
{
    hudContainer->setTouchable(true);
    AreaSwitch next = way;
    next.fromLevel = inGame();
    freeLevel();
    freeAreas();
    hudContainer->beforeToArea();
    setGenerateHitMask(true);
    const Area& area = *way.userArea->getArea();
    loadScreen(area.getResourcesToLoad(), area.getAnimNames(), inThisLoad([this, next] { showArea(next); }));
}

void MainContainer::showArea(const AreaSwitch& way)
{
    areaContainer = make<AreaContainer>(*way.userArea, way.entry.wasWin);
    if (curtain)
        openCurtain(inThisLoad([this, way] { arrive(way); }));
    else
        arriveWithoutCurtain(way);

    const Area& area = *way.userArea->getArea();
    Game::getUser()->getSettings()->setLastAreaId(area.getId());
    addChildAt(*areaContainer, 0);
    // Who plays again has the level's window open already.
    if (windowContainer->isBlurWindowOnStage())
        ScreenBlur::show();
    hudContainer->toArea();
    Game::getSoundController()->playMusic();
    Game::getUser()->getQuests()->onChangeArea(area);
    setGenerateHitMask(false);
}

void MainContainer::arriveWithoutCurtain(const AreaSwitch& way)
{
    UserData::LEVELUP_POPUP_ENABLE();
    *AreaContainer::lastMonster = nullptr;
    if (way.isFirstLoad && way.entry.callback)
        return way.entry.callback();
    Game::getQuestsController()->autoCompleteQuests().then(inThisLoad([callback = way.entry.callback] {
        GameEventDropForLevelWinWindow::checkWindows();
        callback();
    }));
}

// One window after the other, and the offers last.
void MainContainer::arrive(const AreaSwitch& way)
{
    if (!way.fromLevel)
        Game::getUser()->getAds()->showAd(UserAdType::CHANGE_AREA);
    const bool wasLevelUp = UserData::wasLevelUp();
    Game::getQuestsController()
        ->autoCompleteQuests(false)
        .then(inThisLoad([] { return GameEventDropForLevelWinWindow::checkWindows(); }))
        .then(inThisLoad([] {
            Game::getGameEventController()->toArea();
            UserData::LEVELUP_POPUP_ENABLE();
            return UserData::checkLevelUps();
        }))
        .then(inThisLoad([wasLevelUp] {
            return wasLevelUp ? Mobile::getInstance()->showRateUs() : Promise<>::resolved();
        }))
        .then(inThisLoad([this, way] { return showMonsterTutor(way); }))
        .then(inThisLoad(
            [way] { return Game::getTutorControlelr()->checkPhenomenTutor(way.lastUserMap.get()); }))
        .then(inThisLoad([this, way] { onArrived(way); }));
}

Promise<> MainContainer::showMonsterTutor(const AreaSwitch& way)
{
    if (!areaContainer)
        return Promise<>::resolved();
    auto updateMap = [this, way] {
        if (areaContainer && way.lastUserMap && way.entry.wasWin)
            areaContainer->updateMap(*way.lastUserMap, true);
        *AreaContainer::lastMonster = nullptr;
    };
    return Game::getTutorControlelr()->checkMonsterTutor(*areaContainer).then(inThisLoad(updateMap));
}

void MainContainer::onArrived(const AreaSwitch& way)
{
    way.entry.callback();
    Game::getCollectionsController()->tellFilledInLevel();
    offerOnMap(way);
}

void MainContainer::offerOnMap(const AreaSwitch& way)
{
    // Not where the last window led into a level.
    auto offer = [this, way] {
        if (!inArea())
            return;
        // The player is being led to a place, whose window waits for the server.
        if (Game::isTouchLocked())
            return offerOnMap(way);
        Game::getOffersController()->onToArea(way.lastUserMap.get(), way.entry.wasWin);
        CommonWindow::resume();
    };
    after(AFTER_ARRIVAL, inThisLoad([offer] { AnimHelper::waitForAllWindowsClosed(Callback(offer)); }));
}

void MainContainer::startGame(LevelStart start)
{
    if (isLoading())
        return;
    const UserOfferLevels* offer = start.userMap ? start.userMap->getOffer() : nullptr;
    const int offerId = offer ? offer->getId() : 0;
    auto enter = [=, this] {
        if (start.fromEditor)
            playLevel(start, offerId, {});
        else
            askForLevel(start, offerId);
    };
    curtain = MapPreloader::ofLevel(inThisLoad(enter));
    // The level's own, and what lies below it: that would lie on the board.
    windowContainer->closeAll();
}

void MainContainer::askForLevel(const LevelStart& start, int offerId)
{
    Queries::LevelEntry entry{.mapId = start.userMap ? start.userMap->getMapId() : 0,
                              .userMonster = start.userMonster.get(),
                              .adBoost = start.adBoost.get(),
                              .offerId = offerId};
    for (const Ref<Item>& boost : start.boosts)
        entry.boosts.push_back(boost.get());
    Queries::gameStart(entry,
                       inThisLoad([=, this](const Value& reply) { onLevelStarted(start, offerId, reply); }));
}

void MainContainer::onLevelStarted(LevelStart start, int offerId, const Value& reply)
{
    // An older record of the level may be there, which the server didn't allow.
    if (reply["error"].isSet())
        return refuseLevel();
    *GameFindObject::curMonster = nullptr;
    const Levels& levels = *Game::getStaticData()->getLevels();
    if (start.userMap) {
        start.level = Ref(levels.getById(start.userMap->getLevel()));
    } else if (start.userMonster) {
        start.userMonster->setLevel(reply["level_data"]["id"].toInt());
        start.level = Ref(levels.getById(start.userMonster->getLevel()));
        *GameFindObject::curMonster = start.userMonster->getMonster();
    }
    if (start.level)
        start.level->setDifficulty(start.difficulty);
    playLevel(std::move(start), offerId, Items::parseItemCount(reply["user"]["one_try_event"]));
}

void MainContainer::playLevel(LevelStart start, int offerId, const ItemCounts& oneTryItems)
{
    if (!start.level) {
        int id = start.userMonster ? start.userMonster->getLevel() : 0;
        log("FATAL ERROR: level not found " + std::to_string(start.userMap ? start.userMap->getLevel() : id));
        return refuseLevel();
    }
    hudContainer->setTouchable(true);
    freeContainersForGame();
    if (start.adBoost)
        start.boosts.push_back(start.adBoost);
    // The pieces of the first board ask for it.
    gameContainer = make<GameContainer>(start);
    gameContainer->setOfferId(offerId);
    gameContainer->startGame();
    gameContainer->setOneTryEventItems(oneTryItems);
    if (start.adBoost)
        gameContainer->getController()->getStats()->addAdBoost(*start.adBoost);
    attachLevel();
    openCurtain(inThisLoad([this] { onLevelShown(); }));
}

// The map is still there.
void MainContainer::refuseLevel()
{
    openCurtain(Callback([] { InfoWindow::ofOk($("error_"), $("serverNotAvailable")); }));
}

void MainContainer::attachLevel()
{
    addChildAt(*gameContainer, 0);
    hudContainer->toGame();
}

void MainContainer::onLevelShown()
{
    if (!gameContainer)
        return;
    gameContainer->startGameAnimation();
    Game::getGameEventController()->toGame(gameContainer->getController()->getLevel());
    Game::getSoundController()->playMusic();
}

void MainContainer::toPVP(PVPEntry entry)
{
    if (isLoading())
        return;
    if (inPVPArea())
        return entry.callback();
    auto change = [this, entry] {
        hudContainer->setTouchable(true);
        freeLevel();
        freeAreas();
        setGenerateHitMask(true);
        const Callback<> load = inThisLoad([this, entry] { loadPVP(entry); });
        entry.needJoin ? Game::getUser()->getPVP()->joinRoom(load) : load();
    };
    curtain = MapPreloader::ofPVP(inThisLoad(change));
}

void MainContainer::loadPVP(const PVPEntry& entry)
{
    loadScreen(PVPAreaContainer::getResourcesToLoad(), PVPAreaContainer::getAnimNames(),
               inThisLoad([this, entry] { showPVP(entry); }));
}

void MainContainer::showPVP(const PVPEntry& entry)
{
    pvpContainer = make<PVPAreaContainer>();
    if (entry.wasState != 0)
        pvpContainer->animate(entry.win, entry.wasState, entry.wasState);
    addChildAt(*pvpContainer, 0);
    hudContainer->toPVPArea();
    Game::getSoundController()->playMusic();
    setGenerateHitMask(false);
    openCurtain(inThisLoad([this, entry] {
        if (entry.wasState != 0 && pvpContainer)
            pvpContainer->animate(entry.win, entry.wasState, entry.curState);
        hudContainer->onLoaderOut();
    }));
    Game::getGameEventController()->toPVPArea();
    UserData::LEVELUP_POPUP_ENABLE();
    entry.callback();
}

// At once: each level takes the place of the one before.
GameContainer* MainContainer::startPVPLevel(PVPFightController& fight)
{
    freeContainersForGame();
    gameContainer = make<GameContainer>(LevelStart{.level = Ref(fight.getCurrentLevel())});
    gameContainer->startGamePVP(fight);
    attachLevel();
    onLevelShown();
    return gameContainer.get();
}

void MainContainer::toEditor(GameStats* lastStats)
{
    if (BUILD_MOBILE)
        return;
    if (Ref<AreaContainer> old = std::exchange(areaContainer, nullptr))
        old->free();
    hudContainer->setTouchable(false);
    GameEditor::init(lastStats);
}

}
