/*
 * Draws one card of the bank's carousel, whose data are either a booster item or a bank pack. draw
 * picks a face by the kind of data; show makes that face or brings it back, and the texts, icon
 * and button are then filled in. show must come first, because the helpers work on the current
 * face. Faces are kept and reused, so each drawing also resets what an earlier one left. Taps end
 * in the window's onSelect, and the distance from the carousel governs fading and whether the
 * button reacts.
 */
#include "gui/windows/bank/BankItemClip.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameChecks.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/bank/BankOrderItemInfoWindow.h"
#include "gui/windows/bank/BankWindow.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemType.h"
#include "staticData/items/Items.h"
#include "staticData/shop/ShopItem.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/bank/UserBankItem.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double BUTTON_WIDTH = 210;
constexpr double BUTTON_Y = 120;

// The looks of a card
struct Look {
    // Names two parts of a face at once: "blue" for the look itself and "money_blue" for its
    // amount.
    const char* name;
    int outline;
};
constexpr Look NORMAL = {"normal", 0x6B3A22};
constexpr Look BLUE = {"blue", 0x0A2E6E};
constexpr Look RED = {"red", 0x5E0A28};

constexpr int WHITE = 0xFFFDF6;
constexpr int DARK = 0x5B2E5F;

// Shows one look and hides the others; null hides them all, as a daily offer needs.
void wear(Clip& face, const Look* look)
{
    for (const Look& other : {NORMAL, BLUE, RED}) {
        // Compares names because the loop's list holds copies, whose addresses would never match.
        const bool isWorn = look && std::string_view(look->name) == other.name;
        face.need(other.name).setVisible(isWorn);
        face.need(std::string("money_") + other.name).setVisible(isWorn);
    }
}

// The larger its bonus, the finer a piggy bank looks.
const Look& lookOf(double bonus)
{
    // Both bounds are exclusive: 0.3 is red, exactly 0.25 is still blue, and exactly 0.15 is
    // normal.
    if (bonus > 0.25)
        return RED;
    return bonus > 0.15 ? BLUE : NORMAL;
}

void setIcon(Clip& face, Ref<DisplayObject> icon)
{
    Clip& holder = face.need<Clip>("icon");
    // The face is reused, so without this the icons would pile up.
    holder.removeChildren(true);
    holder.addChild(std::move(icon));
}

Ref<CommonButton> priceButton(const UserBankItem& pack)
{
    return CommonButton::snMoney({}, pack.getLabel(), CommonButtonType::GREEN_2);
}

}

BankItemClip::BankItemClip(BankWindow& window) : window(window), content(make<Clip>()) {}
BankItemClip::~BankItemClip() = default;

void BankItemClip::onMade()
{
    ItemRenderer::onMade();
    setSize(WIDTH, HEIGHT);
    addChild(content);
}

void BankItemClip::draw()
{
    if (!isInvalid(DATA))
        return;
    auto* booster = data<Item>();
    auto* pack = data<UserBankItem>();
    // Past this test, a card without a booster is sure to have a pack, so the branches below use
    // it unchecked.
    const bool isEmpty = !booster && (!pack || pack->isEmpty());
    content->setVisible(!isEmpty);
    if (isEmpty)
        return;
    if (booster)
        drawBooster(*booster);
    else if (pack->getCommunityDrop())
        drawCommunityItem(*pack);
    else if (pack->isVipTile())
        drawVipItem(*pack);
    else if (pack->isAdTile())
        drawAdItem(*pack);
    else
        drawNormalItem(*pack);
}

// Parts of all faces

Clip& BankItemClip::show(const std::string& kind, const std::string& symbol)
{
    // Faces are keyed by kind, not by symbol: "normal" and "booster" share a symbol but are
    // separate clips, so what one hides doesn't touch the other.
    for (const auto& [name, other] : faces)
        other->setVisible(name == kind);
    // A new kind gets an empty entry here, which is filled right below; the loop above relies on
    // no entry staying empty.
    face = faces[kind];
    if (!face)
        face = faces[kind] = content->addChild($clip(symbol));
    // Drops the tap of the pack shown before, which would otherwise still answer on the whole
    // card.
    face->setOnClickCallback({});
    return *face;
}

ClipText& BankItemClip::text(std::string_view name, const std::string& value)
{
    ClipText& field = face->need<ClipText>(name);
    // Undoes an earlier hiding on the reused face. A caller that wants the field hidden must do so
    // after this call.
    field.setVisible(true);
    field.setShrinkingText(value);
    return field;
}

