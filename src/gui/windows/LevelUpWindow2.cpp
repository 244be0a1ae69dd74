/*
 * Celebrates a new level with an emblem, a text, up to three prizes and an offer to share. onMade
 * builds everything with the animations stopped, the parts transparent and the window locked.
 * onShow then starts a chain in which each step leads to the next: shades, emblem, showParts,
 * showPrizes and at last the button. Closing runs the caller's callback, after the sharing if the
 * tick is set, and may go on to an offer for the level.
 */
#include "gui/windows/LevelUpWindow2.h"

#include "controllers/OffersController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/ServerLogsParams.h"
#include "global/mobile/Mobile.h"
#include "global/viral/Viral.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/Upright.h"
#include "localization/Localization.h"
#include "otherutils/NextFrame.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/userLevels/GameLevels.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <set>

namespace quenbrook {

namespace {

constexpr size_t MOST_PRIZES = 3;
constexpr double ICON_SCALE = 2;
constexpr double EMBLEM_Y = 400;
constexpr double TEXT_Y = 752;
constexpr double PRIZES_Y = 894;
constexpr double SHARE_TO_BOTTOM = 88;
// Seconds
constexpr double EMBLEM_TIME = 0.7;
constexpr double PRIZE_STEP = 0.16;

// Two types count as a whole; the listed ids count whatever their type is.
bool isPrize(const Item& item)
{
    static const std::set<int> OTHERS{5367, 5368};
    return item.getType() == "boost" || item.getType() == "addmoves" || OTHERS.contains(item.getId());
}

}

void LevelUpWindow2::of(int level, const Value& drop, Callback<> onClose)
{
    // The level has to be in the static data, as the result is dereferenced.
    const GameLevel* reached = Game::getStaticData()->getGameLevels()->getGameLevelById(level);
    make<LevelUpWindow2>(*reached, drop, std::move(onClose))->show(true, 0);
    Mobile::onLevelUp(level);
}

LevelUpWindow2::LevelUpWindow2(const GameLevel& gameLevel, Value drop, Callback<> onClose)
    : ShadeWindow($clip("levelup_content_new")),
      gameLevel(gameLevel),
      drop(std::move(drop)),
      onClose(std::move(onClose))
{
}

LevelUpWindow2::~LevelUpWindow2() = default;

void LevelUpWindow2::onMade()
{
    ShadeWindow::onMade();
    part<ClipText>("level.level")->setShrinkingText(std::to_string(gameLevel.getLevel()));
    part<ClipText>("txt_desc_new")->setShrinkingText($("newLevelDesc"));
    description->alignPivot();
    // Moving by the pivot keeps the text where it was: at 100 with a pivot of 200 it goes to 300.
    // showParts can then scale it about that pivot, and onStageResize adds pivotY for the same
    // reason.
    description->moveTo({description->x() + description->pivotX(), description->y() + description->pivotY()});
    part<ClipText>("share_container.share_text")->setShrinkingText($("share"));
    for (DisplayObject* later :
         std::initializer_list<DisplayObject*>{level.get(), description.get(), share.get(), btnOk.get()})
        later->setAlpha(0);

    anim = $anim("level_up", {}, "idle");
    anim->playSequence({"idle", "idle_stop"});
    // The sequence is only set up here; onShow plays it once the shades are there.
    anim->stop();
    part<Clip>("anim")->addChild(anim);
    sparks = $anim("lvl_up", {}, "open");
    sparks->playSequence({"open", "idle"});
    sparks->stop();
    part<Clip>("sparks_anim")->addChild(sparks);
    part("sparks_anim")->setTouchable(false);

    btnOk->setOnClickCallback(Callback(this, [this] { hide(); }));
    Ref<DisplayObject> tick = part("share_container.checker.check");
    // The tick's visibility is the choice itself: it starts out set on the early levels, a click
    // turns it over, and realHide reads it.
    tick->setVisible(gameLevel.getLevel() < Settings::firstViralLevels);
    part<Clip>("share_container.checker")->setOnClickCallback(Callback(this, [tick] {
        tick->setVisible(!tick->visible());
    }));
    share->setVisible(Game::getUser()->isViralAvailable());
    addPrizes();
    lockWindow();
}

void LevelUpWindow2::addPrizes()
{
    const Items& catalogue = *Game::getStaticData()->getItems();
    int soft = 0, premium = 0;
    Ref<ItemCount> boost;
    // Money is told apart from the rest by the catalogue's items. Only one boost is kept, the last
    // one found, and anything else in the drop isn't shown.
    for (const Ref<ItemCount>& entry : UserItems::getDroppedItemsFromObject(drop)) {
        if (entry->getItem() == catalogue.getMoney1Item())
            soft = entry->getCount();
        else if (entry->getItem() == catalogue.getMoney2Item())
            premium = entry->getCount();
        else if (isPrize(*entry->getItem()))
            boost = entry;
    }
    // A fixed order, and nothing for a count of 0. The energy comes from the level, not from the
    // drop.
    for (auto [icon, count] :
         {std::pair{"Money1", soft}, {"Money2", premium}, {"Energy", gameLevel.getEnergy()}})
        if (count > 0) {
            Ref<Clip> clip = $clip(icon);
            clip->setScale(ICON_SCALE);
            addPrize(clip, count);
        }
    // The boost takes a cell that is left over: with both kinds of money and energy there is none,
    // without the energy it is the third.
    if (boost && prizes.size() < MOST_PRIZES)
        addPrize(boost->getItem()->getIcon(ICON_SCALE), boost->getCount());
}

void LevelUpWindow2::addPrize(Ref<Clip> icon, int count)
{
    Ref<Clip> cell = $clip("level_up_prize_new");
    cell->need<Clip>("icon").addChild(icon);
    cell->need<ClipText>("text").setShrinkingText("+" + std::to_string(count));
    // Only the icon and the text are hidden, since showPrizes brings in just these two.
    cell->need("icon").setAlpha(0);
    cell->need("text").setAlpha(0);
    // The row's width so far is where the next cell starts, so it must be read before the cell is
    // added.
    cell->setX(items->width());
    items->addChild(cell);
    prizes.push_back(cell);
}

void LevelUpWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    for (const char* name : {"level", "txt_desc_new", "anim", "sparks_anim"})
        part(name)->setX(area.x / 2);
    // One shift for the emblem, the text and the prizes keeps the distances between them.
    const double lower = loweredMiddle(area);
    part("anim")->setY(EMBLEM_Y + lower);
    part("level")->setY(EMBLEM_Y + 4 + lower);
    description->setY(TEXT_Y + description->pivotY() + lower);
    items->setY(PRIZES_Y + lower);
    // Centres the row by its real bounds, whatever its origin: with their centre at 420 in an area
    // 1000 wide it moves by 80. Running it again moves nothing.
    items->setX(items->x() + area.x / 2 - items->getBounds(&getContent()).center().x);
    part("sparks_anim")->setY(area.y / 2);
    // The larger ratio wins, so that the sparks fill both directions: 1800 by 650 gives a scale of
    // 2.
    sparks->setScale(std::max(area.x / 900, area.y / 650));
    share->setY(area.y - SHARE_TO_BOTTOM);
    arrangeOkBtn(*btnOk);
}

