/*
 * Takes what the store sells to the game's server and closes it in the store once the server
 * agrees. Store events arrive in onStatus; a fresh success and the open purchases listed in a
 * product answer both end up in purchaseSuccessfullQueue. tryPurchaseProcessing empties that queue
 * only when the products are there and the player is in the game, so it is called after each
 * queueing, after a product answer and at the start of the game. An answer without an error leads
 * to onCredited, which removes the purchase from the store before the buyer's callback runs.
 */
#include "global/mobile/billing/MobilePurchases.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "global/GameTimer.h"
#include "global/logs/Log.h"
#include "global/logs/ServerLogs.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/MobileAnesType.h"
#include "global/mobile/analytics/MobileAnalytics.h"
#include "global/mobile/system/MobileSystemSettingsKeys.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/LoaderWindow.h"
#include "localization/Localization.h"
#include "platform/base/Text.h"
#include "platform/data/Json.h"
#include "platform/extensions/StoreExtension.h"
#include "platform/runtime/Application.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double WAIT_FOR_SCREEN = 0.2;
// Some stores ask parents first, which may take days.
constexpr double LONGEST_BUSY = 30;

// Goes with each purchase.
std::string extraText()
{
    return Json::write(Value::record({{"uid", Game::getUser()->getUid()}}));
}

// Until this holds, paid purchases wait in the queue instead of going to the server.
bool checkGameEntered()
{
    return Game::isLoaded() && Game::getMainController() && !Social::uid().empty() && Game::getUser();
}

std::string productIn(const Value& purchase)
{
    return purchase["productId"].text().value_or("");
}

void showBusy()
{
    Application::current().whenActive(Callback([] { LoaderWindow::show(true); }));
}

// The store may answer without having shown a screen, whose end would bring the sound back.
void hideBusy()
{
    Application::current().whenActive(Callback([] {
        LoaderWindow::hide();
        Game::getSoundController()->onActivate();
    }));
}

}

MobilePurchases::MobilePurchases() = default;

MobilePurchases::~MobilePurchases() = default;

// The way to the store

void MobilePurchases::onPreloaderStarted()
{
    // A second start of the preloader stops here, so the listener is added and INIT is called
    // once.
    if (BUILD_LOCAL || store)
        return;
    // An extension that is absent or of another type leaves `store` null. Product requests then
    // fail at once, and makePurchase returns without buying.
    store = Ref(dynamic_cast<ExtensionContext*>(Mobile::getAne(MobileAnesType::IN_APP_PURCHASE)));
    if (!store)
        return;
    store->addEventListener(StatusEvent::STATUS, Callback(this, &MobilePurchases::onStatus));
    store->call(StoreExtension::INIT, Mobile::getParams()->text(MobileParamsType::GOOGLE_PLAY_PUBLIC_KEY),
                true);
}

void MobilePurchases::onStatus(const StatusEvent& event)
{
    // A missing code or level reads as "", and a code that matches no branch is ignored.
    const std::string code = event.code.value_or(""), text = event.level.value_or("");
    if (code == StoreExtension::PRODUCT_INFO)
        onProductInfo(text);
    else if (code == StoreExtension::PRODUCT_INFO_ERROR)
        onProductInfoError(text);
    else if (code == StoreExtension::PURCHASE_SUCCESS)
        onPurchaseSuccess(text);
    else if (code == StoreExtension::PURCHASE_ERROR)
        onPurchaseError(text);
    else if (code == StoreExtension::RESTORE_INFO)
        log("restore info received");
}

void MobilePurchases::getProductInfo(const std::vector<std::string>& productIds,
                                     Callback<const Value&> success, Callback<> error)
{
    if (!store)
        return error();
    // Fails the earlier request that still waits before its handlers are overwritten; otherwise
    // its caller would hear nothing.
    std::exchange(onNoProducts, {})();
    onProducts = std::move(success);
    onNoProducts = std::move(error);
    Value ids = Value::list();
    for (const std::string& id : productIds)
        ids.add(id);
    store->call(StoreExtension::GET_PRODUCTS, ids, Value::list());
}

