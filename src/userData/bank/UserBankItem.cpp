#include "userData/bank/UserBankItem.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/mobile/Mobile.h"
#include "gui/components/commonButton/CommonButton.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "platform/base/Numbers.h"
#include "platform/base/Take.h"
#include "social/Social.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserPersonalData.h"
#include "userData/buffs/UserBuffs.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

constexpr auto VIP_ID = "vip";
constexpr auto AD_ID = "ad";

bool isNetworkAmong(std::initializer_list<std::string_view> networks)
{
    return std::ranges::count(networks, Social::network()) > 0;
}

std::string numberText(double price)
{
    return std::isnan(price) ? "" : Value(price).toText();
}

// Of a price in the network's money.
std::string currencyText(double price)
{
    if (std::isnan(price))
        return "";
    const Profile* profile = Game::getUser()->getPersonalData()->getSocialProfile();
    return TextFormating::getCurrencyText(price, profile ? profile->currencyName() : "USD",
                                          profile ? profile->currencyExchange() : 1, Social::needFraction());
}

// In millionths of a currency, where 19.99 is a whole number.
constexpr int64_t CENT = 10'000;
constexpr int64_t WHOLE = 1'000'000;

// What it was before so many percent were taken off, without what is less than the unit. None at 100 percent.
double priceBefore(double price, int sale, int64_t unit)
{
    if (sale >= 100 || std::isnan(price))
        return NAN;
    const int64_t before = std::llround(price * WHOLE) * 100 / (100 - std::max(0, sale));
    return double(before / unit * unit) / WHOLE;
}

std::string storeText(const MobileInAppProduct& product, double price)
{
    return std::isnan(price) ? "" : TextFormating::getCurrencyText(price, product.priceCurrencyCode(), 1);
}

}

Ref<UserBankItem> UserBankItem::VIP_USERBANK_ITEM()
{
    return make<UserBankItem>(Value::record({{"id", VIP_ID}}));
}

Ref<UserBankItem> UserBankItem::AD_USERBANK_ITEM()
{
    return make<UserBankItem>(Value::record({{"id", AD_ID}}));
}

UserBankItem::UserBankItem(const Value& record)
{
    if (!take(record, "id", id))
        return;
    take(record, "val", count);
    take(record, "bonus_val", bonusCount);
    wasCount = record["old_value"].toReal();
    snMoney = record["soc_val"].toReal();
    take(record, "sale", salePrc);
    take(record, "use_buff", useBuff);
    take(record, "period", period);
    take(record, "show", show);
    take(record, "days", days);
    take(record, "days_pass", daysPass);
    take(record, "remove_adverts", noAd);
    take(record, "icon", icon);
    take(record, "best", best);
    const Drops& drops = *Game::getStaticData()->getDrops();
    communityDrop = Ref(drops.getById(record["cmmnt_drop"].toInt()));
    if (record["drop"].isPresent())
        buyDrop = Ref(drops.getById(record["drop"].toInt()));
    else
        buyItem = Ref(Game::getStaticData()->getItems()->getById(record["item"].toInt()));
}

UserBankItem::~UserBankItem() = default;

bool UserBankItem::isVipTile() const
{
    return id == VIP_ID;
}

bool UserBankItem::isAdTile() const
{
    return id == AD_ID;
}

// What it gives

bool UserBankItem::isCoins() const
{
    return buyItem && buyItem.get() == Game::getStaticData()->getItems()->getMoney1Item();
}

int UserBankItem::getBonus() const
{
    return bonusCount > 0 ? bonusCount : getItemBonus(getCount());
}

int UserBankItem::getItemBonus(int pieces) const
{
    return ceilOf(Game::getUser()->getBuffs()->getBankBonus(useBuff) * pieces);
}

bool UserBankItem::isSubscription() const
{
    return period > 0 && !isNetworkAmong({"mm", "rb", "gmr", "ok"});
}

// As the player sees it

std::string UserBankItem::getName() const
{
    if (const std::string key = "bank_" + id; Localization::exists(key))
        return $(key);
    if (!buyItem)
        return "bank_item_" + id;
    const Items& items = *Game::getStaticData()->getItems();
    if (buyItem.get() == items.getMoney1Item())
        return TextFormating::countText("money1", getFullMoney());
    if (buyItem.get() == items.getMoney2Item())
        return TextFormating::countText("money2", getFullMoney());
    return buyItem->getName() + " x" + std::to_string(getCount());
}

std::string UserBankItem::getDescription() const
{
    return $("bank_desc_" + id);
}

std::string UserBankItem::getMoneyName() const
{
    return TextFormating::countText(isCoins() ? "money1" : "money2", getFullMoney(), false);
}

std::string UserBankItem::getLabel() const
{
    if (needIcon())
        return numberText(snMoney);
    MobileInAppProduct* product = Mobile::getInAppProducts()->getProductByBankId(id);
    return product ? product->getFormattedPrice() : currencyText(snMoney);
}

const MobileInAppProduct* UserBankItem::storeProduct() const
{
    return BUILD_MOBILE ? Mobile::getInAppProducts()->getProductByBankId(id) : nullptr;
}

std::string UserBankItem::getWasLabel() const
{
    if (needIcon())
        return numberText(wasCount);
    const MobileInAppProduct* product = storeProduct();
    return product ? storeText(*product, priceBefore(product->value(), salePrc, CENT))
                   : currencyText(wasCount);
}

std::string UserBankItem::getLabelBeforeSale(int percent) const
{
    const MobileInAppProduct* product = storeProduct();
    const double before = priceBefore(product ? product->value() : snMoney, percent, WHOLE);
    if (needIcon())
        return numberText(before);
    return product ? storeText(*product, before) : currencyText(before);
}

Ref<CommonButton> UserBankItem::getButton(const Callback<>& onBuy, const std::string& type) const
{
    const std::string text = $("buy_for", getLabel());
    const auto onClick = Callback([onBuy] { onBuy(); });
    return needIcon() ? CommonButton::snMoney(onClick, text, type) : CommonButton::text(text, type, onClick);
}

Ref<Clip> UserBankItem::getIcon(double scale) const
{
    Ref<Clip> clip = $clip(icon);
    clip->setScale(scale);
    return clip;
}

bool UserBankItem::needIcon()
{
    return !BUILD_MOBILE && !isNetworkAmong({"msrv", "fb", "dg", "yh", "rb", "gmr"});
}

Ref<Clip> UserBankItem::getMoneyIcon()
{
    return $clip("bank_money_" + Social::network());
}

}
