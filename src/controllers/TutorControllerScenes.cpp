#include "controllers/TutorController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "game/area/AreaContainer.h"
#include "game/area/AreaViewPort.h"
#include "game/area/monsters/MonsterClip.h"
#include "game/area/monsters/MonsterPlace.h"
#include "global/logs/Log.h"
#include "gui/components/TutorBlinds.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/Play.h"
#include "staticData/maps/Map.h"
#include "staticData/monsters/Monster.h"
#include "staticData/phenomenons/Phenomen.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/areas/UserArea.h"

#include <algorithm>

// The cut-scenes that introduce visitors of the map.

namespace quenbrook {

namespace {

// Seconds
constexpr double MONSTER_TIME = 2;
constexpr double PHENOMEN_TIME = 3;
constexpr double HUD_FADE_TIME = 1;
constexpr double ZOOM_BACK_TIME = 0.5;

// Who leads to the next step of the story gets an arrow.
constexpr int DRIADA = 2;
constexpr double ARROW_ABOVE = -50;

AreaContainer* shownArea()
{
    return Game::getMainContainer()->getAreaContainer();
}

UserSettings& settings()
{
    return *Game::getUser()->getSettings();
}

bool isDue(const MonsterPlace& place)
{
    const UserMonster* visitor = place.getUserMonster();
    return visitor && place.isNeedTutor() && !settings().wasTutorOnMonster(visitor->getMonster()->getId());
}

bool isDue(const UserMap& userMap)
{
    const Phenomen* guest = userMap.getPhenomenon();
    return guest && guest->isNeedTutor() && !settings().wasTutorOnPhenom(guest->getId());
}

Promise<> allWindowsClosed()
{
    Deferred<> closed;
    AnimHelper::waitForAllWindowsClosed(Callback([closed] { closed.resolve(); }));
    return closed.promise();
}

void fadeHud(double alpha)
{
    tween(Game::getMainContainer()->getHudContainer(), HUD_FADE_TIME).alpha(alpha).start();
}

}

// Who is due

Promise<> TutorController::checkMonsterTutor(AreaContainer& area)
{
    Promise<> scenes = Promise<>::resolved();
    for (const Ref<MonsterPlace>& place : area.getMonsterPlaces())
        if (isDue(*place))
            scenes = scenes.then(Callback(this, [this, place] { return onMonsterCome(*place); }));
    return scenes;
}

Promise<> TutorController::checkPhenomenTutor(UserMap* userMap)
{
    if (userMap)
        return onPhenomenCome(*userMap);
    Promise<> scenes = Promise<>::resolved();
    if (!shownArea())
        return scenes;
    for (const Ref<UserMap>& shown : shownArea()->getUserArea()->getMaps())
        if (isDue(*shown))
            scenes = scenes.then(Callback(this, [this, shown] { return onPhenomenCome(*shown); }));
    return scenes;
}

Promise<> TutorController::onMonsterCome(MonsterPlace& place)
{
    if (!isDue(place))
        return Promise<>::resolved();
    log("onMonsterCome place = " + std::to_string(place.getUserMonster()->getMonster()->getId()));
    return allWindowsClosed().then(
        Callback(this, [this, place = Ref(&place)] { return playMonsterScene(*place); }));
}

Promise<> TutorController::onPhenomenCome(UserMap& userMap)
{
    if (!isDue(userMap))
        return Promise<>::resolved();
    return allWindowsClosed().then(
        Callback(this, [this, userMap = Ref(&userMap)] { return playPhenomenScene(*userMap); }));
}

// The scenes. Where the map has gone meanwhile there is none, and it stays due.

Promise<> TutorController::playMonsterScene(MonsterPlace& place)
{
    AreaContainer* area = shownArea();
    if (!area || !isDue(place) ||
        std::ranges::find(area->getMonsterPlaces(), &place, &Ref<MonsterPlace>::get) ==
            area->getMonsterPlaces().end())
        return Promise<>::resolved();
    const double zoom = area->getViewPort()->getZoom();
    const int monsterId = place.getUserMonster()->getMonster()->getId();
    area->zoomToMonster(place, 1);

    auto leave = [this, place = Ref(&place), monsterId, zoom] {
        if (!place->getMonsterClip()) {
            blinds->hide();
            fadeHud(1);
            endScene();
            return Promise<>::resolved();
        }
        if (monsterId == DRIADA && shownArea() && !settings().wasTutor(UserSettings::Tutor::DRIADA))
            shownArea()->targetToClip(place->getContent(), ARROW_ABOVE);
        settings().setTutorOnMonster(monsterId);
        return openBlinds(zoom).then(Callback(this, [place] { place->onTutorPass(); }));
    };
    return closeBlinds(MONSTER_TIME).then(Callback(this, leave));
}

Promise<> TutorController::playPhenomenScene(UserMap& userMap)
{
    AreaContainer* area = shownArea();
    if (!area || !isDue(userMap))
        return Promise<>::resolved();
    const double zoom = area->getViewPort()->getZoom();
    if (!area->zoomToMap(*userMap.getMap()))
        return Promise<>::resolved();

    auto leave = [this, guest = Ref(userMap.getPhenomenon()), zoom] {
        settings().setTutorOnPhenom(guest->getId());
        return openBlinds(zoom).then(Callback(this, [guest] { guest->onTutorPass(); }));
    };
    return closeBlinds(PHENOMEN_TIME).then(Callback(this, leave));
}

Promise<> TutorController::closeBlinds(double seconds)
{
    blinds = make<TutorBlinds>();
    blinds->show();
    Game::touchLockContainers();
    fadeHud(0);
    return play(this, tween(seconds));
}

Promise<> TutorController::openBlinds(double zoom)
{
    blinds->hide();
    fadeHud(1);
    if (AreaContainer* area = shownArea())
        area->getViewPort()->zoomAndMove(zoom, std::nullopt, ZOOM_BACK_TIME);
    return play(this, tween(ZOOM_BACK_TIME)).then(Callback(this, &TutorController::endScene));
}

void TutorController::endScene()
{
    // They slide out by themselves.
    blinds = nullptr;
    Game::touchUnlockContainers();
}

void TutorController::breakScene()
{
    blinds->removeFromParent(true);
    tween(Game::getMainContainer()->getHudContainer(), 0).alpha(1).start();
    endScene();
}

}
