/*
 * Turns the masks of five segments to show how much of the wait for a free spin has passed.
 * `update()` sets them from the time left, and `empty()` runs them back, during which `update()`
 * does nothing.
 */
#include "gui/windows/wheel/FreeSpinRing.h"

#include "customDisplayObjects/Clip.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "staticData/gameOffers/WFOffer.h"
#include "userData/offers/UserOfferWF.h"
#include "utils/MathExt.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Degrees of a segment's mask.
constexpr double EMPTY = -45;
// Five of these make the full circle, so a full segment's mask stands at 27.
constexpr double SEGMENT = 72;

}

FreeSpinRing::FreeSpinRing(const Clip& center, UserOfferWF& offer) : offer(&offer)
{
    for (int i = 0; i < SEGMENTS; ++i) {
        const Clip& segment = center.need<Clip>("item_" + std::to_string(i));
        masks[i] = segment.part("mask_clip");
        segment.getChildAt(0)->setMask(masks[i]);
    }
    update();
}

FreeSpinRing::~FreeSpinRing() = default;

void FreeSpinRing::update()
{
    if (emptying.isRunning())
        return;
    // At least 1, as a free time below 5 would give a division by zero.
    const int perSegment = std::max(1, offer->getStaticData().getFreeTime() / SEGMENTS);
    // With a free time of 500 and 250 left, 2.5 segments are filled: two masks at 27, the third at
    // -9, the others at -45.
    const double filled = SEGMENTS - double(offer->getFreeTimeLeft()) / perSegment;
    for (int i = 0; i < SEGMENTS; ++i)
        masks[i]->setRotation(MathExt::getRadians(EMPTY + SEGMENT * std::clamp(filled - i, 0.0, 1.0)));
}

void FreeSpinRing::empty()
{
    constexpr double SEGMENT_TIME = 0.3;
    Timeline back;
    for (int i = SEGMENTS - 1; i >= 0; --i) {
        // Time follows the filling, so the speed is even: 2.5 segments take 0.15 + 0.3 + 0.3, and
        // empty ones no time.
        const double filled = (MathExt::getDegrees(masks[i]->rotation()) - EMPTY) / SEGMENT;
        back.append(tween(masks[i], SEGMENT_TIME * std::max(0.0, filled))
                        .rotation(MathExt::getRadians(EMPTY))
                        .ease(linear));
    }
    startIn(emptying, back.owner(this));
}

}
