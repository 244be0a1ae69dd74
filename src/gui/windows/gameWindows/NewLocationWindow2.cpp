#include "gui/windows/gameWindows/NewLocationWindow2.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "global/controllers/MainController.h"
#include "global/logs/ServerLogsParams.h"
#include "global/viral/Viral.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "localization/Localization.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/maps/Map.h"
#include "userData/UserData.h"
#include "userData/maps/UserMap.h"
#include "userData/quests/UserQuestTask.h"

namespace quenbrook {

Ref<NewLocationWindow2> NewLocationWindow2::of(UserMap& userMap, UserQuestTask* task)
{
    auto window = make<NewLocationWindow2>(Ref(&userMap), Ref(task));
    window->showWithPicture(*userMap.getMap());
    return window;
}

NewLocationWindow2::NewLocationWindow2(Ref<UserMap> userMap, Ref<UserQuestTask> task)
    : LocationWindow("new_map_content_new", "lvl_open"), userMap(std::move(userMap)), task(std::move(task))
{
}

NewLocationWindow2::~NewLocationWindow2() = default;

Ref<ServerLogsParams> NewLocationWindow2::getLogParams() const
{
    Ref<ServerLogsParams> params = LocationWindow::getLogParams();
    if (params)
        params->addMapToParams(userMap->getMapId());
    return params;
}

void NewLocationWindow2::onMade()
{
    LocationWindow::onMade();
    getContent().need<ClipText>("txt_desc").setShrinkingText($("on_new_location"));
    center->need<ClipText>("txt_name").setShrinkingText(userMap->getMap()->getName());
    center->need("item").setVisible(false);
    okButton->setOnClickCallback(Callback(this, [this] { hide(); }));
    drawShare();
}

void NewLocationWindow2::drawShare()
{
    share->setAlpha(0);
    share->setVisible(Game::getUser()->isViralAvailable());
    share->need<ClipText>("share_text").setShrinkingText($("share"));
    DisplayObject& tick = share->need("checker.check");
    tick.setVisible(Game::getUser()->getLevel() < Settings::firstViralLevels);
    share->need<Clip>("checker").setOnClickCallback(
        Callback(this, [&tick] { tick.setVisible(!tick.visible()); }));
}

void NewLocationWindow2::onStageResize()
{
    LocationWindow::onStageResize();
    share->setX((contentArea().x - share->width()) / 2);
}

void NewLocationWindow2::onBarShown()
{
    Game::getSoundController()->mapOpen();
    if (sparks)
        sparks->playSequence({"open", "idle"});
    unlockWindow();
    showAlpha();
    showClip(*okButton);
    after(0.2, Callback(this, [this] { showAlpha(share.get()); }));
}

// First the news, then the window before the level; this one goes when that shows.
void NewLocationWindow2::realHide(bool sound)
{
    if (Game::getMainContainer()->getWindowContainer()->isClosingAll())
        return LocationWindow::realHide(sound);
    lockWindow();
    Callback<> leave = Callback(this, [this, sound] { LocationWindow::realHide(sound); });
    Callback<> goOn = Callback(this, [this, leave] { enter(leave); });
    if (share->visible() && share->need("checker.check").visible())
        Viral::newMap(*userMap->getMap(), goOn);
    else
        goOn();
}

void NewLocationWindow2::enter(Callback<> onEntered)
{
    // There the tutorial leads on. And a game that starts anew closes all windows after its map.
    if (userMap->getMapId() == Map::LIBRARY || !Game::getMainContainer()->inArea())
        return onEntered();
    Game::getMainController()->toMap(*userMap, nullptr, task.get(), {.onStartShow = onEntered});
}

}
