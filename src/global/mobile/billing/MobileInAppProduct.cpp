/*
 * Turns a store record into a product and derives from it the numeric price, the pack's id and the
 * price text for buttons. The texts and the number are set once in ofDataObject(); afterwards only
 * the availability changes, which is announced by an event, and the formatted price is filled in
 * on first use.
 */
#include "global/mobile/billing/MobileInAppProduct.h"

#include "core/Game.h"
#include "global/mobile/billing/MobileInAppProducts.h"
#include "otherutils/TextFormating.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"

#include <cmath>

namespace quenbrook {

namespace {

// The store's number in millionths is exact; its price text is the last resort.
double valueIn(const Value& data)
{
    // For example, 4990000 millionths give 4.99. A missing, zero or negative number falls through
    // to the next source.
    if (const double micros = data["price_amount_micros"].toReal(); micros > 0)
        return micros / 1e6;
    if (const double value = data["value"].toReal(); value > 0)
        return value;
    return Utils::getNumberFromString(data["price"].toText(), true);
}

}

Ref<MobileInAppProduct> MobileInAppProduct::ofDataObject(const Value& data)
{
    auto text = [&data](const char* key) { return data[key].text().value_or(""); };
    // The product id is the one required field; other missing texts become "".
    if (text("productId").empty())
        return nullptr;
    auto product = make<MobileInAppProduct>();
    product->texts = {.price = text("price"),
                      .title = text("title"),
                      .description = text("description"),
                      .productId = text("productId"),
                      .currencyCode = text("price_currency_code"),
                      .currencySymbol = text("price_currency_symbol")};
    product->number = valueIn(data);
    return product;
}

std::string MobileInAppProduct::bankId() const
{
    // With the prefix "shop." the id "shop.pack5" gives "pack5". If the prefix is empty or doesn't
    // match, the second part between underscores counts: "a_b_c" gives "b", and "abc" gives "".
    const std::string prefix = MobileInAppProducts::BANK_ITEM_ID_PREFIX();
    if (!prefix.empty() && productId().starts_with(prefix))
        return productId().substr(prefix.size());
    const std::vector<std::string> parts = split(productId(), "_");
    return parts.size() > 1 ? parts[1] : "";
}

UserBankItem* MobileInAppProduct::userBankItem() const
{
    return Game::getUser()->getBank()->getById(bankId());
}

const std::string& MobileInAppProduct::getFormattedPrice()
{
    // Worked out once and then kept, since price and currency don't change after the product is
    // made.
    if (!formattedPrice) {
        // Without a currency code or a readable number, the store's own text is shown.
        const bool isKnown = !priceCurrencyCode().empty() && !std::isnan(value());
        formattedPrice = isKnown ? TextFormating::getCurrencyText(value(), priceCurrencyCode(), 1) : price();
    }
    return *formattedPrice;
}

void MobileInAppProduct::setIsAvalible(bool value)
{
    // Set before the event, so listeners that ask isAvalible() see the new state.
    avalible = value;
    dispatchEvent(MobileInAppProductEvent::ofProductForAvalibleChanged(*this));
}

}
