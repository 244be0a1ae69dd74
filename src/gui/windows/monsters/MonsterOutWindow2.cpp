#include "gui/windows/monsters/MonsterOutWindow2.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/logs/ServerLogsParams.h"
#include "global/viral/Viral.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/findItemsContainer/FindItemsContainer.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/Upright.h"
#include "gui/windows/offers/NoAdButton.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/ImageLoader.h"
#include "platform/controls/List.h"
#include "platform/display/Quad.h"
#include "platform/runtime/Clock.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "staticData/monsters/Monster.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/drops/DelayDrop.h"

namespace quenbrook {

namespace {

const UserAdType& AD_TYPE = UserAdType::AD_DOUBLE_REWARD_MONSTER;

// In the content's units.
constexpr Point PICTURE{1000, 671};
constexpr double FIND_WIDTH = 200;
constexpr double FIND_HEIGHT = 120;
constexpr double CENTER_TOP = 284;

// Currencies stand in the title.
ItemCounts withoutPrize(const ItemCounts& found)
{
    const Items& items = *Game::getStaticData()->getItems();
    ItemCounts result;
    for (const Ref<ItemCount>& entry : found)
        if (entry->getItem() != items.getExpItem() && entry->getItem() != items.getMoney1Item())
            result.push_back(make<ItemCount>(Ref(entry->getItem()), 0));
    return result;
}

}

void MonsterOutWindow2::of(Monster& monster, const ItemCounts& foundItems, const Value& data)
{
    auto window = make<MonsterOutWindow2>(monster, foundItems, data);
    window->takePlace();
    window->loadPicture();
}

MonsterOutWindow2::MonsterOutWindow2(Monster& monster, const ItemCounts& foundItems, Value data)
    : ShadeWindow($clip("monster_out_content_new")),
      monster(&monster),
      foundItems(withoutPrize(foundItems)),
      data(std::move(data))
{
}

MonsterOutWindow2::~MonsterOutWindow2() = default;

Ref<ServerLogsParams> MonsterOutWindow2::getLogParams() const
{
    Ref<ServerLogsParams> params = ShadeWindow::getLogParams();
    if (params)
        params->addMonster(monster->getId());
    return params;
}

void MonsterOutWindow2::onMade()
{
    title->need<ClipText>("title").setShrinkingText($("prize"));
    for (const char* plate : {"back_2", "back_3"})
        title->need(plate).setVisible(false);
    title->need<Clip>("money").addChild(Game::getStaticData()->getItems()->getMoney1Item()->getIcon());
    showPrize(1);
    finds = FindItemsContainer::ofNew(*findsHolder, foundItems, FIND_WIDTH);
    findsHolder->setVisible(false);
    drawShare();
    addAdButton();
    noAdButton = getContent().addChild(make<NoAdButton>());
    okButton->setOnClickCallback(Callback(this, [this] { hide(); }));
    ShadeWindow::onMade();
    for (const Ref<DisplayObject>& hidden : Objects{title, topBack, closeButton, share})
        hidden->setAlpha(0);
    for (const Ref<DisplayObject>& hidden : Objects{center, okButton, noAdButton})
        hidden->setVisible(false);
    lockWindow();
}

void MonsterOutWindow2::showPrize(int times)
{
    const Drop* reward = monster->getMoneyAndExpReward();
    title->need<ClipText>("exp_prize")
        .setShrinkingText(std::to_string(reward ? times * reward->getExp() : 0));
    title->need<ClipText>("money_prize")
        .setShrinkingText(std::to_string(reward ? times * reward->getMoney1() : 0));
}

void MonsterOutWindow2::drawShare()
{
    share->setVisible(Game::getUser()->isViralAvailable());
    share->need<ClipText>("share_text").setShrinkingText($("share"));
    DisplayObject& tick = share->need("checker.check");
    share->need<Clip>("checker").setOnClickCallback(
        Callback(this, [&tick] { tick.setVisible(!tick.visible()); }));
}

void MonsterOutWindow2::addAdButton()
{
    Clip& holder = center->need<Clip>("btn_ad");
    holder.setVisible(false);
    if (!Game::getUser()->getAds()->isAdAvailable(AD_TYPE))
        return;
    adButton = holder.addChild(CommonButton::doubleReward(Callback(this, &MonsterOutWindow2::onAd)));
}

void MonsterOutWindow2::loadPicture()
{
    Clip& holder = center->need<Clip>("img");
    holder.setMask(make<Quad>(PICTURE.x, PICTURE.y));
    auto crop = [](ClipLoader& loaded) {
        if (loaded.getContent()->numChildren() > 0)
            SpriteUtils::cropImage(dynamic_cast<Image*>(loaded.getContent()->getChildAt(0)), 54, 54, 0, 0);
    };
    Ref<ClipLoader> picture = ClipLoader::of(monster->getImagePath(), 3.2, {.onLoad = Callback(this, crop)});
    holder.addChild(picture)->whenSettled().then(Callback(this, [this] { show(false, 0); }));
}

int MonsterOutWindow2::findsInView() const
{
    const int room = static_cast<int>((contentArea().x - 2 * FIND_WIDTH) / FIND_WIDTH);
    return std::min<int>(room, foundItems.size());
}

void MonsterOutWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    topBack->setWidth(area.x);
    center->moveTo({(area.x - PICTURE.x) / 2,
                    CENTER_TOP + (foundItems.empty() ? 0 : FIND_HEIGHT) + loweredMiddle(area)});
    arrangeOkBtn(*okButton);
    noAdButton->moveTo({okButton->x(), okButton->y() - 250});
    share->moveTo({(area.x - share->width()) / 2, area.y - 88});
    finds->setListWidth(FIND_WIDTH * findsInView());
    finds->updateArrowPosition(FIND_WIDTH);
    finds->showHideArrows(findsInView() < int(foundItems.size()));
    findsHolder->setX((area.x - finds->getContentWidth()) / 2);
}

