/*
 * Plays a store that sells products from a price list and keeps what was paid in a file until the
 * game removes it. A purchase is checked against the list and the kept purchases, then sold,
 * refused or put to the player, as the run's `store` setting tells. What is sold gets a sealed
 * receipt and is written down before success is told. `tellProducts` reports kept purchases again,
 * so one whose success went unheard isn't lost. Answers go out through `tell`, after a delay.
 */
#include "platform/extensions/StoreExtension.h"

#include "platform/base/Random.h"
#include "platform/data/Amf3.h"
#include "platform/data/Base64.h"
#include "platform/data/Digest.h"
#include "platform/data/Json.h"
#include "platform/extensions/NativeScreen.h"
#include "platform/runtime/Runtime.h"

#include <cstdio>

namespace quenbrook {

namespace {

constexpr auto PRICE_LIST = "content/replies/store.json";
constexpr auto PURCHASES_FILE = "device/purchases.amf";
// How many there were.
constexpr auto ORDERS_FILE = "device/orders.txt";
// Seconds until it answers.
constexpr double USUAL = 0.3, SLOW = 20;

// The settings tested here are "ask", "refuse", "fail", "later" and "slow"; with another one a
// valid purchase is sold at once and told after the usual delay.
bool isTold(const char* behaviour)
{
    return Runtime::current().facts().store == behaviour;
}

// As the store's own pages describe a product; none for one that it doesn't sell.
Value describe(const Value& prices, const std::string& id)
{
    for (const Value& entry : prices.values()) {
        if (entry["id"].text() != id)
            continue;
        // Prices are listed in millionths of the currency: 1990000 gives 1.99, and with "EUR" the
        // text "1.99 EUR".
        const double value = entry["micros"].toReal() / 1e6;
        const std::string currency = entry["currency"].toText();
        char price[32];
        // The size bounds the text, so a very long currency name is cut short and doesn't run over
        // the buffer.
        std::snprintf(price, sizeof price, "%.2f %s", value, currency.c_str());
        return Value::record({{"productId", id},
                              {"price", price},
                              {"title", entry["title"].text().value_or(id)},
                              {"description", ""},
                              {"price_currency_code", currency},
                              {"price_currency_symbol", currency},
                              {"value", value},
                              {"price_amount_micros", entry["micros"]}});
    }
    return {};
}

Value readPrices()
{
    const FileContent file = Runtime::current().files().application().read(PRICE_LIST);
    // A list that can't be parsed gives none, which `tellProducts` reports as an error and
    // `purchase` treats as a product that isn't sold.
    return Json::parse(file.text()).value_or(Value())["products"];
}

// What was paid and not removed yet, by product.
Value readPurchases()
{
    const FileContent file = Runtime::current().files().storage().read(PURCHASES_FILE);
    const std::optional<Value> kept = file.isPresent() ? Amf3::decode(file.bytes) : std::nullopt;
    // A missing or unreadable file counts as no purchases, so callers can use the result as a
    // record without a check.
    return kept && kept->isRecord() ? *kept : Value::record();
}

bool writePurchases(const Value& purchases)
{
    return Runtime::current().files().storage().write(PURCHASES_FILE, Amf3::encode(purchases));
}

// None comes twice, neither from another device nor when the same chance and time come again on this one.
std::string newOrderId(int64_t now)
{
    const Folder& storage = Runtime::current().files().storage();
    const int number = Value(storage.read(ORDERS_FILE).text()).toInt() + 1;
    // The raised number is stored before the id is put together, so the next order counts on from
    // it.
    storage.write(ORDERS_FILE, std::to_string(number));
    Random chance = Random::general().stream("orders");
    // With 41 in the file the id reads "ORDER.", the time, "-42" and then two random numbers of
    // nine digits, joined by "-".
    std::string id = "ORDER." + std::to_string(now) + "-" + std::to_string(number);
    for (int part = 0; part < 2; ++part)
        id += "-" + std::to_string(chance.whole(100'000'000, 999'999'999));
    return id;
}

Value makePurchase(const std::string& product, const std::string& extra)
{
    const Facts& facts = Runtime::current().facts();
    const int64_t now = Clock::current().wallTime();
    const std::string order = newOrderId(now);
    // Written to text once, because the seal covers these exact characters: the receipt must carry
    // the same string, and writing the record anew could change it. `remove` compares this string
    // too.
    const std::string signedData = Json::write(Value::record({{"orderId", order},
                                                              {"packageName", facts.key("storeAppId")},
                                                              {"productId", product},
                                                              {"purchaseTime", now},
                                                              {"purchaseState", 0},
                                                              {"purchaseToken", Digest::md5(order)}}));
    const Value receipt = Value::record(
        {{"signature", Digest::seal(signedData, facts.key("storeKey"))}, {"signedData", signedData}});
    // The receipt goes along twice, as a record and as Base64 of its JSON text. `extra` is handed
    // back as the caller gave it.
    return Value::record({{"productId", product},
                          {"receipt", receipt},
                          {"receiptBase64", Base64::encode(bytesOf(Json::write(receipt)))},
                          {"extra", extra}});
}

}

// Results don't come back from here: the return value is none, and answers are sent as events. A
// removal is carried out without an answer.
Value StoreExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    if (function == GET_PRODUCTS && !arguments.empty()) {
        tellProducts(arguments[0]);
    } else if (function == PURCHASE) {
        purchase(textAt(arguments, 0), textAt(arguments, 1));
    } else if (function == REMOVE) {
        remove(textAt(arguments, 0), textAt(arguments, 1));
    }
    return {};
}

