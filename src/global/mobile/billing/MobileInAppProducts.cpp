/*
 * Keeps the store's products by their ids. init() builds the ids from the bank's positions,
 * requestNext() asks for a batch, and onProducts() stores the answer and asks again until
 * `waitingIds` is empty. finish() ends the round, after success or failure alike, and sends the
 * event. Local builds fill the list themselves. Callers of checkInited() or onActivate() start a
 * new round only while no product is known.
 */
#include "global/mobile/billing/MobileInAppProducts.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "platform/base/Text.h"
#include "platform/tween/DelayedCalls.h"
#include "userData/bank/BankItem.h"
#include "userData/bank/UserBank.h"

namespace quenbrook {

namespace {

// Androids' store answers for no more at once.
constexpr size_t ANDROID_BATCH = 20;
// Seconds.
constexpr double WAIT_AFTER_ACTIVATION = 3;

}

std::string MobileInAppProducts::BANK_ITEM_ID_PREFIX()
{
    return Mobile::getParams()->text(MobileParamsType::BANK_ITEM_ID_PREFIX);
}

void MobileInAppProducts::setBankItemIdPrefix(const std::string& prefix)
{
    Mobile::getParams()->set(MobileParamsType::BANK_ITEM_ID_PREFIX, prefix);
}

void MobileInAppProducts::init()
{
    if (BUILD_LOCAL) {
        // No store is asked, so the products are there on return and finish() isn't run.
        generateLocalProducts(makeProductIds());
        wasInited = true;
        return;
    }
    // A second round would refill `waitingIds` while the batches of the first are still being
    // taken from it.
    if (BUILD_ANDROID && isRequesting)
        return;
    waitingIds = makeProductIds();
    log("Request Products: " + join(waitingIds, ", "));
    requestNext();
}

std::vector<std::string> MobileInAppProducts::makeProductIds()
{
    // Tiers are recorded only while the table is empty, so later rounds leave it as it is.
    const bool isFirst = tierDict.empty();
    std::vector<std::string> ids;
    for (const BankItem& position : UserBank::getAllPositions()) {
        ids.push_back(BANK_ITEM_ID_PREFIX() + position.id);
        if (isFirst)
            tierDict[ids.back()] = position.tier;
    }
    return ids;
}

void MobileInAppProducts::generateLocalProducts(const std::vector<std::string>& ids)
{
    // These records have no price in millionths, so value() becomes 3.99 from "value", while
    // price() still says "0.99".
    for (const std::string& id : ids)
        products[id] = MobileInAppProduct::ofDataObject(Value::record({{"productId", id},
                                                                       {"price", "0.99"},
                                                                       {"title", "Test Title"},
                                                                       {"description", "Test Description"},
                                                                       {"price_currency_code", "USD"},
                                                                       {"price_currency_symbol", "$"},
                                                                       {"value", "3.99"}}));
}

void MobileInAppProducts::requestNext()
{
    isRequesting = true;
    // On Android 45 ids go out as 20, 20 and 5, each batch after the answer to the one before.
    // Elsewhere all go at once.
    const size_t size = BUILD_ANDROID ? std::min(waitingIds.size(), ANDROID_BATCH) : waitingIds.size();
    const auto end = waitingIds.begin() + static_cast<std::ptrdiff_t>(size);
    const std::vector<std::string> batch(waitingIds.begin(), end);
    // The batch was copied above, so the ids can leave the list before the store answers.
    waitingIds.erase(waitingIds.begin(), end);
    Mobile::getPurchases()->getProductInfo(batch, Callback(this, &MobileInAppProducts::onProducts),
                                           Callback(this, &MobileInAppProducts::finish));
}

void MobileInAppProducts::onProducts(const Value& details)
{
    // Adds or replaces by id and removes nothing, so a product absent from a later answer stays
    // known. Records without an id are skipped.
    for (const Value& data : details.values())
        if (Ref<MobileInAppProduct> product = MobileInAppProduct::ofDataObject(data))
            products[product->productId()] = product;
    if (waitingIds.empty())
        finish();
    else
        requestNext();
}

void MobileInAppProducts::finish()
{
    // After a failure some ids may still wait; they are dropped, and products from earlier batches
    // are kept.
    waitingIds.clear();
    isRequesting = false;
    // The state is complete before the event goes out, so a listener may call init() again at
    // once.
    wasInited = true;
    Mobile::getInstance()->dispatchEventWith(EVENT_PRODUCTS_INITED);
}

// Can return false although it has just asked, if the store's answer comes later; the event tells
// when to look again.
bool MobileInAppProducts::checkInited()
{
    if (products.empty())
        init();
    return !products.empty();
}

MobileInAppProduct* MobileInAppProducts::getProduct(const std::string& productId) const
{
    const auto found = products.find(productId);
    return found == products.end() ? nullptr : found->second.get();
}

MobileInAppProduct* MobileInAppProducts::getProductByBankId(const std::string& bankId) const
{
    // Builds the id as makeProductIds() does, with the prefix that is set now.
    return getProduct(BANK_ITEM_ID_PREFIX() + bankId);
}

int MobileInAppProducts::getTier(const std::string& productId) const
{
    const auto found = tierDict.find(productId);
    return found == tierDict.end() ? 0 : found->second;
}

void MobileInAppProducts::onActivate()
{
    // Before the first round has ended there is nothing to repeat. Three seconds after a return to
    // the game, the store is asked again if it has given no products so far.
    if (inited() && Game::isLoaded())
        after(WAIT_AFTER_ACTIVATION, Callback(this, [this] { checkInited(); }));
}

}
