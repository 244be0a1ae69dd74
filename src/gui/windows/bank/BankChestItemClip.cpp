/*
 * Draws one day's chest in the bank's treasury carousel, by comparing its day with the treasury's
 * current day. New data rebuild the card; the timer then refreshes only the countdown and the
 * button, and the carousel's distance only the fading. Opening starts the animation and hands the
 * window a promise, which is settled when the animation ends or when the card is redrawn or
 * disposed of before that.
 */
#include "gui/windows/bank/BankChestItemClip.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/bank/BankWindow.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOfferTreasury.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double BUTTON_WIDTH = 297;
constexpr double BUTTON_Y = 100;

}

BankChestItemClip::BankChestItemClip(BankWindow& window)
    : window(window), content(make<Clip>()), card($clip("bank_chest_item_new"))
{
}

BankChestItemClip::~BankChestItemClip() = default;

void BankChestItemClip::onMade()
{
    ItemRenderer::onMade();
    setSize(WIDTH, HEIGHT);
    addChild(content);
    content->addChild(card);
}

int BankChestItemClip::getDay() const
{
    const auto* chest = data<ChestDay>();
    return chest ? chest->day : 0;
}

bool BankChestItemClip::isCurrent() const
{
    // The first test keeps an empty place, whose day is 0, from ever counting as the current
    // chest.
    return getDay() > 0 && getDay() == window.getTreasury()->getCurrentDay();
}

void BankChestItemClip::draw()
{
    if (!isInvalid(DATA))
        return;
    content->setVisible(getDay() > 0);
    if (getDay() > 0)
        drawChestItem();
}

void BankChestItemClip::dispose()
{
    // Releases whoever waits for the opening, since the animation's end may not come any more.
    opened.resolve();
    ItemRenderer::dispose();
}

void BankChestItemClip::drawChestItem()
{
    // The card is reused for other days, so an opening cut short by new data is settled before its
    // animation is removed.
    opened.resolve();
    card->need<Clip>("chest").removeChildren(true);
    card->setOnClickCallback({});
    if (btn)
        btn->removeFromParent(true);
    // Cleared because onTimer and fade test btn to learn whether there is a button to update.
    btn = nullptr;
    glowAnim = glowFrnt = nullptr;

    const int today = window.getTreasury()->getCurrentDay();
    // Children are drawn in the order they are added: this glow goes in before the chest and so
    // lies behind it, the other one after it.
    if (isCurrent())
        glowAnim = addAnim("bank_chest_glow", "idle", 2.5);
    // With today = 5, day 3 shows "bank_chest_3" already opened, while days 5 and 6 stand closed.
    chestAnim =
        addAnim("bank_chest_" + std::to_string(getDay()), getDay() < today ? "idle_opened" : "idle", 2);
    card->need<ClipText>("txt_day").setShrinkingText($("of_day", getDay()));
    card->need<ClipText>("txt_available").setShrinkingText($("available_in"));
    setLocked(getDay() > today);
    if (isCurrent()) {
        glowFrnt = addAnim("bank_chest_glow_frnt", ClipAnim::DEFAULT_ANIM, 2);
        setButton("open");
        (BUILD_PHONE ? *card : *btn).setOnClickCallback(Callback(this, &BankChestItemClip::onOpen));
    } else if (getDay() < today) {
        setButton("received");
        btn->lock(Locked::GREY);
    }
    // Sets the countdown and the lock at once rather than at the next tick; fade then gives the
    // new button the alpha of the card's present distance.
    onTimer();
    fade();
}

Ref<ClipAnim> BankChestItemClip::addAnim(const std::string& name, const std::string& label, double scale)
{
    Ref<ClipAnim> anim = card->need<Clip>("chest").addChild($anim(name, {}, label));
    anim->setScale(scale);
    // Lets taps pass through the animation to the card.
    anim->setTouchable(false);
    return anim;
}

void BankChestItemClip::setButton(const char* text)
{
    btn = card->addChild(CommonButton::text($(text), CommonButtonType::GREEN_2));
    btn->setWidth(BUTTON_WIDTH);
    btn->alignContentByWidth();
    // Centres the button on the card's origin: x is -297 / 2 = -148.5, and BUTTON_Y marks its
    // middle, not its top.
    btn->moveTo({-BUTTON_WIDTH / 2, BUTTON_Y - btn->height() / 2});
}

void BankChestItemClip::setLocked(bool isLocked)
{
    for (const char* part : {"lock", "lock_back", "txt_day"})
        card->need(part).setVisible(isLocked);
}

void BankChestItemClip::onTimer()
{
    const bool canOpen = isCurrent() && window.getTreasury()->canOpenChest();
    for (const char* countdown : {"txt_available", "txt_time"})
        card->need(countdown).setVisible(isCurrent() && !canOpen);
    // drawChestItem makes the button and the front glow together for the current chest, so the
    // glow is used only after this check.
    if (!isCurrent() || !btn)
        return;
    glowFrnt->setVisible(canOpen);
    if (canOpen)
        return btn->unlock();
    btn->lock(Locked::GREY);
    const int left = window.getTreasury()->getTimeLeftToOpen();
    card->need<ClipText>("txt_time").setShrinkingText(TextFormating::getNumericTime(left));
}

void BankChestItemClip::onOpen()
{
    // Asked again at the tap, as the day or the time may have changed since the card was drawn.
    if (owner()->isScrolling() || !isCurrent() || !window.getTreasury()->canOpenChest())
        return;
    btn->lock(Locked::GREY);
    // A fresh deferred for this opening; the promise given to the window below must come from it,
    // not from the one settled by the last redraw.
    opened = {};
    chestAnim->setOnComplete(Callback(this, [this] {
        chestAnim->gotoAndPlay("idle_opened");
        opened.resolve();
    }));
    chestAnim->gotoAndPlay("open", 1);
    glowAnim->playSequence({"open", "idle_opened"});
    window.onChestOpen(opened.promise());
}

void BankChestItemClip::setDistance(double value)
{
    distance = value;
    fade();
}

void BankChestItemClip::fade()
{
    // Full up to distance 1, half at 1.5, gone from 2 on. The glow below goes sooner: 0.6 at
    // distance 0.4 and none from 1.
    const double left = std::clamp(2 - distance, 0.0, 1.0);
    for (const char* part : {"txt_day", "txt_available", "txt_time", "lock_back"})
        card->need(part).setAlpha(left);
    if (btn)
        btn->setAlpha(left);
    card->need("glow").setAlpha(std::clamp(1 - distance, 0.0, 1.0));
}

}