// The way in

void MonsterOutWindow2::onShow()
{
    showShades();
    AnimHelper::showTop({topBack, title, closeButton}, topBack->height());
    after(0.3, Callback(this, [this] {
              unlockWindow();
              popCenter();
          }));
    after(0.8, Callback(this, &MonsterOutWindow2::showFinds));
    after(1.15, Callback(this, &MonsterOutWindow2::showButtons));
}

void MonsterOutWindow2::popCenter()
{
    AnimHelper::popUp(center, PICTURE);
    if (adButton)
        after(1, Callback(this, [this] {
                  DisplayObject& holder = center->need("btn_ad");
                  holder.setVisible(true);
                  showClip(holder);
              }));
}

void MonsterOutWindow2::showFinds()
{
    if (foundItems.empty())
        return;
    tween(topBack, 0.5).height(topBack->height() + FIND_HEIGHT).start();
    after(0.3, Callback(this, [this] {
              findsHolder->setVisible(true);
              findsHolder->setAlpha(0);
              showAlpha(findsHolder.get(), 0.5);
              bumpItems(AnimHelper::getAllItemsFromList(&finds->getList()));
          }));
}

void MonsterOutWindow2::showButtons()
{
    for (const Ref<DisplayObject>& button : Objects{okButton, noAdButton}) {
        button->setVisible(true);
        showClip(*button);
    }
    after(0.2, Callback(this, [this] { showAlpha(share.get()); }));
}

// The advert that doubles the prize

void MonsterOutWindow2::onAd()
{
    auto onShown = [this, start = Clock::current().milliseconds()](bool isWatched) {
        const int time = static_cast<int>(Clock::current().milliseconds() - start);
        if (isWatched)
            Queries::adDoubleRewardMonster(time, monster->getId(),
                                           Callback(this, &MonsterOutWindow2::onDoubled));
    };
    applyFight();
    Game::getUser()->getAds()->showAd(AD_TYPE, Callback(this, onShown));
}

void MonsterOutWindow2::onDoubled(const Value& reply)
{
    center->need("btn_ad").setVisible(false);
    if (reply["rs"].toInt() != 1)
        return UserAds::showAdNotAvailable();
    showPrize(2);
}

void MonsterOutWindow2::applyFight()
{
    if (!std::exchange(isApplied, true))
        Game::getUser()->changeUserDataFromServer(data);
}

void MonsterOutWindow2::onHide()
{
    applyFight();
    if (!Game::getUser()->getDelayDropHelper()->getDropForWindow(getWindowNameForReward()))
        Game::getMainContainer()->getDropContainer()->dropFromServer(data);
    if (share->visible() && share->need("checker.check").visible())
        Viral::monsterOut(*monster);
}

}
