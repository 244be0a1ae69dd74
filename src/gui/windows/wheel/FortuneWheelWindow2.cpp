/*
 * Runs the wheel of fortune from its opening to the flight of the prize. Data events and the timer
 * both end in `onTick()`, which refreshes less while the parts come in or the wheel turns. A spin
 * goes from `spin()` through the offer's answer to `roll()`, `onRolled()` and then the prize. User
 * data updates are held from `roll()` on, and `flyPrize()` or `onHide()` must let them go again.
 */
#include "gui/windows/wheel/FortuneWheelWindow2.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/system/MobileUtils.h"
#include "gui/components/ClipLoader.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/Upright.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/wheel/FreeSpinRing.h"
#include "gui/windows/wheel/JackpotWindow.h"
#include "gui/windows/wheel/WheelSlots.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/EventController.h"
#include "otherutils/TextFormating.h"
#include "platform/display/Stage.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Play.h"
#include "staticData/gameOffers/WFOffer.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/offers/UserOffers.h"

#include <algorithm>

namespace quenbrook {

namespace {

// In the content's units.
constexpr double TOP_BAND = 200;
constexpr double BOARD_RIGHT = 20;
constexpr double BOARD_HIGHER = 100;
// On an upright screen, from the middle of the wheel.
constexpr double BELOW_WHEEL = 640;
constexpr double PERS_SCALE = 3;
constexpr double PERS_HEIGHT = 1020;
constexpr double PERS_EDGE = 400;
constexpr double WHEEL_SCALE = 1.3;
constexpr double BUTTON_SCALE = 0.6;
constexpr double BUTTON_SCALE_SMALL = 0.57;
// Stages narrower than this, width by height, have no room for the character, or move the wheel aside.
constexpr double ROOM_FOR_PERS = 1.69;
constexpr double ROOM_FOR_MIDDLE = 1.83;

// Slots count from 0, so `ITEMS_COUNT` itself is already outside.
bool isSlot(int slot)
{
    return slot >= 0 && slot < UserOfferWF::ITEMS_COUNT;
}

}

FortuneWheelWindow2* FortuneWheelWindow2::of()
{
    auto* offer = Game::getUser()->getOffers()->get<UserOfferWF>("wf");
    if (!offer)
        return nullptr;
    auto window = make<FortuneWheelWindow2>(*offer);
    // The window takes its place before the character is loaded, and is shown only when that has
    // settled. The pointer returned owns nothing.
    window->takePlace();
    Ref<ClipLoader> character = window->pers->addChild(Settings::getFortunePers(PERS_SCALE));
    character->whenSettled().then(
        Callback(window.get(), [window = window.get()] { window->show(false, 0); }));
    return window.get();
}

FortuneWheelWindow2::FortuneWheelWindow2(UserOfferWF& offer)
    : ShadeWindow($clip("wheel_content_new")), offer(&offer)
{
}

FortuneWheelWindow2::~FortuneWheelWindow2() = default;

void FortuneWheelWindow2::setLocked(bool value)
{
    value ? lockWindow() : unlockWindow();
    setBackBtnAvailable(!value);
}

// Drawing

void FortuneWheelWindow2::onMade()
{
    ShadeWindow::onMade();
    adButton->setVisible(false);
    drawTexts();
    drawJackpots();
    drawWheel();
    for (const Ref<DisplayObject>& later :
         Objects{title, pers, part("btn_close"), timeTexts, counter, info, wheel})
        later->setAlpha(0);
    onDataUpdate();
    updateSpinButton();
    updateAdButton();
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &FortuneWheelWindow2::onDataUpdate));
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &FortuneWheelWindow2::onTick));
    setLocked(true);
}

void FortuneWheelWindow2::drawTexts()
{
    title->need<ClipText>("title").setShrinkingText($("fortune_title"));
    ClipText& label = timeTexts->need<ClipText>("txt_timeleft");
    label.setShrinkingText($("free_spin_time"));
    // The time follows the end of the label, whose width depends on the language, so the label's
    // text has to be set first.
    timeTexts->need<ClipText>("txt_time").setX(label.x() + label.textBounds().right() + 10);
    adButton->need<ClipText>("txt_count").setText("+1");
    adButton->setOnClickCallback(
        Callback([] { Game::getUser()->getAds()->showAd(UserAdType::AD_FORTUNE_TICKET); }));
}