// Replaces the button, which may still sit in another face. With `isWholeCard` the tap belongs to
// the face instead of the button, so locking or hiding the button does not stop it: callers must
// also clear the face's callback or check again in `onTap`.
void BankItemClip::setButton(Ref<CommonButton> made, bool isWholeCard, Callback<> onTap)
{
    if (btn)
        btn->removeFromParent(true);
    btn = face->addChild(std::move(made));
    btn->setWidth(BUTTON_WIDTH);
    btn->alignContentByWidth();
    btn->moveTo({-BUTTON_WIDTH / 2, BUTTON_Y - btn->height() / 2});
    Clip& target = isWholeCard ? *face : *btn;
    // Cards on their way out have no button any more.
    target.setOnClickCallback(Callback(this, [this, onTap] {
        // fade keeps the button at full alpha up to distance 1; at 1.2 it is 0.8, and the tap is
        // ignored.
        if (btn->alpha() == 1)
            onTap();
    }));
    // A new button starts opaque, so it takes on the alpha of the present distance.
    fade();
}

Callback<> BankItemClip::picking(UserBankItem& pack)
{
    // Captures the window and a Ref to the pack, but nothing of this card, so the action can also
    // be handed to the info window.
    return Callback(&window, [&bank = window, pack = Ref(&pack)] { bank.onSelect(*pack); });
}

void BankItemClip::setDistance(double value)
{
    distance = value;
    fade();
}

void BankItemClip::fade()
{
    // The distance may be set before the first drawing, when there is no face yet.
    if (!face)
        return;
    const double left = std::clamp(2 - distance, 0.0, 1.0);
    if (btn)
        btn->setAlpha(left);
    // Looked up with find, as not every face has these badges; "glow" below is required of each
    // face.
    for (const char* badge : {"best_icon", "hit_icon"})
        if (auto* shown = face->find(badge))
            shown->setAlpha(left);
    face->need("glow").setAlpha(std::clamp(1 - distance, 0.0, 1.0));
}

// Faces

void BankItemClip::drawNormalItem(UserBankItem& pack)
{
    Clip& card = show("normal", "bank_item_new");
    // These parts of the symbol serve the booster's face and have no use here.
    for (const char* unused : {"piggy_desc", "item_desc", "count"})
        card.need(unused).setVisible(false);

    const int bonus = pack.getBonus();
    // 100 with a bonus of 20 reads "100+20"; without a bonus, just "100".
    const std::string amount =
        std::to_string(pack.getCount()) + (bonus > 0 ? "+" + std::to_string(bonus) : "");
    const bool isDaily = pack.getDays() > 0;
    // A pack that is both hit and best looks red, though both badges are shown.
    const Look& look = pack.isHit() ? RED : pack.isBest() ? BLUE : NORMAL;
    wear(card, isDaily ? nullptr : &look);
    card.need("offer").setVisible(isDaily);
    if (isDaily)
        drawDailyOffer(pack, amount);
    else
        text(std::string("money_") + look.name, amount);

    // White is for the coloured looks; a daily offer wears none of them, so its text stays dark
    // even for a hit.
    text("money_name", pack.getMoneyName())
        .setColor(!isDaily && (pack.isHit() || pack.isBest()) ? WHITE : DARK);
    setIcon(card, pack.getIcon(1.75));
    card.need("best_icon").setVisible(pack.isBest());
    card.need("hit_icon").setVisible(pack.isHit());
    text("best_icon.text.text", $("best_deal"));
    text("hit_icon.text.text", $("hit"));

    setButton(priceButton(pack), BUILD_PHONE, picking(pack));
    // The mark is a child of the button, so it can be added only after setButton, and it goes away
    // with that button.
    if (pack.isNoAd()) {
        Ref<Clip> mark = btn->addChild($clip("no_ad_icon"));
        mark->setScale(0.5);
        mark->setTouchable(false);
    }
    // It runs already.
    if (pack.getDaysLeft() > 0) {
        // Hiding the button is not enough where the whole card takes the tap, so that is cleared
        // too. A later fade changes only alpha and doesn't bring the button back.
        btn->setVisible(false);
        card.setOnClickCallback({});
    }
}

void BankItemClip::drawDailyOffer(const UserBankItem& pack, const std::string& amount)
{
    const Item* item = pack.getBuyItem();
    text("offer.every_day", item ? $(item->getModelId() + "_day_offer") : "");
    // A running offer tells the days left, one not yet bought its full length.
    text("offer.days", pack.getDaysLeft() > 0 ? $("every_day_offer_active", pack.getDaysLeft())
                                              : $("every_day_offer", pack.getDays()));
    text("offer.money", amount);
}