void StoreExtension::tell(const char* code, const std::string& text)
{
    context.send(code, text, isTold("slow") ? SLOW : USUAL);
}

void StoreExtension::tellProducts(const Value& ids)
{
    // Without a list the answer is an error. With one, an id that isn't sold is merely left out of
    // the details, so the game has to look for each product that it asked for.
    const Value prices = readPrices();
    if (!prices.isPresent())
        return tell(PRODUCT_INFO_ERROR, "the store has no price list");
    const Value details = Value::record();
    for (const Value& id : ids.values())
        if (const Value product = describe(prices, id.toText()); product.isPresent())
            details.set(id.toText(), product);
    // Kept purchases are added whatever ids were asked for. This is how a game learns of one that
    // it hasn't handled yet.
    const Value purchases = Value::list();
    for (const Value& purchase : readPurchases().values())
        purchases.add(purchase);
    tell(PRODUCT_INFO, Json::write(Value::record({{"details", details}, {"purchases", purchases}})));
}

void StoreExtension::purchase(const std::string& product, const std::string& extra)
{
    const Value described = describe(readPrices(), product);
    // The store's screen covers the game for a moment even when the purchase then fails. With
    // "ask" a real question does this instead, so nothing is opened here.
    if (!isTold("ask"))
        NativeScreen::pass();
    // The order matters: an unknown or already owned product is turned down before the setting has
    // a say, so "ask" doesn't put a question that can't lead to a sale.
    if (!described.isPresent())
        tell(PURCHASE_ERROR, "this isn't sold: " + product);
    else if (readPurchases().has(product))
        tell(PURCHASE_ERROR, "already owned: " + product);
    else if (isTold("ask"))
        ask(described, extra);
    else if (isTold("refuse"))
        tell(PURCHASE_ERROR, "cancelled");
    else if (isTold("fail"))
        tell(PURCHASE_ERROR, "the store is out of reach");
    else
        sell(product, extra);
}

void StoreExtension::ask(const Value& product, const std::string& extra)
{
    // Takes copies of the id and `extra`, since the answer may come long after this call, and
    // watches the context, because without it there is nobody left to tell.
    auto onChoice = [this, watched = Weak(&context), id = product["productId"].toText(), extra](int choice) {
        if (!watched.alive())
            return;
        if (choice == 0)
            sell(id, extra);
        else
            tell(PURCHASE_ERROR, "cancelled");
    };
    const std::string price = product["price"].toText();
    NativeScreen::ask(product["title"].toText() + "\n" + price, {"Buy for " + price, "Cancel"},
                      Callback(onChoice));
}

// Nobody pays for what can't be kept, nor twice when two questions stood open.
void StoreExtension::sell(const std::string& product, const std::string& extra)
{
    // Read afresh and not taken over from `purchase`, because the file may have changed while the
    // question stood open.
    const Value purchases = readPurchases();
    if (purchases.has(product))
        return tell(PURCHASE_ERROR, "already owned: " + product);
    const Value bought = makePurchase(product, extra);
    purchases.set(product, bought);
    // Success is told only after the write. If that fails, the new purchase is dropped with this
    // record and the player hears an error.
    if (!writePurchases(purchases))
        return tell(PURCHASE_ERROR, "the purchase can't be kept");
    // With "later" the purchase is kept but not told. The product then counts as owned, and the
    // purchase shows up in the next answer of `tellProducts`.
    if (!isTold("later"))
        tell(PURCHASE_SUCCESS, Json::write(bought));
}

// An answer about an earlier purchase may come late, when the next one of the product is paid already.
void StoreExtension::remove(const std::string& product, const std::string& receipt)
{
    const Value purchases = readPurchases();
    const Value order = Json::parse(receipt).value_or(Value())["signedData"];
    // The signed text holds the order id, so a receipt of an earlier order doesn't match a newer
    // purchase of the same product, which stays. A receipt that isn't JSON matches nothing either.
    if (!purchases.has(product) || purchases[product]["receipt"]["signedData"].text() != order.text())
        return;
    purchases.remove(product);
    // Once this is written the product can be bought again, as `purchase` and `sell` look for it
    // in the file.
    writePurchases(purchases);
}

}
