#include "gui/offers/OfferIcon.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/offers/OffersPanelScroll.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/TextFormating.h"
#include "platform/display/Filter.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "social/Queries.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/offers/UserOfferAdventure.h"
#include "userData/offers/UserOfferAlchemy.h"
#include "userData/offers/UserOfferDailyQuest.h"
#include "userData/offers/UserOffers.h"

namespace quenbrook {

namespace {

// Seconds between two labels.
constexpr int UPDATE_INTERVAL = 25;

}

OfferIcon::OfferIcon(UserOffer& offer) : offer(&offer) {}

OfferIcon::~OfferIcon() = default;

void OfferIcon::dispose()
{
    if (Ref<Clip> label = std::exchange(statusMovie, nullptr))
        label->removeFromParent(true);
    Clip::dispose();
}

void OfferIcon::onMade()
{
    Clip::onMade();
    offer->getType()->loadAssets().then(Callback(this, &OfferIcon::draw));
    onTimer();
}

void OfferIcon::draw()
{
    icon = offer->getIcon();
    if (!icon)
        return;
    addChildAt(icon, 0);
    if (auto* time = icon->find<ClipText>("time"))
        time->setTouchable(false);
    if (!BUILD_MOBILE)
        Hint::textHint(this, offer->getName());
    onTimer();
}

void OfferIcon::onTimer()
{
    const int left = offer->getTimeLeft();
    if (left > 0)
        showTime(left);
    else if (!Game::getMainContainer()->inGame())
        return end();
    if (icon)
        icon->setFilter(offer->isAvailableByLevel() ? Ref<Filter>() : ButtonClipOver::LOCK_FILTER());
}

void OfferIcon::showTime(int left)
{
    auto* time = icon ? icon->find<ClipText>("time") : nullptr;
    if (!time)
        return;
    auto* alarm = icon->find("alarm");
    const bool isOpen = offer->isAvailableByLevel();
    if (alarm)
        alarm->setVisible(isOpen && offer->needAlarm());
    if (!isOpen)
        return time->setShrinkingText($("level", offer->getType()->getStartLevel()));
    time->setShrinkingText(TextFormating::getNumericTime(left));
    if (auto* daily = dynamic_cast<UserOfferDailyQuest*>(offer.get())) {
        countForProgress(*daily);
        showState(*daily);
    }
    if (const auto* alchemy = dynamic_cast<UserOfferAlchemy*>(offer.get()))
        icon->need<ClipText>("count").setShrinkingText(std::to_string(alchemy->getHaveCount()) + "/" +
                                                       std::to_string(alchemy->getNeedItem()->getCount()));
}

// The server may have sent another one meanwhile, which then stands in the column.
void OfferIcon::end()
{
    Ref<OfferIcon> self(this);
    if (auto* time = icon ? icon->find<ClipText>("time") : nullptr)
        time->setShrinkingText($("completed"));
    Game::getUser()->getOffers()->removeOffer(*offer);
    Game::getInstance()->dispatchEventWith(UserDataEvent::UPDATE_OFFERS, offer);
    if (auto* adventure = dynamic_cast<UserOfferAdventure*>(offer.get()))
        adventure->onTimeEnd();
    else
        Queries::onOfferRemove(offer->getId());
}

// The quests of the day

void OfferIcon::showState(UserOfferDailyQuest& daily)
{
    if (daily.getCurrentState() == curState)
        return;
    curState = daily.getCurrentState();
    AnimHelper::waitForAllWindowsClosed(Callback(this, [this] {
        const bool isDone = curState == UserOfferDailyQuest::TASKS;
        icon->need<ClipAnim>("anim").playSequence({isDone ? "st_final_1" : "st_" + std::to_string(curState)});
    }));
}

void OfferIcon::countForProgress(const UserOfferDailyQuest& daily)
{
    if (++pastTime <= UPDATE_INTERVAL)
        return;
    pastTime = 0;
    if (daily.isCanGetEnyPrize() && Game::getMainContainer()->getWindowContainer()->isEmpty())
        AnimHelper::waitForAllWindowsClosed(Callback(this, &OfferIcon::showProgress));
}

void OfferIcon::showProgress()
{
    constexpr double right = 200, outside = -300;
    OffersPanelScroll* column = Game::getMainContainer()->getHudContainer()->getOffersPanel();
    if (statusMovie || !column || !column->isVisible(*offer))
        return;
    statusMovie = $clip("quest_progress_movie2");
    statusMovie->setScale(0.6);
    statusMovie->need<ClipText>("text").setShrinkingText($("progress"));
    statusMovie->moveTo(column->globalToLocal(localToGlobal({right, 0})));
    column->addChildAt(statusMovie, 0);
    const auto end = [this] { std::exchange(statusMovie, nullptr)->removeFromParent(true); };
    Timeline()
        .append(tween(statusMovie, 1).x(outside).ease(backOut()))
        .append(tween(statusMovie, 1).x(right).ease(backIn()), 2)
        .onComplete(Callback(this, end))
        .play();
}

}
