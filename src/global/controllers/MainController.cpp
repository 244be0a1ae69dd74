#include "global/controllers/MainController.h"

#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/GameLoad.h"
#include "game/GameFieldController.h"
#include "game/area/AreaContainer.h"
#include "game/area/AreaViewPort.h"
#include "global/GameChecks.h"
#include "gui/components/TutorBlinds.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/quests/QuestsController.h"
#include "gui/windows/BoostAddWindowOffer2.h"
#include "gui/windows/ChooseAreaWindow.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/gameWindows/GameWinWindow2.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "gui/windows/monsters/MonsterOutWindow2.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/areas/Area.h"
#include "staticData/mapMods/MapMode.h"
#include "staticData/maps/Map.h"
#include "staticData/monsters/Monster.h"
#include "staticData/quests/Task.h"
#include "userData/UserData.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"
#include "userData/monsters/UserMonster.h"
#include "userData/quests/UserQuestTask.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

namespace {

constexpr int PORTAL_TASK = 7;

using UserQuestList = std::vector<Ref<UserQuest>>;

// The first task that the find function gives for one of the quests.
template <typename Find>
UserQuestTask* firstTask(const UserQuestList& quests, Find find)
{
    for (const Ref<UserQuest>& quest : quests)
        if (UserQuestTask* task = find(*quest))
            return task;
    return nullptr;
}

bool hasEnergyToReplay(int need, const EntryOptions& options)
{
    if (!options.replayClick || GameChecks::energy(need))
        return true;
    options.onStartShow();
    return false;
}

}

void MainController::toMap(UserMap& userMap, MapMode* needMode, UserQuestTask* needTask, EntryOptions options)
{
    if (!userMap.isEnabled()) {
        Ref<MapLockedWindow2> window = MapLockedWindow2::of(userMap, needTask);
        return AnimHelper::waitForStartShow(options.onStartShow, window.get());
    }
    if (!hasEnergyToReplay(userMap.getNeedEnergy(), options))
        return;
    // A second finger would open something below the window meanwhile.
    auto enter = [userMap = Ref(&userMap), mode = Ref(needMode), task = Ref(needTask), options,
                  lock = Game::touchLock()](const UserQuestList& quests) {
        // A task given by the caller keeps the caller's mode.
        UserQuestTask* found = task ? nullptr : firstTask(quests, [&](const UserQuest& quest) {
            return Game::getUser()->getQuests()->getTaskByMap(quest, *userMap);
        });
        Ref<GameEnterWindow2> window =
            found ? GameEnterWindow2::ofUserMap(*userMap, found->getNeedMode(), found)
                  : GameEnterWindow2::ofUserMap(*userMap, mode.get(), task.get());
        AnimHelper::waitForStartShow(options.onStartShow, window.get());
    };
    Game::getQuestsController()->activateQuestByUserMap(userMap).then(Callback(this, std::move(enter)));
}

void MainController::monsterInfo(UserMonster& userMonster, UserQuestTask* task, EntryOptions options)
{
    if (!hasEnergyToReplay(userMonster.getMonster()->getNeedEnergy(), options))
        return;
    auto enter = [userMonster = Ref(&userMonster), task = Ref(task), options,
                  lock = Game::touchLock()](const UserQuestList& quests) {
        UserQuestTask* found = task ? task.get() : firstTask(quests, [&](const UserQuest& quest) {
            return Game::getUser()->getQuests()->getTaskByMonster(quest, *userMonster);
        });
        Ref<GameEnterWindow2> window = GameEnterWindow2::ofMonster(*userMonster, found);
        AnimHelper::waitForStartShow(options.onStartShow, window.get());
    };
    Game::getQuestsController()->activateQuestByUserMonster(userMonster).then(Callback(this, std::move(enter)));
}

void MainController::startGame(UserMap* userMap, UserMonster* userMonster, const std::vector<Item*>& boosts,
                               Item* adBoost, int difficulty)
{
    int need = userMonster ? userMonster->getMonster()->getNeedEnergy() : userMap->getNeedEnergy();
    if (!GameChecks::energy(need))
        return;
    LevelStart start{.adBoost = Ref(adBoost), .difficulty = difficulty};
    if (userMonster)
        start.userMonster = Ref(userMonster);
    else
        start.userMap = Ref(userMap);
    for (Item* boost : boosts)
        start.boosts.push_back(Ref(boost));
    container.startGame(std::move(start));
}

GameFieldController* MainController::levelController() const
{
    GameContainer* screen = container.getGameContainer();
    return screen ? screen->getController() : nullptr;
}

bool MainController::isPlayingGame() const
{
    return container.inGame();
}

void MainController::onGameExit()
{
    if (GameFieldController* level = levelController())
        level->onExit();
}

