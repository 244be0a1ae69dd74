#pragma once

#include "userData/offers/UserOffer.h"

#include <vector>

namespace quenbrook {

class UserBankItem;

// Offers that sell packs of the bank. None of them is listed or opened before the bank knows its packs.

// A pack and, where the price fell, the one that has the price of before.
class UserOfferMoneySale : public UserOffer {
public:
    explicit UserOfferMoneySale(int id);
    ~UserOfferMoneySale() override;

    void update(const Value& offers) override;
    bool isComplete() const override { return bankItem != nullptr; }

    UserBankItem* getBankItem() const { return bankItem.get(); }
    // Or none.
    UserBankItem* getBankItemOld() const { return bankItemOld.get(); }
    Ref<Clip> getIcon() const override;

private:
    Ref<UserBankItem> bankItem;
    Ref<UserBankItem> bankItemOld;
};

// A bundle.
class UserOfferBuyItems : public UserOfferMoneySale {
public:
    using UserOfferMoneySale::UserOfferMoneySale;
    Ref<Clip> getIcon() const override;
};

// A currency or a bundle, for a time that begins with the login.
class UserOfferMoneySalePO : public UserOfferMoneySale {
public:
    using UserOfferMoneySale::UserOfferMoneySale;

    void update(const Value& offers) override;
    bool isMoneyOffer() const;
    std::string getName() const override;
    Ref<Clip> getIcon() const override;
};

class UserOfferMoneySalePO2 : public UserOfferMoneySalePO {
public:
    using UserOfferMoneySalePO::UserOfferMoneySalePO;
};

// Three packs to choose from.
class UserOfferSaleNP : public UserOffer {
public:
    explicit UserOfferSaleNP(int id);
    ~UserOfferSaleNP() override;

    void update(const Value& offers) override;
    bool isComplete() const override;

    const std::vector<Ref<UserBankItem>>& getBankItems() const { return bankItems; }
    bool isMoneyOffer() const;
    std::string getName() const override;
    Ref<Clip> getIcon() const override;

private:
    std::vector<Ref<UserBankItem>> bankItems;
};

// Shown to who rests on the map, or has lost again and again.
class UserOfferPUNP : public UserOfferMoneySale {
public:
    using UserOfferMoneySale::UserOfferMoneySale;
};

class UserOfferRP : public UserOfferMoneySale {
public:
    using UserOfferMoneySale::UserOfferMoneySale;
    Ref<Clip> getIcon() const override;
};

// The bank gives more of everything.
class UserOfferXN : public UserOffer {
public:
    using UserOffer::UserOffer;

    void update(const Value& offers) override;
    int getMult() const { return mult; }
    Ref<Clip> getIcon() const override;

private:
    int mult = 2;
};

// Packs after which no advert shows between screens.
class UserOfferNA : public UserOffer {
public:
    explicit UserOfferNA(int id);
    ~UserOfferNA() override;

    void update(const Value& offers) override;
    bool needToShowInPanel() const override { return false; }
    // Up to three.
    const std::vector<Ref<UserBankItem>>& getBankItems() const { return bankItems; }

private:
    std::vector<Ref<UserBankItem>> bankItems;
};

}
