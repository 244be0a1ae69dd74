/*
 * Draws the slots of a wheel and turns the ring that carries them. draw() fills the slots from the
 * offer and remembers in items what was drawn last, so that only a change is animated. All turning
 * goes through turnTo(), which keeps degrees and the ring's rotation in step. roll() stops the
 * swaying first and starts it again at the end, because both would otherwise write the same angle.
 */
#include "gui/windows/wheel/WheelSlots.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "customDisplayObjects/ClipText.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/Numbers.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Play.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "utils/MathExt.h"

#include <cmath>

namespace quenbrook {

namespace {

constexpr double ROUND = 360;
constexpr double SLOT = ROUND / UserOfferWF::ITEMS_COUNT;
constexpr double WHOLE_TURNS = 5 * ROUND;

// At which a slot stands below the pointer.
double degreesOf(int slot)
{
    // Were there 8 slots, each would take 45 degrees: slot 1 gives 7 * 45 = 315, and the remainder
    // makes slot 0 give 0 instead of a whole round.
    return (UserOfferWF::ITEMS_COUNT - slot) % UserOfferWF::ITEMS_COUNT * SLOT;
}

}

WheelSlots::WheelSlots(Ref<Clip> ring, UserOfferWF& offer) : ring(std::move(ring)), offer(&offer) {}

WheelSlots::~WheelSlots() = default;

void WheelSlots::onMade()
{
    draw();
    sway();
}

Clip& WheelSlots::slotAt(int slot) const
{
    return ring->need<Clip>("item_" + std::to_string(slot));
}

const Clip& WheelSlots::getIcon(int slot) const
{
    return slotAt(slot).need<Clip>("icon");
}

// Drawing

void WheelSlots::draw()
{
    for (int slot = 0; slot < UserOfferWF::ITEMS_COUNT; ++slot)
        drawSlot(slot);
}

void WheelSlots::drawSlot(int slot)
{
    const Ref<ItemCount>& held = offer->getItems()[slot];
    Clip& clip = slotAt(slot);
    Clip& icon = clip.need<Clip>("icon");
    clip.need("spin").setVisible(!held);
    clip.need("count").setVisible(bool(held));
    if (!held)
        return SpriteUtils::removeAllChilds(&icon);

    Item* item = held->getItem();
    // An emptied slot keeps its entry in items, so the missing child is what tells that the same
    // item has to be drawn again.
    if (item != items[slot] || icon.numChildren() == 0) {
        SpriteUtils::removeAllChilds(&icon);
        icon.addChild(item->getIcon(0.7));
        icon.setAlpha(0.75);
        tween(icon, 0.3).scale(0, 1).ease(backOut()).start();
        items[slot] = item;
    }
    const bool isGems = item == Game::getStaticData()->getItems()->getMoney2Item();
    clip.need<ClipText>("count").setShrinkingText(
        std::to_string(isGems ? offer->getCurrentMoney2Reward() : held->getCount()));
}

// Turning

NumberTween WheelSlots::turn(double seconds, double from, double to)
{
    return tween(seconds).from(from).to(to).onUpdate(Callback(this, &WheelSlots::turnTo));
}

void WheelSlots::turnTo(double newDegrees)
{
    degrees = newDegrees;
    ring->setRotation(MathExt::getRadians(degrees));
}

Promise<> WheelSlots::roll(int winSlot, int paidSlot)
{
    constexpr double RUN_UP = 10;
    swaying.stop();
    const double toWin = WHOLE_TURNS + degreesOf(winSlot);
    double toPaid = WHOLE_TURNS + degreesOf(paidSlot);
    // The second turn must go backwards. With 8 slots, win 3 and paid 1 give 2025 and 2115; a
    // round less makes 1755, and the turn ends at 1754.
    if (toPaid > toWin)
        toPaid -= ROUND;
    // It rests a little before the middle.
    --toPaid;

    Timeline rolling;
    rolling.append(turn(0.5, degrees, degrees - RUN_UP));
    rolling.append(turn(5, degrees - RUN_UP, toWin).ease(cubicInOut));
    if (winSlot != paidSlot)
        rolling.append(turn(1, toWin, toPaid).ease(cubicInOut));
    return play(this, rolling).then(Callback(this, [this, toPaid] {
        // Brings the angle back into one round, 1754 to 314; otherwise the next roll would start
        // close to its target and hardly turn.
        turnTo(std::fmod(toPaid, ROUND));
        sway();
    }));
}

void WheelSlots::sway()
{
    constexpr double REACH = 2;
    const int middle = cut(degrees);
    auto swing = [this, middle] {
        startIn(swaying, turn(10, middle - REACH, middle + REACH).ease(sineInOut).endless().backAndForth());
    };
    // Ends where the endless swing begins, so nothing jumps. Both parts share one handle, so roll
    // can stop whichever is running.
    startIn(swaying, turn(5, degrees, middle - REACH).ease(sineInOut).onComplete(Callback(this, swing)));
}

}
