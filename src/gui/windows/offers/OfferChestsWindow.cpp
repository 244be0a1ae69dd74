/*
 * Shows the chests of an offer, each with a button that tells what opening takes: a price, an
 * advert, a wait or just a touch. Every chest has a Place, and the callbacks find it by index. A
 * touch asks onOpen for the prize; a win opens the chest, and a while later its lid closes and the
 * buttons are made anew from the offer's current state. The game timer keeps the waiting times up
 * to date between those steps.
 */
#include "gui/windows/offers/OfferChestsWindow.h"

#include "customDisplayObjects/ClipAnim.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/LootChest.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/TextFormating.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOfferChests.h"

namespace quenbrook {

// Stands at the same index as its chest in the offer. Callbacks keep that index and not a
// reference, because the vector may move its elements while it grows.
struct OfferChestsWindow::Place {
    Ref<UserOfferOneChest> chest;
    Ref<ButtonClipOver> holder;
    Ref<Clip> buttonHolder;
    Ref<LootChest> look = {};
    Ref<Clip> button = {};
    Ref<ClipAnim> loader = {};
    // Of the lid.
    TweenHandle closing = {};
};

void OfferChestsWindow::of(UserOfferChests& offer, OnOpen onOpen, bool inQueue)
{
    make<OfferChestsWindow>(offer, std::move(onOpen))->show(inQueue);
}

OfferChestsWindow::OfferChestsWindow(UserOfferChests& offer, OnOpen onOpen)
    : OfferLootWindow("daily_chest_content", offer.getName()), offer(&offer), onOpen(std::move(onOpen))
{
}

OfferChestsWindow::~OfferChestsWindow() = default;

Ref<ServerLogsParams> OfferChestsWindow::getLogParams() const
{
    return Ref(OfferLootWindow::getLogParams()->addUserOffer(offer->getId()));
}

void OfferChestsWindow::onMade()
{
    OfferLootWindow::onMade();
    for (size_t i = 0; i < offer->getChests().size(); ++i)
        addChest(i);
    // Also sets the texts, so they are right before the timer's first tick.
    updateButtons();
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &OfferChestsWindow::updateTime));
}

void OfferChestsWindow::addChest(size_t index)
{
    // Chosen by index, so the offer may hold three chests at most.
    constexpr const char* LOOKS[] = {"chest_1_0", "chest_2_1", "chest_3_2"};
    const std::string number = std::to_string(index);
    places.push_back({.chest = offer->getChests()[index],
                      .holder = part<ButtonClipOver>("prize_" + number),
                      .buttonHolder = part<Clip>("btn_" + number)});
    Place& place = places.back();
    place.look = place.holder->addChild(
        make<LootChest>($anim(LOOKS[index], {}, "idle", false),
                        LootChest::Look{.animScale = 1.5, .iconScale = 1 / 1.5, .isMagic = true}));
    place.holder->setButtonMode(true);
    // Only a chest with a price needs the second confirmation.
    place.holder->setDoubleConfirm(place.chest->getOpenItemCount() != nullptr);
    place.holder->setOnClickCallback(Callback(this, [this, index] { askForPrize(index); }));
}

// The buttons

void OfferChestsWindow::updateButtons()
{
    constexpr double SCALE = 0.75;
    for (Place& place : places) {
        // On the first call there is no old button yet. Later the old one shrinks while the new
        // one already stands in its place.
        shrinkAway(std::exchange(place.button, nullptr), 0.25);
        place.button = place.buttonHolder->addChild(newButton(*place.chest));
        place.button->setScale(SCALE);
        // One pulse, from 0.75 down to 0.5 and back, draws the eye to the new button.
        Timeline()
            .append(tween(place.button, 0.25).scale(0.5))
            .append(tween(place.button, 0.25).scale(SCALE))
            .owner(place.button.get())
            .play();
    }
    updateTime();
}

Ref<Clip> OfferChestsWindow::newButton(const UserOfferOneChest& chest)
{
    // The price goes first: a chest that has one shows it even while it is waiting.
    if (const ItemCount* price = chest.getOpenItemCount()) {
        Ref<Clip> button = $clip("complete_arrow_money2_2");
        button->need<ClipText>("text").setShrinkingText(std::to_string(price->getCount()));
        return button;
    }
    // The advert is offered only during a wait; a chest that is ready gets the plain arrow below.
    if (chest.isWaiting() && chest.isAdvartAvailable()) {
        Ref<Clip> button = $clip("complete_arrow_ad");
        for (const char* unused : {"item_0", "item_1", "item_2"})
            button->need(unused).setVisible(false);
        button->need<ClipText>("ad_text").setShrinkingText($("ad_chest_hours", *Settings::AD_CHEST_HOURS));
        return button;
    }
    return $clip("complete_arrow");
}

// What costs something goes on showing its price.
void OfferChestsWindow::updateTime()
{
    for (const Place& place : places) {
        // The button is missing from a win until the lid closes, and the timer goes on ticking in
        // between.
        if (!place.button || place.chest->getOpenItemCount())
            continue;
        const bool isWaiting = place.chest->isWaiting();
        place.button->need<ClipText>("text").setShrinkingText(
            isWaiting ? TextFormating::getNumericTime(place.chest->getTimeLeft()) : $("open_with_touch"));
        place.look->setAsleep(isWaiting);
    }
}

// The chests

void OfferChestsWindow::askForPrize(size_t index)
{
    Place& place = places[index];
    // The holder stays clickable, so a loader of an earlier touch may still be there. It goes at
    // once, without shrinking, to make room for the new one.
    shrinkAway(std::exchange(place.loader, nullptr), 0);
    place.loader = waitForPrize(*place.holder);
    // A refusal leaves the button and the chest as they were, so the chest can be touched again.
    auto onRefused = [this, index] { shrinkAway(std::exchange(places[index].loader, nullptr), 0.3); };
    onOpen(*this, place.chest->getId(),
           Callback(this, [this, index](const ItemCounts& won) { onWon(index, won); }),
           Callback(this, onRefused));
}

void OfferChestsWindow::onWon(size_t index, const ItemCounts& won)
{
    Place& place = places[index];
    shrinkAway(std::exchange(place.loader, nullptr), 0.3);
    // Left empty until updateButtons, so updateTime passes over this chest while it is open.
    shrinkAway(std::exchange(place.button, nullptr), 0.5);
    // It may be touched again before that.
    place.closing.stop();
    // Renews the buttons of all the chests, not just this one.
    auto close = [this, index] {
        places[index].look->close();
        updateButtons();
    };
    // The handle is kept in the Place so that another win within those 1.5 seconds can stop the
    // closing; otherwise the old call would shut the lid over the new prize.
    open(*place.look, won,
         Callback(this, [this, index, close] { places[index].closing = after(1.5, Callback(this, close)); }));
}

}
