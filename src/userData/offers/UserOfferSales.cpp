#include "userData/offers/UserOfferSales.h"

#include "customDisplayObjects/ClipText.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/onStart/OfferPack.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int PACKS = 3;

Ref<Clip> saleIcon(const std::string& animation)
{
    Ref<Clip> clip = OfferPack::icon("offer_icon_m", animation);
    clip->need<ClipText>("text.text").setShrinkingText($("offer"));
    return clip;
}

Ref<Clip> moneyIcon(const UserBankItem& pack)
{
    return saleIcon(pack.isCoins() ? "icon_sale_gold" : "icon_sale_crystal");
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
    OfferPack::take(fields, "pos", bankItem);
    OfferPack::take(fields, "old_pos", bankItemOld);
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
        bankItems.push_back(OfferPack::at(fields.at("pos", number)));
}

bool UserOfferSaleNP::isComplete() const
{
    // The window shows three of a kind.
    return !bankItems.empty() && std::ranges::all_of(bankItems, [this](const auto& pack) {
        return pack && (pack->getBuyItem() != nullptr) == isMoneyOffer();
    });
}

bool UserOfferSaleNP::isMoneyOffer() const
{
    return bankItems.front() && bankItems.front()->getBuyItem();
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
            if (Ref<UserBankItem> pack = OfferPack::at(fields.at("pos", number)))
                bankItems.push_back(pack);
}

}
