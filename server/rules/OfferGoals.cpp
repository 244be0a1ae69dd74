/*
 * Measures how far offers have come and adds the results of levels to them. Each type has its own
 * pair of fields, one for what was done and one for what is needed, and countPieces and isReached
 * must agree on them. The count functions skip offers that are reached already, so progress rests
 * until the prize is claimed.
 */
#include "server/rules/OfferGoals.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/DailyQuests.h"
#include "server/rules/Offer.h"
#include "server/rules/Places.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Rewards.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

// The key of the place is there or was used, or all is there that it is made of, and all else that the offer
// asks for.
bool isCollected(const Call& call, const Offer& offer)
{
    const Value record = call.content.entry("actions", offer.id());
    const int place = record["mapid"].toInt();
    const int key = call.content.entry("locations", place)["openitem"].toInt();
    // An open place or an owned key settles it at once, whatever else the offer lists.
    if (isOpen(call, place) || call.player.count(key) > 0)
        return true;
    auto owns = [&](int item, int count) { return call.player.count(item) >= count; };
    // The key can also be made: each part of the collection that results in it must be there in
    // full number.
    for (const Value& collection : call.content.entries("colls"))
        if (collection["resitem"].toInt() == key)
            for (const Value& part : collection["need_items"].values())
                if (!owns(part["id"].toInt(), part["cnt"].toInt()))
                    return false;
    return std::ranges::all_of(record["item"].values(),
                               [&](const Value& item) { return owns(item.toInt(), 1); });
}

void countPieces(Call& call, Offer& offer, const LevelResult& result)
{
    const std::string type = offer.type();
    // These types are counted both after won levels and after fights with diplings. Stars and the
    // items of "al" are added in countWinForOffers alone.
    if (type == "dg" || type == "lv")
        offer.add("wh", 1);
    else if (type == "gm")
        offer.add("gmh", result.collected[offer["clr"].toText()].toInt());
    else if (type == "dm")
        offer.add("ith", result.diamonds);
}

}

bool isStepReached(const Offer& offer, int step)
{
    // The count isn't reset between steps, so each step's "itn" is a total from the start. With 10
    // and 25 needed, a count of 25 reaches both steps.
    return offer.count("ith") >= offer.count("itn:" + std::to_string(step));
}

Value takeSteps(Offer& offer)
{
    Value prizes = Value::record();
    for (int step = 1; step <= offer.count("stg"); ++step) {
        const std::string prize = "rwrd:" + std::to_string(step);
        if (!isStepReached(offer, step) || !offer[prize].isSet())
            continue;
        // Steps that pay the same item are added up: 2 from one and 3 from the next give 5.
        for (const auto& [item, count] : itemsIn(offer[prize]).entries())
            prizes.set(item, prizes[item].toInt() + count.toInt());
        // Clearing the prize marks the step as paid, for the check above passes over a step
        // without one.
        offer.set(prize, "");
    }
    return prizes;
}

bool isReached(Call& call, const Offer& offer)
{
    const std::string type = offer.type();
    if (type == "dg" || type == "lv")
        return offer.count("wh") >= offer.count("wn");
    if (type == "st")
        return offer.count("sh") >= offer.count("sn");
    if (type == "gm")
        return offer.count("gmh") >= offer.count("gmn");
    // The last step stands for the whole offer; earlier ones are paid by takeSteps on the way.
    if (type == "dm")
        return isStepReached(offer, offer.count("stg"));
    if (type == "al")
        return call.player.count(offer.count("it")) >= offer.count("itn");
    if (type == "sm")
        return offer.count("cur_lid") > offer.count("max_lid");
    if (type == "qa")
        return isCollected(call, offer);
    // A type that isn't handled here is never reached.
    return type == "dq" && isDailyPrizeWaiting(call, offer);
}

void countWinForOffers(Call& call, const LevelResult& result, int mode)
{
    // The list holds copies, but they write through to the player's record, so the progress is
    // kept.
    for (Offer& offer : Offer::all(call)) {
        if (isReached(call, offer))
            continue;
        countPieces(call, offer, result);
        if (offer.type() == "st")
            offer.add("sh", result.stars);
        else if (offer.type() == "al")
            call.player.give(offer.count("it"), offer.count(isGuestMode(mode) ? "ilvlp" : "ilvl"));
    }
}

void countFightForOffers(Call& call, const LevelResult& result)
{
    for (Offer& offer : Offer::all(call))
        if (!isReached(call, offer))
            countPieces(call, offer, result);
}

}
