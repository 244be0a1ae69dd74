/*
 * Holds one bank item that update fills and isComplete judges.
 */
#pragma once

#include "userData/offers/onStart/UserOfferOnStart.h"

namespace quenbrook {

class UserBankItem;

// A bundle at Halloween.
class UserOfferHW : public UserOfferOnStart {
public:
    explicit UserOfferHW(int id);
    ~UserOfferHW() override;

    void update(const Value& offers) override;
    bool isComplete() const override;
    // The offer keeps ownership. Callers need the full type, which is only declared here.
    UserBankItem* getBankItem() const { return bankItem.get(); }
    Ref<Clip> getIcon() const override;

private:
    Ref<UserBankItem> bankItem;
};

}