void MobilePurchases::onProductInfo(const std::string& text)
{
    // This request is answered, so the next getProductInfo must not report it as failed.
    onNoProducts = {};
    // Taking the handler out lets one request have one answer. An answer that nobody asked for
    // ends at the next test, and its purchases aren't read.
    const Callback<const Value&> success = std::exchange(onProducts, {});
    if (!success)
        return;
    // The sign is replaced in the raw text, before parsing, so it changes wherever it stands: "99
    // ₽" becomes "99 RUB".
    const std::optional<Value> answer = Json::parse(replaceAll(text, "₽", "RUB"));
    if (!answer) {
        // Unreadable text still counts as an answer: the asker gets an empty value, not its error
        // callback, and the queue gets its try.
        success(Value());
        return tryPurchaseProcessing();
    }
    for (const Value& purchase : (*answer)["purchases"].values()) {
        // Compares with what waits in the queue right now. A purchase already on its way to the
        // server is no longer there and may be sent again; isFirstCredit then keeps the reward
        // single.
        const bool isQueued =
            std::ranges::count(purchaseSuccessfullQueue, productIn(purchase), productIn) > 0;
        if (purchase.isRecord() && !isQueued)
            purchaseSuccessfullQueue.push_back(purchase);
    }
    const Value details = (*answer)["details"];
    if (const Value price = details[MobileInAppProducts::BANK_ITEM_ID_PREFIX() + "price"]; price.isPresent())
        Queries::setPriceMobile(price);
    // The asker gets its products before the queue is tried, because sending depends on
    // checkInited.
    success(details);
    tryPurchaseProcessing();
}

void MobilePurchases::onProductInfoError(const std::string& text)
{
    log("product info error " + text);
    std::exchange(onNoProducts, {})();
}

// Buying

void MobilePurchases::makePurchase(MobileInAppProduct* product, Callback<> successCallback,
                                   const Value& newRefData)
{
    // Kept until the credit, when tellAnalytics reads bk_ref from it.
    refData = newRefData;
    log("makePurchase ");
    if (!product)
        return log("Purchased Product is Null");
    // Must come before the test of `store`, which is null in a local build.
    if (BUILD_LOCAL) {
        // Stored before the purchase is queued, since onCredited looks for it by product id.
        successCallbacksDict[product->productId()] = std::move(successCallback);
        return buyTestProduct(*product);
    }
    if (!store)
        return;
    // sendReceipt makes a product unavailable and onCredited frees it again. In between, also
    // after a refusal, it can't be bought a second time.
    if (!product->isAvalible()) {
        log("makePurchase Error: Prev purchase not completed");
        InfoWindow::of($("attention"), $("purchase_not_completed"), {.maxWidth = 500, .maxHeight = 600});
        // The store tells of the open purchase again, and so it is sent once more.
        return Mobile::getInAppProducts()->init();
    }
    // There is one callback for each product: a new attempt replaces what an earlier failed one
    // left.
    successCallbacksDict[product->productId()] = std::move(successCallback);
    showBusy();
    // Without this the timer of an earlier purchase would hide the new screen too soon: started at
    // 0 and again at 20, it would vanish at 30 instead of 50. The timer only hides the screen; a
    // later answer from the store is still handled.
    busyScreen.stop();
    busyScreen = after(LONGEST_BUSY, Callback(this, [] { hideBusy(); }));
    const std::string extra = extraText();
    // On iOS the extra is also kept in the phone's settings, where tryPurchaseOne reads it for the
    // log.
    if (BUILD_IOS)
        Mobile::getSystemUtils()->saveSettings(MobileSystemSettingsKeys::PURCHASE_EXTRA, extra);
    // Silent while the store's screen is up; hideBusy brings the sound back.
    Game::getSoundController()->onDeactivate();
    *Mobile::NEED_EXIT_TIMER = false;
    // The pause lets the loader appear before the store's screen. The delayed call holds its own
    // id and extra, so `product` needn't live that long.
    after(WAIT_FOR_SCREEN, Callback(this, [this, id = product->productId(), extra] {
              store->call(StoreExtension::PURCHASE, id, extra);
          }));
}

