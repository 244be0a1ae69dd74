#pragma once

#include "platform/extensions/NativeExtension.h"

namespace quenbrook {

// Stands in for the phone's store: sells what its price list holds, and keeps each purchase, also across
// starts, until it is removed. Receipts are sealed with the key "storeKey".
class StoreExtension : public NativeExtension {
public:
    // Calls
    static constexpr auto INIT = "init";
    static constexpr auto GET_PRODUCTS = "getProductsInfo";
    static constexpr auto PURCHASE = "makePurchase";
    static constexpr auto REMOVE = "removePurchase";

    // What it tells: {details: {product: …}, purchases: […]}, a purchase, or what went wrong
    static constexpr auto PRODUCT_INFO = "PRODUCT_INFO_RECEIVED";
    static constexpr auto PRODUCT_INFO_ERROR = "PRODUCT_INFO_ERROR";
    static constexpr auto PURCHASE_SUCCESS = "PURCHASE_SUCCESSFUL";
    static constexpr auto PURCHASE_ERROR = "PURCHASE_ERROR";
    static constexpr auto RESTORE_INFO = "RESTORE_INFO_RECEIVED";

    using NativeExtension::NativeExtension;

    Value call(std::string_view function, const ExtensionArguments& arguments) override;
    bool opensScreen(std::string_view function) const override { return function == PURCHASE; }

private:
    void tellProducts(const Value& ids);
    void purchase(const std::string& product, const std::string& extra);
    void ask(const Value& product, const std::string& extra);
    void sell(const std::string& product, const std::string& extra);
    void remove(const std::string& product, const std::string& receipt);
    void tell(const char* code, const std::string& text);
};

}
