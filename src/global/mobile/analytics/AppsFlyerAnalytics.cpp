/*
 * Sends events and purchases to the AppsFlyer extension. onMade() looks the extension up, start()
 * then registers the listener and passes the keys, and the track methods send each event with its
 * parameters as JSON. Where the extension is missing, `ane` is null and every call does nothing.
 */
#include "global/mobile/analytics/AppsFlyerAnalytics.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/MobileAnesType.h"
#include "platform/data/Json.h"
#include "platform/extensions/AttributionExtension.h"
#include "userData/UserData.h"
#include "userData/bank/UserBankItem.h"

namespace quenbrook {

AppsFlyerAnalytics::AppsFlyerAnalytics() = default;

AppsFlyerAnalytics::~AppsFlyerAnalytics() = default;

void AppsFlyerAnalytics::onMade()
{
    ane = Ref(dynamic_cast<ExtensionContext*>(Mobile::getAne(MobileAnesType::APPSFLYER)));
}

void AppsFlyerAnalytics::start()
{
    if (!ane)
        return;
    ane->call(AttributionExtension::REGISTER_CONVERSION);
    ane->addEventListener(StatusEvent::STATUS, Callback(this, [](const StatusEvent& event) {
                              log("[AppsFlyerAnalytics] " + event.code.value_or("") +
                                  "; \nData: " + event.level.value_or("") + " \n");
                          }));
    const MobileParams& params = *Mobile::getParams();
    ane->call(AttributionExtension::START, params.text(MobileParamsType::APPSFLYER_DEV_KEY),
              params.text(MobileParamsType::STORE_APP_ID));
    ane->call(AttributionExtension::TRACK_LAUNCH);
    // The extension answers this call directly, unlike the conversion data, which reaches the log
    // through the status listener.
    log("AppsFlyer UID: " + ane->call(AttributionExtension::DEVICE_ID).toText());
}

void AppsFlyerAnalytics::trackEvent(const std::string& event, const Value& params)
{
    if (ane)
        ane->call(AttributionExtension::SEND_EVENT, event, Json::write(params));
}

void AppsFlyerAnalytics::trackPurchase(const std::string& productId, const Value& ref)
{
    // The extension is checked first, so the user is needed only where there is something to send
    // to.
    if (!ane || Game::getUser()->isTester())
        return;
    Ref<MobileInAppProduct> product(Mobile::getInAppProducts()->getProduct(productId));
    // The store may have taken it from its list meanwhile.
    if (!product)
        product = MobileInAppProduct::ofDataObject(Value::record({{"productId", productId}, {"price", "0"}}));
    // Only an empty product id ends here, as ofDataObject() makes a product from any other. One
    // missing from the list is thus still reported, with price 0 and an empty currency.
    if (!product)
        return;
    // A product that matches no pack of the bank is reported with quantity -1.
    const UserBankItem* pack = product->userBankItem();
    trackEvent(PURCHASE, Value::record({{"af_revenue", product->value()},
                                        {"af_content_id", productId},
                                        {"af_quantity", pack ? pack->getFullMoney() : -1},
                                        {"af_currency", product->priceCurrencyCode()},
                                        {"af_content_type", ref.text().value_or("undefined")}}));
}

}