void BankItemClip::drawCommunityItem(UserBankItem& pack)
{
    Clip& card = show("community", "bank_order_item_new");
    text("txt_money_count", std::to_string(pack.getFullMoney()));
    text("txt_money_desc", $("bank_order_bonus"));
    setIcon(card, pack.getIcon(0.8));
    // Only the button buys here, never the whole card, because the card has an info button with a
    // tap of its own.
    setButton(priceButton(pack), false, picking(pack));
    card.need<Clip>("btn_info").setOnClickCallback(Callback(this, [this, pack = Ref(&pack)] {
        if (!owner()->isScrolling())
            BankOrderItemInfoWindow::of(*pack, picking(*pack));
    }));
}

void BankItemClip::drawVipItem(UserBankItem& tile)
{
    show("vip", "bank_vip_item_new");
    setButton(CommonButton::text($("get"), CommonButtonType::GREEN_2), BUILD_PHONE, picking(tile));
}

void BankItemClip::drawAdItem(UserBankItem&)
{
    Clip& card = show("ad", "bank_item_ad");
    text("txt", $("money_for_ad"));
    setIcon(card, Game::getStaticData()->getItems()->getMoney2Item()->getIcon(1.3));
    // Makes the button, so that the first drawing and later changes in availability share one
    // path.
    onAdUpdate();
}

void BankItemClip::onAdUpdate()
{
    auto* tile = data<UserBankItem>();
    // Does nothing on a card that shows something else or has not been drawn yet.
    if (!tile || !tile->isAdTile() || !face)
        return;
    const bool isAvailable = window.haveAd();
    Ref<CommonButton> watch =
        CommonButton::text($(isAvailable ? "watch" : "not_available"), CommonButtonType::ORANGE_2);
    if (isAvailable)
        watch->setIcon($clip("camera_icon_white"));
    // Availability is asked again at the tap, since it may have changed after the button was made;
    // it also covers phones, where the card takes the tap and the lock on the button doesn't hold
    // it back.
    setButton(watch, BUILD_PHONE, Callback(this, [this, tile] {
                  if (window.haveAd())
                      window.onSelect(*tile);
              }));
    // Must follow setButton, which has just replaced btn.
    if (!isAvailable)
        btn->lock(Locked::GREY);
}

void BankItemClip::drawBooster(Item& item)
{
    Clip& card = show("booster", "bank_item_new");
    for (const char* unused : {"offer", "money_name", "best_icon", "hit_icon"})
        card.need(unused).setVisible(false);

    const bool isPiggy = item.getType() == ItemType::MONEY2_BONUS;
    const Look& look = isPiggy ? lookOf(item.getObjectValue().toReal()) : NORMAL;
    wear(card, &look);
    // wear has just shown the amount of this look, but a booster has none.
    card.need(std::string("money_") + look.name).setVisible(false);
    text("item_desc", item.getDescription()).setStroke(look.outline);
    setIcon(card, item.getIcon(isPiggy ? 1.2 : 1.3));
    // Set in both cases, as the face may have held a piggy bank before.
    card.need("icon").setY(isPiggy ? -26 : 0);

    const int owned = Game::getUser()->getItems()->getCount(&item);
    // text makes the field visible, so hiding a count of 0 has to come after it.
    text("count", "x" + std::to_string(owned)).setVisible(owned > 0);
    ShopItem* offer = item.getPriceForOne();
    ItemCount* price = offer ? offer->getPrice() : nullptr;
    card.need("piggy_desc").setVisible(isPiggy && price);
    // The player's coins against the price, such as "120/500".
    if (isPiggy && price)
        text("piggy_desc.txt",
             std::to_string(Game::getUser()->getMoney1()) + "/" + std::to_string(price->getCount()))
            .setStroke(look.outline);

    // The price stands on the button only for a booster that can be bought and that the player has
    // none of; a piggy bank, an owned booster or one without a price says "use".
    Ref<CommonButton> button = isPiggy || owned > 0 || !price
                                   ? CommonButton::text($("use"), CommonButtonType::ORANGE_2)
                                   : CommonButton::ofItemCount(std::to_string(price->getCount()),
                                                               price->getItem(), CommonButtonType::GREEN_2);
    setButton(button, BUILD_MOBILE, Callback(this, [this, &item] { window.onSelect(item); }));
    // A piggy bank is filled with coins: it tells how many are missing, and asks for none.
    const bool canPay = price && (!isPiggy || Game::getChecks()->price(*price, {.showInfoWindow = false}));
    // One owned is enough to keep the button open. Otherwise a plain booster needs only to have a
    // price, while a piggy bank must also pass the price check, done without its info window. The
    // card's tap is cleared along with the lock, as it may be the card that listens.
    if (owned == 0 && !canPay) {
        btn->lock(Locked::GREY);
        card.setOnClickCallback({});
    }
}

}