void MainController::testWin(bool needSb)
{
    if (GameFieldController* level = levelController())
        level->testWin(needSb);
}

void MainController::testLose()
{
    if (GameFieldController* level = levelController())
        level->testLose();
}

void MainController::onPortalClick()
{
    UserQuestTask* task = Game::getUser()->getQuests()->getTaskByType(PORTAL_TASK);
    // Another land's portal would grow where nobody sees it.
    const Area* fed = task ? task->getTask()->getArea() : nullptr;
    if (!task || (fed && fed->getId() != container.getAreaContainer()->getAreaId()))
        return showChooseAreaWindow();
    double zoom = container.getAreaContainer()->getViewPort()->getZoom();
    container.getAreaContainer()->zoomToPortal();
    // The player's state changes later, behind the bars.
    Game::getUser()->getQuests()->questEnd(
        {task->getQuestGroupId()}, false,
        Callback(this, [this, zoom](const Value& reply) { onPortalOpened(reply, zoom); }));
}

void MainController::onPortalOpened(const Value& reply, double zoom)
{
    Ref<TutorBlinds> blinds = make<TutorBlinds>();
    blinds->show();
    tween(container.getHudContainer(), 1).alpha(0).start();
    after(1, inThisLoad([reply] { Game::getUser()->changeUserDataFromServer(reply); }));
    auto openCurtain = [this, blinds, zoom, lock = Game::touchLock()]() mutable {
        blinds->hide();
        lock.release();
        tween(container.getHudContainer(), 1).alpha(1).start();
        if (AreaContainer* area = container.getAreaContainer())
            area->getViewPort()->zoomAndMove(zoom, std::nullopt, 0.5);
    };
    after(3, inThisLoad(std::move(openCurtain)));
    after(3.5, inThisLoad([] {
              Game::getTutorControlelr()->checkPhenomenTutor(nullptr).then(
                  [] { return Game::getQuestsController()->autoCompleteQuests(); });
          }));
}

void MainController::kickPhenomen(UserMap& userMap, Callback<Callback<>> onQueryComplete)
{
    auto redraw = [this, userMap = Ref(&userMap)] {
        if (AreaContainer* area = container.getAreaContainer())
            area->updateMap(*userMap, true);
    };
    Callback<> redrawMap = Callback(this, redraw);
    Game::getUser()->getMaps()->kickPhenomen(userMap, Callback([redrawMap, onQueryComplete] {
                                                 if (onQueryComplete)
                                                     onQueryComplete(redrawMap);
                                                 else
                                                     redrawMap();
                                             }));
}

void MainController::unlockMapForItem(UserMap& userMap, int idcnt, Callback<> onMapUnlock)
{
    Game::getUser()->getMaps()->unlockMap(userMap, idcnt, std::move(onMapUnlock));
}

void MainController::unlockMapForMoney(UserMap& userMap, Callback<> onMapUnlock)
{
    constexpr int premiumMoney = -1;
    if (Game::getChecks()->money2(userMap.getMap()->getOpenMoney2()))
        unlockMapForItem(userMap, premiumMoney, std::move(onMapUnlock));
}

void MainController::showChooseAreaWindow()
{
    ChooseAreaWindow::of();
}

void MainController::showCommunityModeChooseWindow()
{
    CommunityModeChooseWindow::of();
}

void MainController::showBoostAddWindowOffer(Item& item, Callback<> onBuy, Callback<> onClose)
{
    BoostAddWindowOffer2::of(item, std::move(onBuy), std::move(onClose));
}

void MainController::showGameTargetsFailWindow(UserMap* userMap, UserMonster* userMonster, GameStats& stats,
                                               bool timers, bool wasSocialRequest,
                                               Callback<Item&, int> onPlay, Callback<> onClose)
{
    GameTargetsFailWindow2::of(userMap, userMonster, stats, timers, wasSocialRequest, std::move(onPlay),
                               std::move(onClose));
}

void MainController::showGameTargetsFailWindowOFPVP(int myScore, int foeScore, PVPFoePlayer& foe,
                                                    GameStats& stats, Callback<Item&, int> onPlay,
                                                    Callback<> onClose)
{
    GameTargetsFailWindow2::ofPVP(myScore, foeScore, foe, stats, std::move(onPlay), std::move(onClose));
}

void MainController::showGameWinWindow(UserMap& userMap, GameStats& stats, const Value& dataFromServer,
                                       Callback<> playCallback)
{
    GameWinWindow2::of(userMap, stats, dataFromServer, std::move(playCallback));
}

void MainController::showMonsterOutWindow(Monster& monster, const std::vector<Ref<ItemCount>>& foundItems,
                                          const Value& data)
{
    MonsterOutWindow2::of(monster, foundItems, data);
}

}
