#include "platform/data/Base64.h"
#include "platform/data/Digest.h"
#include "platform/data/Json.h"
#include "server/Settings.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Bank.h"
#include "server/store/Store.h"

namespace quenbrook::server {

namespace {

int packOf(const Call& call, const std::string& product)
{
    const std::string prefix = call.content.table("store")["bank_prefix"].toText();
    if (!product.starts_with(prefix))
        throw Refused("the bank has no such product");
    return Value(product.substr(prefix.size())).toInt();
}

// A device brings a receipt until it hears that it was taken, and other devices of the player do the same: a
// purchase counts once, and bringing it again is no error.
void settle(Call& call, const Value& signature, const std::string& signedData)
{
    const Value purchase = Json::parse(signedData).value_or(Value());
    const int pack = packOf(call, purchase["productId"].text().value_or(""));
    const std::string seal = signature.text().value_or("");
    if (seal.empty() && call.settings.takesUnsignedReceipts)
        return givePack(call, pack);
    const std::string order = purchase["orderId"].text().value_or("");
    const std::string& key = call.settings.storeKey;
    // Without a key anybody could seal.
    if (key.empty() || seal != Digest::seal(signedData, key) || order.empty())
        throw Refused("the store knows nothing of this purchase");
    if (call.store.takeOrder(order))
        givePack(call, pack);
    else
        tellPaidPack(call, pack);
}

}

// Clients ask when their player has joined or left a community, which may hold presents.
void tellBank(Call& call)
{
    tellPacks(call);
}

void takeReceipt(Call& call)
{
    const Value receipt = call.body();
    settle(call, receipt["sign"], receipt["data"].text().value_or(""));
}

// Their receipts hold both parts in one text.
void takeIosReceipt(Call& call)
{
    const Bytes text = Base64::decode(call.body()["data"].text().value_or("")).value_or(Bytes());
    const Value receipt = Json::parse(textOf(text)).value_or(Value());
    settle(call, receipt["signature"], receipt["signedData"].text().value_or(""));
}

}
