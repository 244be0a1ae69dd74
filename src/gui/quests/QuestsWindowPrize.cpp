#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/AMF.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/quests/QuestsWindow2.h"
#include "localization/Localization.h"
#include "platform/runtime/Clock.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Play.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "staticData/quests/Quest.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"

// What the quest window shows of a quest that is finished: its prize, and the advert that doubles it.

namespace quenbrook {

namespace {

const UserAdType& AD_TYPE = UserAdType::AD_DOUBLE_REWARD_QUEST;

}

Ref<ItemCount> QuestsWindow2::getMoneyPrize() const
{
    const Items& items = *Game::getStaticData()->getItems();
    const Drop* prize = currentQuest->getQuest()->getPrize();
    if (const int gems = prize ? prize->getMoney2() : 0; gems > 0)
        return make<ItemCount>(Ref(items.getMoney2Item()), gems);
    return make<ItemCount>(Ref(items.getMoney1Item()), prize ? prize->getMoney1() : 0);
}

int QuestsWindow2::getExpPrize() const
{
    const Drop* prize = currentQuest->getQuest()->getPrize();
    return prize ? prize->getExp() : 0;
}

void QuestsWindow2::drawFinishContainer()
{
    const Ref<ItemCount> money = getMoneyPrize();
    moneyItem->need<Clip>("money").addChild(money->getItem()->getIcon(2));
    moneyItem->need<ClipText>("count").setShrinkingText("+" + std::to_string(money->getCount()));
    expItem->need<ClipText>("count").setShrinkingText("+" + std::to_string(getExpPrize()));
    checkAd();

    auto& place = finishContainer->need<Clip>("anim");
    circle = place.addChild($anim("un_circle_anim"));
    circle->setScale(1.7);
    circle->setTouchable(false);
    circle->stop();
    for (const Ref<DisplayObject>& part : Objects{Ref(&place), moneyItem, expItem, adHolder})
        part->setAlpha(0);
    getContent().addChild(finishContainer);
    getContent().addChild(okButton);
}

Promise<> QuestsWindow2::finishAnim()
{
    if (!needFinish)
        return Promise<>::resolved();
    const double height = winTitle->height();
    Timeline()
        .append(tween(title, 0.25).y(-title->height()).alpha(0).ease(sineOut))
        .append(tween(winTitle, 0.2).y(-height, 0).alpha(0, 1).scaleY(1, 1.1))
        .append(tween(winTitle, 0.1).y(-10).scaleY(1))
        .append(tween(winTitle, 0.13).y(0))
        .owner(this)
        .play();
    return hideAlphaArray({listHolder, oldListHolder}).then(Callback(this, [this] {
        listHolder->setVisible(false);
        oldListHolder->setVisible(false);
        circle->playSequence({"in", "idle"});
        Game::getSoundController()->playSoundQuestCircleShow();
        showAlpha(&finishContainer->need("anim"), 0.5);
        return play(this, tween(0.2)).then(Callback(this, &QuestsWindow2::showPrize));
    }));
}

void QuestsWindow2::showPrize()
{
    auto popIn = [this](double delay, DisplayObject& part) {
        after(delay, Callback(this, [this, &part] { showClip(part); }));
    };
    showClip(*moneyItem);
    after(0.2, Callback(this, [this] {
              showClip(*expItem).then([] { Game::getSoundController()->questComplete(); });
          }));
    if (adButton)
        popIn(0.4, *adHolder);
    popIn(adButton ? 0.6 : 0.4, *okButton);
}

void QuestsWindow2::takePrize()
{
    if (!std::exchange(isPrizeTaken, true))
        AMF::changeUser(data);
}

// The advert that doubles it

void QuestsWindow2::checkAd()
{
    const bool isAvailable = !adShowed && Game::getUser()->getAds()->isAdAvailable(AD_TYPE);
    if (isAvailable && !adButton) {
        adButton = CommonButton::doubleReward(Callback(this, &QuestsWindow2::showAd));
        adButton->setX(-adButton->width() / 2);
        adHolder->addChild(adButton);
    } else if (!isAvailable && adButton) {
        std::exchange(adButton, nullptr)->removeFromParent(true);
    }
}

void QuestsWindow2::showAd()
{
    auto onShown = [this, start = Clock::current().milliseconds()](bool isRewarded) {
        if (!isRewarded)
            return;
        const uint32_t time = Clock::current().milliseconds() - start;
        Queries::adDoubleRewardQuest(static_cast<int>(time), currentQuest->getQuest()->getId(),
                                     Callback(this, &QuestsWindow2::onDoubled));
    };
    Game::getUser()->getAds()->showAd(AD_TYPE, Callback(this, onShown));
}

void QuestsWindow2::onDoubled(const Value& reply)
{
    adShowed = true;
    checkAd();
    if (reply["rs"].toInt() != 1)
        return UserAds::showAdNotAvailable();
    after(0.5, Callback(this, [this] {
              Game::getSoundController()->playQuestDoubleReward();
              showDoubled(*moneyItem, getMoneyPrize()->getCount());
              showDoubled(*expItem, getExpPrize());
          }));
}

void QuestsWindow2::showDoubled(Clip& item, int amount)
{
    const std::string once = std::to_string(amount);
    auto showTwice = [&item, text = once + " + " + once] {
        item.need<ClipText>("count").setShrinkingText(text);
    };
    Timeline()
        .append(tween(item, 0.5).scale(1.2).ease(sineOut).onComplete(Callback(&item, showTwice)))
        .append(tween(item, 0.3).scale(1).ease(backOut(5)))
        .owner(this)
        .play();
}

}
