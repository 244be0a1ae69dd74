#include "gui/windows/gameWindows/MapLockedWindow2.h"

#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/controllers/MainController.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/hint/Hint.h"
#include "gui/windows/gameWindows/NewLocationWindow2.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/display/Filter.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMap.h"
#include "userData/quests/UserQuestTask.h"

namespace quenbrook {

namespace {

int owned(const Item& item)
{
    return Game::getUser()->getItems()->getCount(&item);
}

}

Ref<MapLockedWindow2> MapLockedWindow2::of(UserMap& userMap, UserQuestTask* task)
{
    auto window = make<MapLockedWindow2>(Ref(&userMap), Ref(task));
    window->showWithPicture(*userMap.getMap());
    window->coverPicture();
    return window;
}

MapLockedWindow2::MapLockedWindow2(Ref<UserMap> userMap, Ref<UserQuestTask> task)
    : LocationWindow("level_locked_content_new", "lvl_up"), userMap(std::move(userMap)), task(std::move(task))
{
}

MapLockedWindow2::~MapLockedWindow2() = default;

Ref<ServerLogsParams> MapLockedWindow2::getLogParams() const
{
    Ref<ServerLogsParams> params = LocationWindow::getLogParams();
    if (params)
        params->addUserMapToParams(*userMap);
    return params;
}

void MapLockedWindow2::onMade()
{
    LocationWindow::onMade();
    drawReason();
    drawKey();
    if ((lockAnim = $anim("lock", {}, "open"))) {
        lockAnim->stop();
        center->need<Clip>("lock").addChild(lockAnim);
    }
}

void MapLockedWindow2::coverPicture()
{
    greyPicture = addPicture(*userMap->getMap());
    greyPicture->setFilter(ButtonClipOver::SEPIA_FILTER());
}

void MapLockedWindow2::drawReason()
{
    const Map& map = *userMap->getMap();
    const Item* key = map.getOpenItem();
    ClipText& reason = getContent().need<ClipText>("txt_desc");
    ClipText& name = center->need<ClipText>("txt_name");
    name.setShrinkingText(map.getName());
    okButton->setOnClickCallback(Callback(this, [this] { hide(); }));
    if (Game::getUser()->getLevel() < map.getOpenLevel())
        return reason.setShrinkingText($("level_locked", map.getOpenLevel()));
    reason.setShrinkingText($("unlockDesc"));
    if (key && owned(*key) > 0) {
        name.setShrinkingText($("use_item"));
        okButton->setOnClickCallback(Callback(this, &MapLockedWindow2::openMap));
    } else if (key && key->getResultOfCollection()) {
        reason.setShrinkingText($("unlockByCollectionDesc"));
        name.setShrinkingText($("chargeCollection"));
    }
}

void MapLockedWindow2::drawKey()
{
    const Map& map = *userMap->getMap();
    Clip& cell = center->need<Clip>("item");
    Item* key = map.getOpenItem();
    cell.setVisible(key && Game::getUser()->getLevel() >= map.getOpenLevel());
    if (!cell.visible())
        return;
    cell.need<Clip>("icon").addChild(key->getIcon(1.5));
    Hint::headerTextHint(&cell, key->getName(), key->getDescription());
}

void MapLockedWindow2::onBarShown()
{
    unlockWindow();
    showAlpha();
    if (lockAnim)
        lockAnim->playSequence({"open", "idle"});
    after(0.2, Callback([] { Game::getSoundController()->playMapLockedWindowTitleShow(); }));
    showClip(*okButton).then(Callback(this, [this] {
        if (!clicked)
            Game::getTutorControlelr()->onMapLockedWindowShow(*this);
    }));
}

// The key

void MapLockedWindow2::openMap()
{
    clicked = true;
    Game::getTutorControlelr()->removeTutorArrow();
    if (owned(*userMap->getMap()->getOpenItem()) < 1)
        return;
    lockWindow();
    constexpr int withItem = -1;
    Game::getMainController()->unlockMapForItem(*userMap, withItem,
                                                Callback(this, &MapLockedWindow2::onMapUnlock));
}

void MapLockedWindow2::onMapUnlock()
{
    // The server refused.
    if (!userMap->isEnabled())
        return unlockWindow();
    setOnWindowClick(Callback(this, &MapLockedWindow2::goOn));
    playUnlock();
}

void MapLockedWindow2::playUnlock()
{
    Game::getSoundController()->playChestOpen();
    if (lockAnim) {
        lockAnim->gotoAndPlay("unlock", 1);
        lockAnim->setOnComplete(Callback(this, &MapLockedWindow2::goOn));
    } else {
        after(2, Callback(this, &MapLockedWindow2::goOn));
    }
    tween(center->need("item"), 0.4).delay(0.6).scale(0).alpha(0).start();
    after(1.2, Callback([] { Game::getSoundController()->playMapLockedWindowLockUnlocked(); }));
    tween(greyPicture, 0.5).delay(1.5).alpha(0).start();
}

void MapLockedWindow2::goOn()
{
    // Both a tap and the lock's end lead here.
    if (!isShown() || std::exchange(hasGoneOn, true))
        return;
    Ref<NewLocationWindow2> next = NewLocationWindow2::of(*userMap, task.get());
    AnimHelper::waitForStartShow(Callback(this, [this] { hide(); }), next.get());
}

}
