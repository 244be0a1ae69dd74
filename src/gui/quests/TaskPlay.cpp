#include "gui/quests/TaskPlay.h"

#include "controllers/BankController.h"
#include "controllers/BuffsController.h"
#include "controllers/CollectionsController.h"
#include "controllers/FortuneWheelController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "game/area/AreaContainer.h"
#include "global/controllers/MainController.h"
#include "global/mobile/Mobile.h"
#include "global/viral/Viral.h"
#include "gui/containers/MainContainer.h"
#include "gui/quests/QuestsController.h"
#include "gui/quests/TaskWays.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/bank/BankWindow.h"
#include "localization/Localization.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Social.h"
#include "staticData/areas/Area.h"
#include "staticData/items/Items.h"
#include "staticData/phenomenons/Phenomen.h"
#include "staticData/quests/Task.h"
#include "userData/UserData.h"
#include "userData/areas/UserAreas.h"
#include "userData/maps/UserMaps.h"
#include "userData/monsters/UserMonster.h"
#include "userData/offers/UserOffers.h"
#include "userData/quests/UserQuests.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {

namespace {

// Seconds from leaving for the community's page until that counts.
constexpr double GROUP_VISIT_TIME = 5;

UserQuests& book()
{
    return *Game::getUser()->getQuests();
}

}

TaskPlay::TaskPlay(UserQuestTask& task, Callback<> hide)
    : userTask(&task), task(*task.getTask()), hide(std::move(hide))
{
    if (AreaContainer* screen = Game::getMainContainer()->getAreaContainer())
        here = screen->getUserArea();
}

bool TaskPlay::start()
{
    if (!here)
        return false;
    // Nothing else helps before its land is open.
    if (TaskWays::needsMonster(task) && !TaskWays::monsterArea(task))
        return false;
    return toCollection() || toPlaceOfType() || toNeededMap() || toPortal();
}

bool TaskPlay::toCollection()
{
    Collection* collection = TaskWays::collection(task);
    if (!collection)
        return false;
    hide();
    Game::getCollectionsController()->showWindow(collection);
    return true;
}

bool TaskPlay::toPlaceOfType()
{
    auto leave = [this](auto open) {
        hide();
        open();
        return true;
    };
    switch (task.getType()) {
    case TaskType::MONSTER:
    case TaskType::MONSTER_ITEMS:
        return TaskWays::needsMonster(task) && toMonster();
    case TaskType::USE_ITEM:
        return useItem();
    case TaskType::PHENOMEN:
        return toPhenomenon();
    case TaskType::INVITE_FRIEND:
        return invite();
    case TaskType::SHARE:
        return share();
    case TaskType::GROUP_VISIT:
        return visitGroup();
    case TaskType::COLLECT_PVP_SCORE:
        Game::getMainContainer()->toPVP({});
        hide();
        return true;
    case TaskType::COMPLETE_COMMUNITY_TASK:
        return leave([] { GlobalRacing::showRacingWindow(); });
    case TaskType::OPEN_DAILY_CHEST:
        return leave([] { Game::getBankController()->showBank(BankWindow::TAB_TREASURY); });
    case TaskType::PLAY_LOTTERY:
        return leave([] { Game::getFortuneWheelController()->showWindow(); });
    case TaskType::CHANGE_MAP_MODE:
    case TaskType::USE_GAME_OBJECT:
    case TaskType::COLLECT_STARS:
        return toFirstMap();
    default:
        return false;
    }
}

// Places

bool TaskPlay::toNeededMap()
{
    const QuestMap* needMap = task.getNeedMap();
    if (!needMap || task.getType() == TaskType::PHENOMEN)
        return false;
    const Map& map = *needMap->getMap();
    const UserData& user = *Game::getUser();
    const bool isOffer = user.getOffers()->getOfferByMap(map) != nullptr;
    UserArea* target = isOffer ? here : user.getAreas()->getById(map.getArea()->getId());
    UserMap* userMap = user.getMaps()->getById(map.getId());
    if (!target || !userMap)
        return false;

    if (target != here && !target->isEnabled()) {
        InfoWindow::ofOk($("attention"), $("no_area_desc", map.getName(), target->getArea()->getName()));
        return true;
    }
    const bool isAsItIs = isOffer || !userMap->isEnabled() || needMap->getMode() == userMap->getMode();
    MapMode* mode = isAsItIs ? nullptr : needMap->getMode();
    if (target == here) {
        enter(*userMap, mode, hide);
        return true;
    }
    travel(*target, Callback(Game::getQuestsController(),
                             [play = *this, userMap = Ref(userMap), mode = Ref(mode)]() mutable {
                                 play.enter(*userMap, mode.get(), {});
                             }));
    hide();
    return true;
}

