#include "gui/windows/BoostPackCard.h"

#include "core/buildSettings/BuildFlags.h"
#include "gui/components/commonButton/CommonButton.h"
#include "localization/Localization.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"

namespace quenbrook {

namespace {

constexpr double BUTTON_WIDTH = 180;
constexpr double BUTTON_SCALE = 2;
constexpr double STEP = 0.16;

// So that it grows and shrinks around its middle.
void centrePivot(DisplayObject& object)
{
    const Point place(object.x(), object.y());
    object.alignPivot();
    object.moveTo(place + Point(object.pivotX() * object.scaleX(), object.pivotY() * object.scaleY()));
}

}

BoostPackCard::BoostPackCard(Clip& card, Item& item, int count, Ref<CommonButton> button, Callback<> onBuy)
    : card(&card), item(&item), pieces(count), button(std::move(button)), onBuy(std::move(onBuy))
{
}

BoostPackCard::~BoostPackCard() = default;

void BoostPackCard::onMade()
{
    Disposable::onMade();
    count->setShrinkingText("x" + std::to_string(pieces));
    centrePivot(*count);
    icon->addChild(item->getIcon(1.7, true));
    if (ribbon)
        ribbon->need<ClipText>("text.text").setShrinkingText($("best_offer"));
    placeButton();
    for (const Ref<DisplayObject>& later :
         std::initializer_list<Ref<DisplayObject>>{card, icon, count, button})
        later->setAlpha(0);
    if (ribbon)
        ribbon->setAlpha(0);
    card->setTouchable(false);
}

void BoostPackCard::placeButton()
{
    button->setWidth(BUTTON_WIDTH);
    button->alignContentByWidth();
    button->alignPivot();
    button->setScale(BUTTON_SCALE);
    button->moveTo({0, card->need("back").height() / 2 - 25});
    card->addChild(button);
    card->setMember("btn", button);
    // On phones the whole card is the button.
    Clip& touched = BUILD_MOBILE ? *card : *button;
    touched.setOnClickCallback(Callback(this, [this] { onBuy(); }));
}

void BoostPackCard::appear(double delay)
{
    Timeline turning;
    turning.append(tween(card, STEP).scaleX(0.03, 1).scaleY(0.4, 1).alpha(0, 1));
    turning.append(tween(card, STEP).scaleX(0.04).scaleY(1.3));
    turning.call(Callback(this, &BoostPackCard::showIcon));
    turning.append(tween(card, STEP).scaleX(1.37).scaleY(1.37).ease(quadOut));
    turning.call(Callback(this, &BoostPackCard::popDetails));
    turning.append(tween(card, STEP).scaleX(0.88).scaleY(0.88).ease(quadOut));
    turning.append(tween(card, STEP).scaleX(1).scaleY(1).ease(quadInOut));
    turning.onComplete(Callback(this, [this] { card->setTouchable(true); }));
    turning.delay(delay).owner(this).play();
}

void BoostPackCard::showIcon()
{
    tween(icon, STEP).alpha(1).start();
    if (ribbon)
        tween(ribbon, STEP).alpha(1).start();
}

void BoostPackCard::popDetails()
{
    Timeline popping;
    popping.insert(tween(count, 0.11).scale(1, 1.42).alpha(0, 1), 0);
    popping.insert(tween(count, 0.11).scale(1), 0.11);
    popping.insert(
        tween(button, 0.13).scale(0.6 * BUTTON_SCALE, 1.25 * BUTTON_SCALE).alpha(0, 1).ease(quadOut), 0.03);
    popping.insert(tween(button, 0.08).scale(0.92 * BUTTON_SCALE).ease(cubicInOut), 0.16);
    popping.insert(tween(button, 0.1).scale(BUTTON_SCALE).ease(cubicInOut), 0.24);
    popping.owner(this).play();
}

}
