#pragma once

#include "customDisplayObjects/Clip.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/OfferFields.h"

namespace quenbrook {

// The pack that an offer sells.
struct OfferPack {
    // None where the bank doesn't know it, or nothing would be in it.
    static Ref<UserBankItem> at(const Value& position);
    // Changes it only where the field is there.
    static void take(const OfferFields& fields, const std::string& field, Ref<UserBankItem>& pack);
    // An icon for the column with an animation in it.
    static Ref<Clip> icon(const std::string& symbol, const std::string& animation, double scale = 1,
                          double lower = 0);
};

// A pack that gives more than usual: as much as its price before would have bought.
class DiscountedPack {
public:
    void update(const OfferFields& fields);

    UserBankItem* get() const { return pack.get(); }
    // What is paid of the price before, and what is saved, in percent.
    int getPercent() const { return 100 - bonus; }
    int getPercentText() const { return bonus; }
    int getCrystalCount() const;
    std::string getWasLabel() const { return pack->getLabelBeforeSale(bonus); }

private:
    Ref<UserBankItem> pack;
    int bonus = 0;
};

}