void FortuneWheelWindow2::drawJackpots()
{
    auto write = [this](const std::string& name, const std::string& text) {
        info->need<ClipText>(name).setShrinkingText(text);
    };
    info->setScale(WHEEL_SCALE);
    write("left.txt", $("cur_jackpot"));
    write("right.txt", $("last_jackpot"));
    for (const char* name : {"top.jack_2.plus_0", "top.jack_2.plus_1", "top.jack_1.plus_0"})
        write(name, "+");
    for (const char* name : {"top.jack_2.equal", "top.jack_1.equal", "top.jack_0.equal"})
        write(name, "=");
    write("top.jack_2.jackpot", $("jackpot"));
    write("top.jack_1.money2", std::to_string(offer->getStaticData().getReward2Money()));
    showLadder();
}

// What the next hits on gems can bring.
void FortuneWheelWindow2::showLadder()
{
    info->need("top.jack_2").setAlpha(offer->canWinJackpot() ? 1 : 0.2);
    info->need("top.jack_1").setAlpha(offer->canWinDoubleDiamonds() ? 1 : 0.2);
    info->need("top.jack_0").setAlpha(offer->canWinOneDiamond() ? 1 : 0.2);
    info->need<ClipText>("top.jack_0.money2").setShrinkingText(std::to_string(offer->getMoney2Reward1()));
}

void FortuneWheelWindow2::drawWheel()
{
    wheel->setScale(WHEEL_SCALE);
    wheel->need("cursor").setBlendMode(BlendMode::Add);
    slots = make<WheelSlots>(part<Clip>("wheel.items"), *offer);
    const Clip& center = wheel->need<Clip>("center");
    ring = make<FreeSpinRing>(center, *offer);
    const int tickets = offer->getStaticData().getTicketItemCount().getCount();
    // Runs until a label is missing, so the clip decides how many there are. With a count of 5,
    // label 0 says "free", label 1 says 4 and label 2 says 3.
    for (int i = 0; auto* label = center.find<ClipText>("txt_" + std::to_string(i)); ++i)
        label->setShrinkingText(i == 0 ? $("free") : std::to_string(tickets - i));
    spinButton->setOnClickCallback(Callback(this, &FortuneWheelWindow2::spin));
}

void FortuneWheelWindow2::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    const double shape = double(Game::getStage()->stageWidth()) / Game::getStage()->stageHeight();
    const MobileUtils& device = *Mobile::getUtils();
    if (device.isIPhoneXVariant())
        counter->setX(device.getIphoneSafeAreaLeft() / device.getContainerScale() / getContent().scale());
    // The inset is divided by both scales to get content units: 88 at a container scale of 0.5 and
    // a content scale of 0.8 gives 220.
    timeTexts->setX((area.x - timeTexts->width()) / 2);
    const double below = area.y - TOP_BAND;
    // Centred below the top band, then raised: for a height of 1000 and a board 400 high, y is 200
    // + 200 - 100 = 300.
    info->moveTo(
        {area.x - info->width() - BOARD_RIGHT, TOP_BAND + (below - info->height()) / 2 - BOARD_HIGHER});

    pers->setVisible(shape >= ROOM_FOR_PERS);
    if (isUpright()) {
        wheel->moveTo({area.x / 2, TOP_BAND + below / 2 - info->height() / 2});
        info->moveTo({(area.x - info->width()) / 2, wheel->y() + BELOW_WHEEL});
        return;
    }
    double middle = area.x / 2;
    // The wheel goes halfway between the character's edge, or the screen's if it is hidden, and
    // the board. With the board at 1400 that is 900 beside the character and 700 without it. The
    // board's place and the character's visibility must be settled before this.
    if (shape < ROOM_FOR_MIDDLE)
        middle = ((pers->visible() ? PERS_EDGE : 0) + info->x()) / 2;
    wheel->moveTo({middle, TOP_BAND + below / 2});
    // The character follows the wheel within limits: a middle of 900 gives -300, 1100 gives -190
    // and 1400 gives 0.
    pers->moveTo({std::clamp(middle - 1290, -300.0, 0.0), area.y - PERS_HEIGHT});
}

