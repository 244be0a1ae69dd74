#pragma once

#include "global/mobile/AbstractMobilePackage.h"
#include "platform/base/Callback.h"
#include "platform/base/Value.h"
#include "platform/tween/TweenHandle.h"

#include <deque>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace quenbrook {

class ExtensionContext;
class MobileInAppProduct;
struct StatusEvent;

// Carries a pack from the phone's store to the game's server: `Mobile::getPurchases()`. The store keeps a
// paid purchase until the server has credited it, and tells of it again and again: whatever happens on the
// way, the player gets it once.
class MobilePurchases : public AbstractMobilePackage {
public:
    MobilePurchases();

    // Calls back once, after the pack was credited, and never when it is refused, fails or is cancelled.
    // `refData` tells where the player bought: {bk_ref, bk_lvl, bk_loc, bk_act}.
    void makePurchase(MobileInAppProduct* product, Callback<> successCallback, const Value& refData);

    // For the catalogue: the store's records of these products by id, or none. An earlier request that still
    // waits has failed by this.
    void getProductInfo(const std::vector<std::string>& productIds, Callback<const Value&> success,
                        Callback<> error);

    void onPreloaderStarted() override;
    void onGameStart() override;
    void onActivate() override;

protected:
    ~MobilePurchases() override;

private:
    // What the store tells
    void onStatus(const StatusEvent& event);
    void onProductInfo(const std::string& text);
    void onProductInfoError(const std::string& text);
    void onPurchaseSuccess(const std::string& text);
    void onPurchaseError(const std::string& text);

    // A purchase is the store's record of it: {productId, receipt, receiptBase64, extra}.
    void buyTestProduct(const MobileInAppProduct& product);
    void queue(const Value& purchase);
    void tryPurchaseProcessing();
    void tryPurchaseOne(const Value& purchase);
    void sendAndroidReceipt(const Value& purchase);
    void sendReceipt(const Value& purchase, const Value& sign, const Value& data, const std::string& order);
    void onServerAnswer(const Value& purchase, const std::string& order, const Value& reply);
    void onCredited(const Value& purchase);
    bool isFirstCredit(const Value& purchase);
    void tellAnalytics(const Value& purchase);
    void setAvalible(const Value& purchase, bool value);

    Ref<ExtensionContext> store;
    std::string lastOrderId;
    Callback<const Value&> onProducts;
    Callback<> onNoProducts;
    Value refData = Value::record();
    std::deque<Value> purchaseSuccessfullQueue;
    // By their receipts.
    std::set<std::string> credited;
    // By product.
    std::map<std::string, Callback<>> successCallbacksDict;
    TweenHandle busyScreen;
    // The server has refused one, or its answer was unreadable.
    bool isOwed = false;
};

}
