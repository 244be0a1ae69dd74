#pragma once

#include "platform/base/EventDispatcher.h"

#include <optional>
#include <string>

namespace quenbrook {

class UserBankItem;
class Value;

// A pack of the bank as the phone's store sells it.
class MobileInAppProduct : public EventDispatcher {
public:
    // None when the store's record names no product.
    static Ref<MobileInAppProduct> ofDataObject(const Value& data);

    // False while a purchase of it waits for the game's server: the store sells no second one until then.
    bool isAvalible() const { return avalible; }

    // As the store writes it, with its currency
    const std::string& price() const { return texts.price; }
    const std::string& title() const { return texts.title; }
    const std::string& description() const { return texts.description; }
    const std::string& productId() const { return texts.productId; }
    // "EUR", or "" where the store doesn't say
    const std::string& priceCurrencyCode() const { return texts.currencyCode; }
    const std::string& priceCurrencySymbol() const { return texts.currencySymbol; }
    double value() const { return number; }
    // Of the pack in the player's bank; "" for a product of another kind.
    std::string bankId() const;
    UserBankItem* userBankItem() const;
    // As buttons show the price.
    const std::string& getFormattedPrice();

private:
    friend class MobilePurchases;
    void setIsAvalible(bool value);

    struct Texts {
        std::string price;
        std::string title;
        std::string description;
        std::string productId;
        std::string currencyCode;
        std::string currencySymbol;
    };
    Texts texts;
    double number = 0;
    bool avalible = true;
    std::optional<std::string> formattedPrice;
};

struct MobileInAppProductEvent : Event {
    static constexpr auto AVALIBLE_CHANGED = "MobileInAppProductEventChanged";

    static MobileInAppProductEvent ofProductForAvalibleChanged(MobileInAppProduct& product)
    {
        return MobileInAppProductEvent(AVALIBLE_CHANGED, product);
    }
    MobileInAppProductEvent(std::string_view type, MobileInAppProduct& product)
        : Event(std::string(type)), product(&product)
    {
    }
    const Ref<MobileInAppProduct> product;
};

}
