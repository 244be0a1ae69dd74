#pragma once

#include "global/mobile/AbstractMobilePackage.h"
#include "global/mobile/billing/MobileInAppProduct.h"

#include <map>
#include <vector>

namespace quenbrook {

// What the phone's store tells of the bank's packs: `Mobile::getInAppProducts()`.
class MobileInAppProducts : public AbstractMobilePackage {
public:
    // Sent by `Mobile` whenever the store has answered, or can't.
    static constexpr auto EVENT_PRODUCTS_INITED = "EVENT_PRODUCTS_INITED";

    // A product's id is this and the id of its pack.
    static std::string BANK_ITEM_ID_PREFIX();
    static void setBankItemIdPrefix(const std::string& prefix);

    // Asks the store for the products of all bank positions.
    void init();
    // The store has answered once, or couldn't.
    bool inited() const { return wasInited; }
    // Whether products are known. If not, it asks for them.
    bool checkInited();

    // None when the store doesn't have it.
    MobileInAppProduct* getProduct(const std::string& productId) const;
    MobileInAppProduct* getProductByBankId(const std::string& bankId) const;
    const std::map<std::string, Ref<MobileInAppProduct>>& getAllProducts() const { return products; }
    // 0 for a product of no position.
    int getTier(const std::string& productId) const;

    void onResourcesLoaded() override { init(); }
    void onActivate() override;

private:
    std::vector<std::string> makeProductIds();
    void generateLocalProducts(const std::vector<std::string>& ids);
    void requestNext();
    void onProducts(const Value& details);
    void finish();

    std::map<std::string, Ref<MobileInAppProduct>> products;
    std::map<std::string, int> tierDict;
    // Still to be asked for.
    std::vector<std::string> waitingIds;
    bool isRequesting = false;
    bool wasInited = false;
};

}