// Showing

void FortuneWheelWindow2::onShow()
{
    showShades().then(Callback(this, &FortuneWheelWindow2::showParts));
}

// The parts come in one after another: the top row and character, the wheel after 0.2, the board
// after 0.4. Only then does `isOpening` end, and `onTick()` is called at once to make up for what
// it skipped.
void FortuneWheelWindow2::showParts()
{
    setLocked(false);
    AnimHelper::showTop({title, part("btn_close"), counter}, 150);
    showPers(pers.get());
    after(0.2, Callback(this, &FortuneWheelWindow2::showWheel));
    after(0.4, Callback(this, [this] {
              tween(info, 0.5).x(contentArea().x + 10, info->x()).alpha(0, 1).ease(backOut()).start();
              isOpening = false;
              onTick();
          }));
}

void FortuneWheelWindow2::showWheel()
{
    // Read before the tween starts from 0. At 1.3 the wheel grows to 1.3, shrinks to 1.17 and
    // returns to 1.3.
    const double scale = wheel->scale();
    Timeline popping;
    popping.append(tween(wheel, 0.26).scale(0, scale).alpha(0, 1));
    popping.append(tween(wheel, 0.16).scale(0.9 * scale));
    popping.append(tween(wheel, 0.23).scale(scale));
    popping.owner(this).play();
}

// What changes with time and with the player's bag

void FortuneWheelWindow2::onDataUpdate()
{
    counter->need<ClipText>("txt_count")
        .setShrinkingText(std::to_string(Game::getUser()->getLotteryTickets()));
    // While the wheel turns the old value stays, so that a new jackpot doesn't show before the
    // wheel rests.
    if (!isRolling)
        info->need<ClipText>("right.count").setShrinkingText(std::to_string(offer->getLastJackpotValue()));
    onTick();
}

void FortuneWheelWindow2::onTick()
{
    timeTexts->need<ClipText>("txt_time")
        .setShrinkingText(TextFormating::getNumericTime(offer->getFreeTimeLeft()));
    // The flag changes further down, in `updateTimeTexts()`. So the ring gets one more update in
    // the call where waiting ends, and starts with the call after waiting begins.
    if (areTimeTextsShown)
        ring->update();
    // Going on would start the pulse again and enable the button in the middle of a spin.
    if (isRolling)
        return;
    info->need<ClipText>("left.count").setShrinkingText(Value(offer->getJackpotValue()).toText());
    if (isOpening)
        return;
    updateSpinButton();
    updateTimeTexts();
    setPulsing(offer->canSpinFree());
    updateAdButton();
}

void FortuneWheelWindow2::updateSpinButton()
{
    spinButton->setEnabled(offer->canSpinFree() || offer->canSpinForItem(), Locked::GREY);
}

void FortuneWheelWindow2::updateTimeTexts()
{
    const bool isWaiting = !offer->canSpinFree();
    // Fades only when the state changes, as this is called at each tick. The flag starts as false,
    // which matches the zero alpha from `onMade()`.
    if (std::exchange(areTimeTextsShown, isWaiting) != isWaiting)
        isWaiting ? showAlpha(timeTexts.get()) : showAlpha(timeTexts.get(), 0.5, 0);
}

// Repeated calls with true leave a running pulse alone. False also puts the button back to its
// full size, wherever the pulse had got to.
void FortuneWheelWindow2::setPulsing(bool value)
{
    if (value && pulsing.isRunning())
        return;
    pulsing.stop();
    if (!value)
        return spinButton->setScale(BUTTON_SCALE);
    auto swell = [this] {
        startIn(pulsing,
                tween(spinButton, 0.5).scale(BUTTON_SCALE_SMALL, BUTTON_SCALE).endless().backAndForth());
    };
    // A short tween first brings the button to the small size from any scale, so the endless one
    // starts without a jump. Both use the same handle, so `stop()` ends whichever is running.
    startIn(pulsing, tween(spinButton, 0.25).scale(BUTTON_SCALE_SMALL).onComplete(Callback(this, swell)));
}

