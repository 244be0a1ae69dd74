/*
 * Keeps what the player is offered after a lost level, in one table for moves and one for time.
 * Both start with the usual items and are rewritten row by row when the server sends offers.
 * `getLooseItems` picks a row by the number of losses, and `isOfferOnLose` looks into that row's
 * boosted offer.
 */
#include "userData/UserMapLooseData.h"

#include "core/Game.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"
#include "userData/bank/UserBank.h"

#include <algorithm>

namespace quenbrook {

namespace {

using Offer = UserMapLooseData::Offer;
using Pair = UserMapLooseData::Pair;

const Items& catalogue()
{
    return *Game::getStaticData()->getItems();
}

// A null pointer becomes the empty alternative, so an `Offer` that holds a pointer never holds
// null.
template <typename Found>
Offer orNothing(Found found)
{
    return found ? Offer(found) : Offer();
}

// "item:12" or "bank:7".
Offer read(const Value& text)
{
    std::vector<std::string> parts = split(text.text().value_or(""), ":");
    // Missing or malformed text counts as no offer.
    if (parts.size() < 2)
        return {};
    if (parts[0] == "bank")
        return orNothing(Ref(Game::getUser()->getBank()->getById(parts[1])));
    Item* item = parts[0] == "item" ? catalogue().getById(Value(parts[1]).toInt()) : nullptr;
    // The catalogue's null item stands for an unknown id and is turned into no offer too.
    return orNothing(item == catalogue().getNullItem() ? nullptr : item);
}

std::optional<Pair> readPair(const Value& offers, size_t number, const char* ending)
{
    // Number 3 with the ending "_time" reads "lose3_item1_time" and "lose3_item2_time". One
    // readable offer is enough to keep the pair.
    std::string name = "lose" + std::to_string(number) + "_item";
    Pair pair = {read(offers[name + "1" + ending]), read(offers[name + "2" + ending])};
    bool isEmpty = pair.plain.index() == 0 && pair.withBoost.index() == 0;
    return isEmpty ? std::nullopt : std::optional(pair);
}

Pair usualMoves()
{
    return {orNothing(catalogue().getByModelId("AddMoves")),
            orNothing(catalogue().getByModelId("AddMovesWithBoost"))};
}

Pair usualTimes()
{
    return {orNothing(catalogue().getByModelId("AddTimes")),
            orNothing(catalogue().getByModelId("AddTimesWithBoost"))};
}

}

void UserMapLooseData::onMade()
{
    // Only the first two rows are filled; the empty ones lead to the second row in
    // `getLooseItems`.
    moves[0] = moves[1] = usualMoves();
    times[0] = times[1] = usualTimes();
}

void UserMapLooseData::update(const Value& offers)
{
    if (!offers.isPresent())
        return;
    for (size_t i = 0; i < COUNT; ++i) {
        // A row of moves without offers becomes empty, while a row of times gets the usual pair.
        moves[i] = readPair(offers, i + 1, "");
        times[i] = readPair(offers, i + 1, "_time").value_or(usualTimes());
    }
}

Pair UserMapLooseData::getLooseItems(bool timers, int loseCount) const
{
    const Table& table = timers ? times : moves;
    // Counts outside the table use its nearest end: -1 reads row 0 and 9 reads row 4.
    const auto& entry = table[static_cast<size_t>(std::clamp(loseCount, 0, static_cast<int>(COUNT) - 1))];
    return entry ? *entry : table[1].value_or(Pair());
}

bool UserMapLooseData::isOfferOnLose(int loseCount, bool timers) const
{
    // With timers the offer stays empty, and the answer is false.
    Offer offer = timers ? Offer() : getLooseItems(false, loseCount).withBoost;
    Item* item = nullptr;
    if (auto* plain = std::get_if<Item*>(&offer))
        item = *plain;
    else if (auto* pack = std::get_if<Ref<UserBankItem>>(&offer))
        item = (*pack)->getBuyItem();
    Drop* drop = item ? item->getDropWhenUse() : nullptr;
    return drop && drop->getItems(true, true).size() > 1;
}

}