// Without a store every purchase succeeds, and only servers for tests accept it.
void MobilePurchases::buyTestProduct(const MobileInAppProduct& product)
{
    // Built like an Android receipt, so that sendAndroidReceipt can read it: the order is a JSON
    // text inside the receipt. Without an orderId it is logged as "test". The time is multiplied
    // as a double, because 1700000000 becomes 1700000000000, which a 32-bit integer can't hold.
    const Value signedData =
        Value::record({{"packageName", Mobile::getParams()->text(MobileParamsType::STORE_APP_ID)},
                       {"productId", product.productId()},
                       {"purchaseTime", double(GameTimer::get()) * 1000},
                       {"purchaseState", 0},
                       {"purchaseToken", ""}});
    const Value receipt = Value::record({{"signature", ""}, {"signedData", Json::write(signedData)}});
    queue(Value::record({{"productId", product.productId()},
                         {"appStoreReceiptURL", ""},
                         {"receiptBase64", ""},
                         {"receipt", receipt},
                         {"extra", extraText()}}));
}

void MobilePurchases::onPurchaseSuccess(const std::string& text)
{
    log("on purchase successfull");
    busyScreen.stop();
    hideBusy();
    // JSON that is valid but no record, such as a bare number, is dropped like unreadable text.
    if (const std::optional<Value> purchase = Json::parse(text); purchase && purchase->isRecord())
        queue(*purchase);
    else
        log("ERROR Parse PurchaseSuccessfull Data: no purchase");
}

void MobilePurchases::onPurchaseError(const std::string& text)
{
    log("purchase error: " + text);
    // The order named here is the last one sendAndroidReceipt handled in this run, not the one
    // that failed; it is empty if there was none.
    Game::getLogs()->paymentErrorFromAne(text + "; last orderId = " + lastOrderId);
    busyScreen.stop();
    hideBusy();
    // The store sells nothing twice: an earlier purchase of it may be paid and still unheard of.
    Mobile::getInAppProducts()->init();
}

// From the store to the server

void MobilePurchases::onGameStart()
{
    // Sends what came from the store before the player was in the game.
    if (store)
        tryPurchaseProcessing();
}

// What the server didn't take, for whatever reason, is brought there again when the player comes back.
void MobilePurchases::onActivate()
{
    // The flag is cleared before asking, so one refusal causes one new try; another refusal sets
    // it again.
    if (std::exchange(isOwed, false))
        Mobile::getInAppProducts()->init();
}

void MobilePurchases::queue(const Value& purchase)
{
    purchaseSuccessfullQueue.push_back(purchase);
    tryPurchaseProcessing();
}

// Without products it asks for them, and their arrival leads here again.
void MobilePurchases::tryPurchaseProcessing()
{
    // checkInited stands first so that missing products are asked for even while the game is still
    // loading.
    if (!Mobile::getInAppProducts()->checkInited() || !checkGameEntered())
        return;
    while (!purchaseSuccessfullQueue.empty()) {
        const Value purchase = purchaseSuccessfullQueue.front();
        // Leaves the queue before it is sent, so that a nested call can't send it twice. A refused
        // purchase isn't put back; it returns by way of the store.
        purchaseSuccessfullQueue.pop_front();
        tryPurchaseOne(purchase);
    }
}

void MobilePurchases::tryPurchaseOne(const Value& purchase)
{
    log("purchase info " + productIn(purchase));
    if (!BUILD_IOS)
        return sendAndroidReceipt(purchase);
    log("extra = " + Mobile::getSystemUtils()->getSettings(MobileSystemSettingsKeys::PURCHASE_EXTRA));
    // iOS has no separate signature and no order text: the whole receipt goes as data.
    sendReceipt(purchase, Value(), purchase["receiptBase64"], "");
}