// Showing

void LevelUpWindow2::onShow()
{
    showShades().then(Callback(this, [this] {
        anim->play();
        sparks->play();
        after(EMBLEM_TIME, Callback(this, &LevelUpWindow2::showParts));
    }));
}

void LevelUpWindow2::showParts()
{
    unlockWindow();
    showClip(*level);
    tween(description, 0.5)
        .alpha(0, 1)
        .scale(0.2, 1)
        .y(description->y() - 100, description->y())
        .onComplete(Callback(this, &LevelUpWindow2::showPrizes))
        .start();
}

void LevelUpWindow2::showPrizes()
{
    double begin = 0;
    for (const Ref<Clip>& cell : prizes) {
        auto& icon = cell->need("icon");
        // Each icon shoots past its size to 1.4, dips to 0.78 and settles at 1. That takes 0.63
        // seconds, but the next starts after 0.16, so they overlap.
        Timeline()
            .append(tween(icon, 0.31).alpha(0, 1).scale(0.15, 1.4))
            .append(tween(icon, 0.16).scale(0.78).ease(quadInOut))
            .append(tween(icon, 0.16).scale(1))
            .delay(begin)
            .play();
        tween(cell->need("text"), 0.25).alpha(1).delay(begin).start();
        begin += PRIZE_STEP;
    }
    // Counts from the start of the last icon's slot: three prizes give 0.48 seconds, while that
    // icon is still moving. With no prizes the button comes at once.
    after(begin, Callback(this, [this] {
              showClip(*btnOk);
              tween(share, 0.7).alpha(1).delay(0.2).start();
          }));
}

// Closing

void LevelUpWindow2::realHide(bool sound)
{
    // Both answers are read while the window still has its parts. A tick in a share block that
    // isn't visible doesn't count.
    const bool needShare = share->visible() && part("share_container.checker.check")->visible();
    const bool leadsOn = Game::isLoaded() && !Game::getMainContainer()->getWindowContainer()->isClosingAll();
    // The window is gone by then.
    Callback<> goOn = Callback([onClose = onClose, number = gameLevel.getLevel(), leadsOn] {
        // The caller's callback runs in any case. The offer follows two frames later, and only if
        // the game is loaded and the windows aren't all being closed.
        onClose();
        if (leadsOn)
            NextFrame::call(2, Callback([number] { Game::getOffersController()->showOfferOnLevel(number); }));
    });
    ShadeWindow::realHide(sound);
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::LEVEL_UP));
    // With sharing, the rest is handed over to be called from there; otherwise it runs right away,
    // after the event.
    if (needShare)
        Viral::levelUp(goOn);
    else
        goOn();
}

// Names

std::string LevelUpWindow2::getWindowNameForReward() const
{
    // The level is part of the name, so that each level has a name of its own.
    return getClassName() + "_" + std::to_string(gameLevel.getLevel());
}

Ref<ServerLogsParams> LevelUpWindow2::getLogParams() const
{
    Ref<ServerLogsParams> params = ShadeWindow::getLogParams();
    params->addUserLevel();
    return params;
}

}