bool TaskPlay::toPortal()
{
    const bool isPortal = task.getType() == TaskType::PORTAL && TaskWays::hasItem(task);
    if (!isPortal && task.getType() != TaskType::GO_TO_AREA)
        return false;
    const Area* area = task.getArea();
    UserArea* target = area ? Game::getUser()->getAreas()->getById(area->getId()) : nullptr;
    if (target)
        travel(*target, Callback(Game::getQuestsController(), [] {
            if (AreaContainer* screen = Game::getMainContainer()->getAreaContainer())
                screen->targetToPortal();
        }));
    hide();
    return true;
}

bool TaskPlay::toMonster()
{
    UserMonster* monster = TaskWays::monster(task);
    if (!monster)
        return false;
    UserArea& area = *TaskWays::monsterArea(task);
    const bool isHere = &area == here;
    const Callback<> onStartShow = isHere ? hide : Callback<>();
    travel(area,
           Callback(Game::getQuestsController(), [userTask = userTask, monster = Ref(monster), onStartShow] {
               Game::getMainController()->monsterInfo(*monster, userTask.get(), {.onStartShow = onStartShow});
           }));
    if (!isHere)
        hide();
    return true;
}

bool TaskPlay::toPhenomenon()
{
    Phenomen* phenomenon = task.getNeedPhenomenon();
    const QuestMap* needMap = task.getNeedMap();
    UserMap* userMap = needMap ? Game::getUser()->getMaps()->getById(needMap->getMap()->getId())
                               : here->getMapWidthPhenomen(phenomenon);
    if (!userMap || !userMap->isEnabled())
        return false;
    enter(*userMap, phenomenon ? phenomenon->getMode() : MapMode::ALL_PHENOMS->get(), hide);
    return true;
}

bool TaskPlay::toFirstMap()
{
    if (here->getMaps().empty())
        return false;
    enter(*here->getMaps().front(), nullptr, hide);
    return true;
}

void TaskPlay::enter(UserMap& userMap, MapMode* mode, Callback<> onStartShow)
{
    Game::getMainController()->toMap(userMap, mode, userTask.get(), {.onStartShow = std::move(onStartShow)});
}

void TaskPlay::travel(UserArea& area, Callback<> onArrived)
{
    Game::getMainContainer()->toArea(&area, {.callback = std::move(onArrived)});
}

// Things to do elsewhere

bool TaskPlay::useItem()
{
    if (!TaskWays::hasItem(task))
        return false;
    const Item& item = *task.getNeedItem();
    if (!Items::isBuff(item))
        return toFirstMap();
    hide();
    Game::getBuffsController()->showWindow(item.getType());
    return true;
}

bool TaskPlay::asksForNetwork()
{
    return BUILD_MOBILE && !Social::isLogged();
}

bool TaskPlay::invite()
{
    if (!asksForNetwork())
        Viral::invite();
    hide();
    if (asksForNetwork())
        Mobile::getSocialConnector()->showMobileChooseWindow();
    book().onInviteFriend();
    return true;
}

bool TaskPlay::share()
{
    if (asksForNetwork()) {
        hide();
        Mobile::getSocialConnector()->showMobileChooseWindow();
        book().onShareAboutGame();
    } else {
        Viral::shareAboutGame();
        book().onShareAboutGame();
        hide();
    }
    return true;
}

bool TaskPlay::visitGroup()
{
    hide();
    Viral::community();
    after(GROUP_VISIT_TIME, Callback(&book(), &UserQuests::onGroupVisited));
    return true;
}

}