void MobilePurchases::sendAndroidReceipt(const Value& purchase)
{
    const Value receipt = purchase["receipt"];
    const std::string signedData = receipt["signedData"].text().value_or("");
    // An empty order text counts as an empty record and is still sent, with the order id "test".
    // Text that is there but can't be parsed stops the purchase here, before the server hears of
    // it.
    const std::optional<Value> order = signedData.empty() ? Value::record() : Json::parse(signedData);
    if (!receipt.isRecord() || !order)
        return log("ERROR Parse PurchaseSuccessfull Data: no receipt");
    lastOrderId = (*order)["orderId"].text().value_or("test");
    const std::string text = lastOrderId + "; extra=" + purchase["extra"].text().value_or("");
    Game::getLogs()->paymentBefore(text);
    sendReceipt(purchase, receipt["signature"], signedData, text);
}

void MobilePurchases::sendReceipt(const Value& purchase, const Value& sign, const Value& data,
                                  const std::string& order)
{
    // Closes the product before the request goes out, so the player can't buy it again while the
    // server decides.
    setAvalible(purchase, false);
    // The answer comes later, so the callback keeps its own purchase and order text.
    Queries::paymentMobile(sign, data, Value(), Callback(this, [this, purchase, order](const Value& reply) {
                               onServerAnswer(purchase, order, reply);
                           }));
}

// A refused purchase stays with the store, which tells of it again.
void MobilePurchases::onServerAnswer(const Value& purchase, const std::string& order, const Value& reply)
{
    const Value error = reply["error"];
    if (!BUILD_IOS && error.isPresent())
        Game::getLogs()->paymentGotBadAnswerFromServer(order);
    else if (!BUILD_IOS)
        Game::getLogs()->paymentGotGoodAnswerFromServer(order);
    if (error.isPresent()) {
        // onActivate reads this and asks the store again when the player returns.
        isOwed = true;
        return log("Purchase server sended error: " + error.toText());
    }
    log("Purchase server sended OK");
    onCredited(purchase);
}

void MobilePurchases::onCredited(const Value& purchase)
{
    const std::string id = productIn(purchase);
    if (store) {
        const Value receipt = purchase["receipt"];
        // From here on the store need not report the purchase any more. It is done before the test
        // for a first credit, so a purchase credited twice is also removed twice. A receipt that
        // is a record goes as JSON, any other as its plain text.
        store->call(StoreExtension::REMOVE, id, receipt.isRecord() ? Json::write(receipt) : receipt.toText());
    }
    // Comes before the callback, so that one which buys the same product again isn't turned away.
    setAvalible(purchase, true);
    if (!isFirstCredit(purchase))
        return;
    // The callback leaves the map before it runs: it can't run twice, and it may start a new
    // purchase of the same product. A purchase left from an earlier run has no callback, and only
    // the analytics hear of it.
    if (auto callback = successCallbacksDict.extract(id))
        callback.mapped()();
    tellAnalytics(purchase);
}

// A receipt travels at every chance, and its second answer may come when the product is being bought again.
bool MobilePurchases::isFirstCredit(const Value& purchase)
{
    const Value receipt = BUILD_IOS ? purchase["receiptBase64"] : purchase["receipt"]["signedData"];
    // insert tells whether the receipt is new: the first credit gives true, the same receipt again
    // gives false. The set lasts for this run only. Without a store each purchase counts as first,
    // since two test purchases made at the same game time have equal receipts.
    return !store || credited.insert(receipt.toText()).second;
}

void MobilePurchases::tellAnalytics(const Value& purchase)
{
    const std::string id = productIn(purchase);
    Value params = Value::record();
    if (refData["bk_ref"].isPresent())
        params.set("ref", refData["bk_ref"]);
    Mobile::getAnalytics()->onOrder(purchase, params);
    if (MobileInAppProduct* product = Mobile::getInAppProducts()->getProduct(id))
        Mobile::getAnalytics()->onBuySuccess(*product);
}

void MobilePurchases::setAvalible(const Value& purchase, bool value)
{
    // A product that the catalogue doesn't know is passed over.
    if (MobileInAppProduct* product = Mobile::getInAppProducts()->getProduct(productIn(purchase)))
        product->setIsAvalible(value);
}

}