void FortuneWheelWindow2::updateAdButton()
{
    const bool isOffered = !offer->canSpinFree() && !offer->canSpinForItem() &&
                           Game::getUser()->getAds()->isAdAvailable(UserAdType::AD_FORTUNE_TICKET);
    // A change during a fade is not lost: a later tick compares again. The button is made visible
    // before it fades in and hidden only after it has faded out, so `visible()` serves as the
    // state.
    if (adButton->visible() == isOffered || adFading.isRunning())
        return;
    if (isOffered) {
        adButton->setVisible(true);
        startIn(adFading, tween(adButton, 0.5).alpha(0, 1));
    } else {
        startIn(adFading, tween(adButton, 0.5).alpha(0).onComplete(Callback(this, [this] {
            adButton->setVisible(false);
        })));
    }
}

// A spin

void FortuneWheelWindow2::spin()
{
    if (isRolling || (!offer->canSpinFree() && !offer->canSpinForItem()))
        return;
    // Set before the request, so a second tap can't ask for another spin.
    isRolling = true;
    setLocked(true);
    offer->spinWheel()
        .then(Callback(this, &FortuneWheelWindow2::roll))
        .otherwise(Callback(this, &FortuneWheelWindow2::onRefused));
}

void FortuneWheelWindow2::onRefused()
{
    // Must be cleared before `onDataUpdate()`, which would otherwise skip the last jackpot, the
    // buttons and the time.
    isRolling = false;
    setLocked(false);
    onDataUpdate();
}

void FortuneWheelWindow2::roll()
{
    const int winSlot = offer->getLastWinSlot(), paidSlot = offer->getLastWinRealSlot();
    // Leaves before updates are held, so the refusal has nothing to release.
    if (!isSlot(winSlot) || !isSlot(paidSlot))
        return onRefused();
    isHoldingUpdates = true;
    Game::getUser()->setDispatchUpdate(false);
    log("slot = ", winSlot, "; real_slot=", paidSlot);
    setPulsing(false);
    spinButton->lock(Locked::GREY);
    ring->empty();
    // Both slots go to the wheel, but only `paidSlot` is carried on to choose the prize.
    slots->roll(winSlot, paidSlot).then(Callback(this, [this, paidSlot] { onRolled(paidSlot); }));
}

void FortuneWheelWindow2::onRolled(int slot)
{
    // Cleared first, so that the refresh below reaches the jackpot and the buttons again.
    isRolling = false;
    slots->draw();
    showLadder();
    onDataUpdate();
    if (!offer->isJackpotWin())
        return takePrize(slot);
    // The prize waits for the jackpot window's callback, and user data updates stay held until
    // then.
    JackpotWindow::of(offer->getLastJackpotValue(), Callback(this, [this, slot] {
                          offer->onJackpotWinViewed();
                          flyPrize(slot);
                      }));
    setLocked(false);
}

// Prizes of type "addmoves" skip `flyPrize()`, so the held updates are left to `onHide()`. The
// item is dropped first and then handed to the failed level's window, if there is one.
void FortuneWheelWindow2::takePrize(int slot)
{
    setLocked(false);
    Item* item = slots->getItem(slot);
    if (!item || item->getType() != "addmoves")
        return flyPrize(slot);
    // They are used at once, by the level that waits for them.
    hide();
    Game::getMainContainer()->getDropContainer()->dropItem(*make<ItemCount>(Ref(item), 1));
    if (auto* waiting = GameTargetsFailWindow2::getInstance())
        waiting->onBuyItem(*item);
}

void FortuneWheelWindow2::flyPrize(int slot)
{
    if (Item* item = slots->getItem(slot))
        Game::getMainContainer()->getDropContainer()->drawPrize(slots->getIcon(slot),
                                                                *make<ItemCount>(Ref(item), 0));
    // Reached for an empty slot too, or updates would stay held. The flag is cleared so that
    // `onHide()` doesn't release them a second time.
    isHoldingUpdates = false;
    Game::getUser()->setDispatchUpdate(true);
}

// Covers a window that closes before its prize has flown. Without this the user data would go on
// holding its updates after the window is gone.
void FortuneWheelWindow2::onHide()
{
    if (std::exchange(isHoldingUpdates, false))
        Game::getUser()->setDispatchUpdate(true);
}

}
