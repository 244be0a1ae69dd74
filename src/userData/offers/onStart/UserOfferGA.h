#pragma once

#include "userData/offers/onStart/UserOfferOnStart.h"

namespace quenbrook {

class GAOffer;
class UserBankItem;

// A bundle for any occasion: its record says what it looks like.
class UserOfferGA : public UserOfferOnStart {
public:
    explicit UserOfferGA(int id);
    ~UserOfferGA() override;

    void update(const Value& offers) override;
    bool isComplete() const override;
    UserBankItem* getBankItem() const { return bankItem.get(); }
    // The character's animation, "" for none.
    std::string getPersAnim() const;
    Ref<Clip> getIcon() const override;

private:
    Ref<UserBankItem> bankItem;
    // Or none.
    Ref<GAOffer> staticData;
};

}
