/*
 * Draws one energy item as a carousel card and turns clicks on it into picks on the window. fill
 * rebuilds the buttons from the current count and price, and runs anew when user data changes. The
 * carousel supplies the distance from the middle, which fades texts and buttons and decides
 * whether a click counts. An advert adds a detour: the pick follows only after a rewarded showing
 * and the closing of pay windows.
 */
#include "gui/windows/energy/EnergyItemClip.h"

#include "controllers/AddEnergyController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/energy/EnergyAddWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/skeleton/Armature.h"
#include "staticData/items/Items.h"
#include "staticData/shop/ShopItem.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double BUTTON_WIDTH = 297;
constexpr double BUTTON_MIDDLE = 100;
// Beside the one for an advert.
constexpr double NARROW_WIDTH = 170;
// The narrow button reaches from -162 to 8, which leaves the right side to the advert button at
// 100.
constexpr double NARROW_X = -162;
constexpr Point AD_PLACE{100, 137};

}

EnergyItemClip::EnergyItemClip(EnergyAddWindow& window) : SymbolRow("energy_item_new"), window(&window) {}

EnergyItemClip::~EnergyItemClip() = default;

void EnergyItemClip::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    Ref<Clip> back = rays->addChild($clip("rays_back"));
    back->setScale(3);
    back->setAlpha(0.7);
    if (Ref<ClipAnim> light = $anim("bank_chest_glow_frnt")) {
        light->getArmature()->animation().setTimeScale(0.7);
        light->setScale(1.5);
        light->setY(20);
        // Decoration lies over the card and must not take its touches.
        light->setTouchable(false);
        shine->addChild(light);
    }
    // Counts and prices may have changed, so the buttons have to be chosen again.
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, [this] { invalidate(DATA); }));
}

void EnergyItemClip::fill(Item& item)
{
    const int owned = Game::getUser()->getItems()->getCount(&item);
    const bool isAd = Items::isAdEnergy(&item);
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(item.getIcon(1.25));
    description->setShrinkingText(item.getDescription());
    count->setShrinkingText(owned > 0 ? "x" + std::to_string(owned) : "");
    // The old buttons leave the display before their Refs are dropped. Both may stay null
    // afterwards, which showFade allows for.
    SpriteUtils::removeFromParent(button.get());
    SpriteUtils::removeFromParent(adButton.get());
    adButton = nullptr;
    button = nullptr;
    // drawButton may have put a callback on the whole card; without this, a card whose item is no
    // longer of use would still answer.
    getContent().setOnClickCallback({});
    if (AddEnergyController::isOfUse(item))
        drawButton(item, owned, isAd);
    if (isAd)
        drawAdButton(item);
    // New buttons start without the card's fade, so the stored value is applied to them here.
    showFade();
}

void EnergyItemClip::drawButton(Item& item, int owned, bool isAd)
{
    const ShopItem* position = item.getPriceForOne();
    const ItemCount* price = position ? position->getPrice() : nullptr;
    // An owned item is used before another is bought. With none owned and no price the button is
    // made but stays hidden.
    if (owned > 0 || !price) {
        button = CommonButton::text($("use"), CommonButtonType::ORANGE_2);
        button->setVisible(owned > 0);
    } else {
        // The narrow button has room for the bare number only.
        const std::string label = isAd ? std::to_string(price->getCount()) : $("buy_for", price->getCount());
        button = CommonButton::ofItemCount(label, price->getItem(), CommonButtonType::GREEN_2);
    }
    button->setWidth(isAd ? NARROW_WIDTH : BUTTON_WIDTH);
    button->alignContentByWidth();
    const Point middleLeft = isAd ? Point{NARROW_X, AD_PLACE.y} : Point{-BUTTON_WIDTH / 2, BUTTON_MIDDLE};
    // The point is the middle of the left edge, so a button 60 high beside an advert starts at y
    // 137 - 30 = 107.
    button->moveTo(middleLeft - Point{0, button->height() / 2});
    getContent().addChild(button);
    // On phones the whole card is the button.
    Clip& touched = BUILD_PHONE && !isAd ? getContent() : *button;
    touched.setOnClickCallback(Callback(this, [this, &item] { onClick(item); }));
}

void EnergyItemClip::drawAdButton(Item& item)
{
    adButton = getContent().addChild($clip("ad_energy"));
    adButton->moveTo(AD_PLACE);
    adButton->setOnClickCallback(Callback(this, [this, &item] { onAdClick(item); }));
}

void EnergyItemClip::setDistance(double distance)
{
    // Full up to a distance of 1, half at 1.5, and gone from 2 on.
    fade = 1 - std::clamp(distance - 1, 0.0, 1.0);
    showFade();
}

void EnergyItemClip::showFade()
{
    for (const Ref<DisplayObject>& part :
         std::initializer_list<Ref<DisplayObject>>{button, adButton, description, count})
        if (part)
            part->setAlpha(fade);
    // The glow follows the card's scale: at 1.5 glow and shine are full and the rays stand at 0.7,
    // while at 1 glow and shine are out.
    const double light = (getContent().scale() - 1) * 2;
    glow->setAlpha(light);
    shine->setAlpha(light);
    rays->setAlpha(light - 0.3);
}

bool EnergyItemClip::isActive() const
{
    // The exact comparison works because clamp returns exactly 0 for distances up to 1.
    return fade == 1 && !window->isMoving();
}

void EnergyItemClip::onClick(Item& item)
{
    if (isActive())
        window->pick(item, getContent());
}

void EnergyItemClip::onAdClick(Item& item)
{
    if (!isActive())
        return;
    // The item is held by a Ref, since the advert and the pay windows may take a while. The last
    // argument marks the pick as paid by advert.
    auto onClosed = [this, item = Ref(&item)] { window->pick(*item, getContent(), true); };
    auto onShown = [this, onClosed](bool isRewarded) {
        // An advert without a reward ends here, and nothing is picked.
        if (isRewarded)
            Game::getMainContainer()->getWindowContainer()->onPayWindowsClose().then(
                Callback(this, onClosed));
    };
    Game::getUser()->getAds()->showAd(UserAdType::AD_ENERGY, Callback(this, onShown));
}

}
