#include "server/rules/Items.h"
#include "platform/base/Text.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Rewards.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int MOST_AT_ONCE = 1000;

// How many pieces a client wants: one when it doesn't say.
int countIn(const std::string& text)
{
    const int count = text.empty() ? 1 : Value(text).toInt();
    if (count < 1 || count > MOST_AT_ONCE)
        throw Refused("not a number of pieces: " + text);
    return count;
}

// Takes the price and answers how many pieces were bought for it.
int buy(Call& call, int item, int times)
{
    const Value offer = call.content.entry("items", item)["in_it"][call.number("prid")];
    if (!offer.isPresent())
        throw Refused("item " + std::to_string(item) + " is not sold like this");
    pay(call, Value::list({offer}), times);
    const int count = offer["rcnt"].toInt() * times;
    countBought(call, Value::record({{std::to_string(item), count}}));
    return count;
}

}

void useItems(Call& call)
{
    const std::vector<std::string> items = split(call.text("itemid"), ",");
    const std::vector<std::string> counts = split(call.text("cnt"), ",");
    for (size_t i = 0; i < items.size(); ++i)
        usePieces(call, Value(items[i]).toInt(), countIn(i < counts.size() ? counts[i] : ""));
}

void buyItem(Call& call)
{
    const int item = call.number("itemid");
    const int count = buy(call, item, countIn(call.text("cnt")));
    if (call.has("drop"))
        giveShown(call, Value::record({{std::to_string(item), count}}));
    else
        call.player.give(item, count);
}

void buyAndUseItem(Call& call)
{
    const int item = call.number("itemid");
    call.player.give(item, buy(call, item, countIn(call.text("cnt"))));
    usePieces(call, item, countIn(call.text("ucnt")));
}

void buyShopOffer(Call& call)
{
    const Value offer = call.content.entry("shop", call.number("shopid"));
    // Those without a price are sold for real money.
    if (!offer.isPresent() || offer["it_in"].size() == 0)
        throw Refused("there is no such offer");
    pay(call, offer["it_in"], 1);
    const Value bought = Value::record({{offer["item"].toText(), offer["cnt"]}});
    countBought(call, bought);
    giveWhereAsked(call, bought);
}

void assembleCollection(Call& call)
{
    const Value collection = call.content.entry("colls", call.number("collid"));
    if (!collection.isPresent())
        throw Refused("there is no such collection");
    const std::string portal = "prtl:" + collection["area"].toText();
    if (collection.has("area") && call.player.get("area", portal).toInt() < collection["prtl"].toInt())
        throw Refused("the portal has to grow before this can be baked");
    pay(call, collection["need_items"], 1);
    pay(call, collection["spec_items"], 1);
    call.player.give(collection["resitem"].toInt(), 1);
    const int bundle = collection["drop"].values().front()["id"].toInt();
    for (const auto& [item, count] : call.content.entry("flash_drops", bundle).entries())
        call.player.give(Value(item).toInt(), count.toInt());
}

}
