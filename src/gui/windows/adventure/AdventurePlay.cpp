#include "gui/windows/adventure/AdventurePlay.h"

#include "controllers/CollectionsController.h"
#include "core/Game.h"
#include "game/area/AreaContainer.h"
#include "global/controllers/MainController.h"
#include "gui/MapPreloader.h"
#include "gui/containers/MainContainer.h"
#include "gui/quests/QuestsController.h"
#include "gui/quests/TaskWays.h"
#include "staticData/areas/Area.h"
#include "staticData/items/Item.h"
#include "staticData/maps/Map.h"
#include "staticData/phenomenons/Phenomen.h"
#include "staticData/quests/Task.h"
#include "userData/UserData.h"
#include "userData/areas/UserAreas.h"
#include "userData/collections/UserCollections.h"
#include "userData/maps/UserMaps.h"
#include "userData/monsters/UserMonster.h"
#include "userData/quests/UserQuest.h"

namespace quenbrook {

AdventurePlay::AdventurePlay(UserAdventure& adventure, Callback<> hide)
    : adventure(&adventure), hide(std::move(hide))
{
    if (const UserQuest* userQuest = adventure.getUserQuest())
        userTask = Ref(userQuest->getActiveTask());
}

Collection* AdventurePlay::getReadyCollection() const
{
    const Item* item = userTask ? userTask->getTask()->getNeedItem() : nullptr;
    Collection* collection = item ? item->getResultOfCollection() : nullptr;
    return collection && Game::getUser()->getCollections()->isComplete(*collection) ? collection : nullptr;
}

void AdventurePlay::start() const
{
    if (!userTask)
        return toAdventureMap();
    Collection* collection = getReadyCollection();
    if (!collection)
        return toTask();
    hide();
    Game::getCollectionsController()->showWindow(collection);
}

void AdventurePlay::toTask() const
{
    switch (userTask->getTask()->getType()) {
    case TaskType::MONSTER_ITEMS:
        return toMonster();
    case TaskType::PHENOMEN:
        return toPhenomenon();
    case TaskType::FINISH_MAP:
    case TaskType::FIND_ITEM_ON_MAP:
        return toNeededMap();
    case TaskType::FIND_ITEM:
    case TaskType::COLLECT_ITEMS:
    case TaskType::COLLECT_ITEMS_ON_MAP:
    case TaskType::PVP_FIND_ITEM:
    case TaskType::PVP_FIND_PVE_ITEM:
    case TaskType::COLLECT_STARS:
        return toAdventureMap();
    default:
        if (!Game::getQuestsController()->onPlayClick(*userTask, hide))
            hide();
    }
}

void AdventurePlay::toMonster() const
{
    const Task& task = *userTask->getTask();
    UserMonster* monster = task.getNeedItem() ? TaskWays::monster(task) : nullptr;
    if (!monster)
        return toAdventureMap();
    travel(TaskWays::monsterArea(task),
           Callback(Game::getQuestsController(), [userTask = userTask, monster = Ref(monster), hide = hide] {
               Game::getMainController()->monsterInfo(*monster, userTask.get(), {.onStartShow = hide});
           }));
}

void AdventurePlay::toPhenomenon() const
{
    const Task& task = *userTask->getTask();
    const AreaContainer* screen = Game::getMainContainer()->getAreaContainer();
    Phenomen* phenomenon = task.getNeedPhenomenon();
    UserMap* userMap = nullptr;
    if (const QuestMap* needMap = task.getNeedMap())
        userMap = Game::getUser()->getMaps()->getById(needMap->getMap()->getId());
    else if (screen)
        userMap = screen->getUserArea()->getMapWidthPhenomen(phenomenon);
    if (!userMap || !userMap->isEnabled())
        return toAdventureMap();
    enter(*userMap, phenomenon ? phenomenon->getMode() : MapMode::ALL_PHENOMS->get());
}

void AdventurePlay::toNeededMap() const
{
    const QuestMap* needMap = userTask->getTask()->getNeedMap();
    UserMap* userMap = needMap ? Game::getUser()->getMaps()->getById(needMap->getMap()->getId()) : nullptr;
    if (!userMap)
        return toAdventureMap();
    travelAndEnter(*userMap, needMap->getMode() == userMap->getMode() ? nullptr : needMap->getMode());
}

void AdventurePlay::toAdventureMap() const
{
    if (UserMap* userMap = adventure->getUserMap())
        travelAndEnter(*userMap, nullptr);
    else
        hide();
}

void AdventurePlay::enter(UserMap& userMap, MapMode* mode) const
{
    Game::getMainController()->toMap(userMap, mode, userTask.get(), {.onStartShow = hide});
}

void AdventurePlay::travelAndEnter(UserMap& userMap, MapMode* mode) const
{
    auto onArrived = [play = *this, userMap = Ref(&userMap), mode = Ref(mode)] {
        play.enter(*userMap, mode.get());
    };
    travel(Game::getUser()->getAreas()->getById(userMap.getMap()->getAreaId()),
           Callback(Game::getQuestsController(), onArrived));
}

// The window closes behind the curtain of another land, or once the next one shows.
void AdventurePlay::travel(UserArea* area, Callback<> onArrived) const
{
    Game::getMainContainer()->toArea(area, {.callback = std::move(onArrived)});
    if (MapPreloader::getInstance())
        hide();
}

}
