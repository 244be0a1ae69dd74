#include "userData/offers/UserOfferSales.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/logs/Log.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/onStart/OfferPack.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int PACKS = 3;

Ref<UserBankItem> packOf(const Value& position, int offerId)
{
    Ref<UserBankItem> pack(Game::getUser()->getBank()->getById(position.toText()));
    if (!pack)
        log("Offer", offerId, "sells an unknown pack", position);
    return pack;
}

Ref<Clip> saleIcon(const std::string& animation)
{
    Ref<Clip> clip = OfferPack::icon("offer_icon_m", animation);
    clip->need<ClipText>("text.text").setShrinkingText($("offer"));
    return clip;
}

Ref<Clip> moneyIcon(const UserBankItem& pack)
{
    const bool isCoins = pack.getBuyItem() == Game::getStaticData()->getItems()->getMoney1Item();
    return saleIcon(isCoins ? "icon_sale_gold" : "icon_sale_crystal");
}

Ref<Clip> bundleIcon()
{
    return saleIcon("icon_sale_boost");
}

std::string titleOf(int offerId, bool isMoney)
{
    return $((isMoney ? "offer_title_" : "offer_title2_") + std::to_string(std::abs(offerId)));
}

}

UserOfferMoneySale::UserOfferMoneySale(int id) : UserOffer(id) {}
UserOfferMoneySale::~UserOfferMoneySale() = default;

void UserOfferMoneySale::update(const Value& offers)
{
    UserOffer::update(offers);
    const OfferFields fields(offers, getId());
    if (fields.has("pos"))
        bankItem = packOf(fields["pos"], getId());
    if (fields.has("old_pos"))
        bankItemOld = packOf(fields["old_pos"], getId());
}

Ref<Clip> UserOfferMoneySale::getIcon() const
{
    return moneyIcon(*bankItem);
}

Ref<Clip> UserOfferBuyItems::getIcon() const
{
    return bundleIcon();
}

void UserOfferMoneySalePO::update(const Value& offers)
{
    const OfferFields fields(offers, getId());
    if (!fields.isListed())
        return;
    UserOfferMoneySale::update(offers);
    if (fields.has("login_show_time"))
        setTimeEnd(fields["login_show_time"].toUint());
}

bool UserOfferMoneySalePO::isMoneyOffer() const
{
    return getBankItem()->getBuyItem() != nullptr;
}

std::string UserOfferMoneySalePO::getName() const
{
    return titleOf(getId(), isMoneyOffer());
}

Ref<Clip> UserOfferMoneySalePO::getIcon() const
{
    return isMoneyOffer() ? moneyIcon(*getBankItem()) : bundleIcon();
}

UserOfferSaleNP::UserOfferSaleNP(int id) : UserOffer(id) {}
UserOfferSaleNP::~UserOfferSaleNP() = default;

void UserOfferSaleNP::update(const Value& offers)
{
    const OfferFields fields(offers, getId());
    if (!fields.isListed())
        return;
    if (fields.has("type"))
        setType(UserOfferType::getByType(fields["type"].toText()));
    if (fields.has("login_show_time"))
        setTimeEnd(fields["login_show_time"].toUint());
    bankItems.clear();
    for (int number = 1; number <= PACKS; ++number)
        bankItems.push_back(packOf(fields.at("pos", number), getId()));
}

bool UserOfferSaleNP::isComplete() const
{
    return !bankItems.empty() && std::ranges::all_of(bankItems, [](const auto& pack) { return pack != nullptr; });
}

bool UserOfferSaleNP::isMoneyOffer() const
{
    return bankItems.front()->getBuyItem() != nullptr;
}

std::string UserOfferSaleNP::getName() const
{
    return titleOf(getId(), isMoneyOffer());
}

Ref<Clip> UserOfferSaleNP::getIcon() const
{
    return isMoneyOffer() ? moneyIcon(*bankItems.front()) : bundleIcon();
}

Ref<Clip> UserOfferRP::getIcon() const
{
    return OfferPack::icon("offer_icon_rp", "icon_sale_diamond");
}

void UserOfferXN::update(const Value& offers)
{
    UserOffer::update(offers);
    OfferFields(offers, getId()).take("m", mult);
}

Ref<Clip> UserOfferXN::getIcon() const
{
    return $clip("offer_icon_x" + std::to_string(mult));
}

UserOfferNA::UserOfferNA(int id) : UserOffer(id) {}
UserOfferNA::~UserOfferNA() = default;

void UserOfferNA::update(const Value& offers)
{
    UserOffer::update(offers);
    const OfferFields fields(offers, getId());
    bankItems.clear();
    for (int number = 1; number <= PACKS; ++number)
        if (fields.has("pos", number))
            if (Ref<UserBankItem> pack = packOf(fields.at("pos", number), getId()))
                bankItems.push_back(pack);
}

}
