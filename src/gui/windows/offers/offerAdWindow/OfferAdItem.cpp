/*
 * Draws one step of the advert carousel: its prize and one of three faces for taken, present or
 * later. fill() sets the faces from the window's current step, while hideCircle() and showCircle()
 * fade between them when a step is taken. setDistance() dims cards that are far from the middle.
 */
#include "gui/windows/offers/offerAdWindow/OfferAdItem.h"

#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/hint/Hint.h"
#include "gui/windows/offers/offerAdWindow/OfferAdWindow2.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"

#include <algorithm>

namespace quenbrook {

namespace {

// The incoming face may be hidden by fill(), so it is made visible before its alpha rises. The
// outgoing one stays visible at alpha 0.
void fade(Ref<DisplayObject> in, Ref<DisplayObject> out)
{
    in->setVisible(true);
    tween(in, 0.5).alpha(0, 1).start();
    tween(out, 0.5).alpha(0).start();
}

}

OfferAdItem::OfferAdItem(OfferAdWindow2& window) : SymbolRow("ad_for_prize_item"), window(&window) {}

OfferAdItem::~OfferAdItem() = default;

void OfferAdItem::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    // New user data has the card filled again, which also picks up a changed step.
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, [this] { invalidate(DATA); }));
}

void OfferAdItem::fill(OfferAdStep& step)
{
    // A step without a prize keeps its place in the carousel but shows nothing.
    getContent().setVisible(step.prize != nullptr);
    if (!step.prize)
        return;
    const Item& item = *step.prize->getItem();
    // The same card can be filled more than once, so the former icon is taken out first.
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(item.getIcon(1.5));
    Hint::headerTextHint(icon.get(), item.getName(), item.getDescription());
    count->setShrinkingText("x" + std::to_string(step.prize->getCount()));
    // A fade leaves a face at alpha 0, and without this it would stay unseen when its turn comes
    // again.
    for (const Ref<DisplayObject>& face : {taken, present, later})
        face->setAlpha(1);
    const int now = window->getCurrentStep();
    // With the window at step 3, steps 1 and 2 are blue, step 3 has the circle and step 4 is
    // yellow.
    taken->setVisible(step.number < now);
    present->setVisible(step.number == now);
    later->setVisible(step.number > now);
}

void OfferAdItem::setDistance(double distance)
{
    // The count is full up to a distance of 2, half gone at 2.5 and unseen from 3 on; the whole
    // card follows one step later.
    count->setAlpha(std::clamp(3 - distance, 0.0, 1.0));
    // No edge of a fourth one at the screen's end.
    getContent().setAlpha(std::clamp(4 - distance, 0.0, 1.0));
}

void OfferAdItem::hideCircle()
{
    // For the step just taken: blue comes in as the circle goes.
    fade(taken, present);
}

void OfferAdItem::showCircle()
{
    // For the step that is next: the circle comes in as yellow goes.
    fade(present, later);
}

}
