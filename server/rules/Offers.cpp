#include "server/rules/Offers.h"

#include "platform/base/Numbers.h"
#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Adverts.h"
#include "server/rules/Bank.h"
#include "server/rules/DailyQuests.h"
#include "server/rules/LevelSeries.h"
#include "server/rules/Offer.h"
#include "server/rules/OfferCalendar.h"
#include "server/rules/OfferGoals.h"
#include "server/rules/Places.h"
#include "server/rules/Quests.h"
#include "server/rules/Rewards.h"
#include "server/rules/Waits.h"

#include <algorithm>
#include <map>
#include <set>

namespace quenbrook::server {

namespace {

// Its three offers take turns, one a day, under the first one's name.
constexpr int DIGGER = 1300;
constexpr int DIGGERS = 3;
constexpr auto DIGGER_TURNS = "digger_turns";

constexpr int64_t DAY = 86400;

constexpr int FIRST_PART = 1111;
constexpr int LAST_PART = 1115;
constexpr int LAST_GEM_PACK = 7;

const std::set<std::string> ON_FIRST_DAY = {"task", "tr", "wf", "ch"};
// They open windows by themselves, the idle ones at every start.
const std::set<std::string> IDLE = {"np_3", "pu", "rp"};
const std::set<std::string> OPENERS = {"ga", "hw", "ny", "vd", "md", "np_3", "pu", "rp"};
constexpr auto OPENED_ON = "openers_day";
constexpr auto HELD = "held_offers";

int nameInCalendar(const Offer& offer)
{
    return offer.type() == "dg" ? DIGGER : offer.id();
}

std::string lastSeen(int offer)
{
    return "offer:" + std::to_string(offer);
}

std::string slotOf(const Call& call, const Offer& offer)
{
    for (const Value& rule : call.content.table("calendar").values())
        if (rule["offer"].toInt() == nameInCalendar(offer))
            return rule["slot"].toText();
    return "";
}

bool isOver(Call& call, const Offer& offer)
{
    if (offer.type() == "na" && hasPaid(call.player))
        return true;
    const bool addsToPacks = offer.type() == "x2" || offer.count("bonus") > 0;
    const int64_t end = int64_t{offer["tm"].toUint()} + (addsToPacks ? TIME_TO_PAY : 0);
    return end <= call.now && !isReached(call, offer);
}

bool fits(const Call& call, const Value& rule)
{
    if (call.player.level() < rule["level"].toInt())
        return false;
    if (isFirstDay(call) && !ON_FIRST_DAY.contains(rule["slot"].toText()))
        return false;
    const std::string type = call.content.entry("action", rule["offer"].toInt())["type"].toText();
    return (!rule.has("begun") || hasBegun(call, rule["begun"].toInt())) &&
           (!rule.has("closed") || !isOpen(call, rule["closed"].toInt())) &&
           (type != "na" || !hasPaid(call.player)) && (type != "sm" || canBeginSeries(call));
}

bool wasSeen(const Call& call, int offer, const OfferRun& run)
{
    const Value last = call.player.note(lastSeen(offer));
    return last.isPresent() && last.toUint() >= run.begin;
}

bool isAdventureOn(const Call& call)
{
    return call.player.get("quests", "active_time_box").toInt() > 0;
}

// False when the slot stays free for the next run.
bool takeSlot(Call& call, const Value& rule, const OfferRun& run)
{
    const int offer = rule["offer"].toInt();
    if (offer == 0)
        return isAdventureOn(call);
    if (offer == DIGGER) {
        if (wasSeen(call, offer, {dayOf(call.now) * 86400, run.end}))
            return true;
        const int turns = call.player.note(DIGGER_TURNS).toInt();
        call.player.setNote(DIGGER_TURNS, turns + 1);
        startOffer(call, DIGGER + turns % DIGGERS, run.end, rule["set"]);
        return true;
    }
    if (wasSeen(call, offer, run))
        return false;
    startOffer(call, offer, run.end, rule["set"]);
    return true;
}

bool sells(const Offer& offer, int pack)
{
    return std::ranges::any_of(std::initializer_list{"pos", "pos:1", "pos:2", "pos:3"},
                               [&](const char* field) { return offer.count(field) == pack; }) ||
           (offer.type() == "x2" && pack <= LAST_GEM_PACK);
}

}

void bringOffersToPresent(Call& call)
{
    // By their names in the calendar. Those that a tester starts last for a day. All have a day more, so that
    // a clock that was hours ahead ends none.
    std::map<int, int> days;
    for (const Value& rule : call.content.table("calendar").values()) {
        int& longest = days[rule["offer"].toInt()];
        longest = std::max(longest, rule["days"].toInt());
        // Another run than the present one
        const std::string seen = lastSeen(rule["offer"].toInt());
        if (const int64_t moment = call.player.note(seen).toUint();
            broughtBack(moment, call.now, DAY) != moment)
            call.player.setNote(seen, 1);
    }
    for (const Offer& offer : Offer::all(call))
        if (offer["tm"].toUint() != NEVER)
            bringBack(call.player, "action", "tm:" + std::to_string(offer.id()), call.now,
                      (std::max(days[nameInCalendar(offer)], 1) + 1) * DAY);
}

void followCalendar(Call& call)
{
    std::set<std::string> taken;
    for (Offer& offer : Offer::all(call)) {
        // Until the next request, also by an offer that ends now: a client would take its next run for the
        // old one.
        taken.insert(slotOf(call, offer));
        if (isOver(call, offer))
            endOffer(call, offer);
        else if (offer.type() == "dq")
            followDays(call, offer);
    }
    for (const Value& rule : call.content.table("calendar").values()) {
        const std::string slot = rule["slot"].toText();
        if (taken.contains(slot) || !fits(call, rule))
            continue;
        if (const auto run = runAt(rule, call.now); run && takeSlot(call, rule, *run))
            taken.insert(slot);
    }
}

void startOffer(Call& call, int id, int64_t end, const Value& changes)
{
    Offer offer(call, id);
    for (const auto& [field, value] : call.content.entry("action", id).entries())
        if (field != "prize" && field != "days")
            offer.set(field, withMissingParts(call, value));
    for (const auto& [field, value] : changes.entries())
        offer.set(field, value);
    const std::string type = offer.type();
    offer.set("tm", end);
    if (type == "po" || type == "po2" || type == "np")
        offer.set("login_show_time", end);
    call.player.setNote(lastSeen(nameInCalendar(offer)), call.now);

    if (type == "dq")
        beginDay(call, offer, 1);
    else if (type == "sm")
        beginSeries(call, offer);
    else if (type == "wf")
        offer.set("jackpot_time", call.now);
    else if (type == "x2")
        tellPacks(call);
}

void endOffer(Call& call, Offer& offer)
{
    const std::string type = offer.type();
    if (type == "dq")
        closeDay(call, offer);
    else if (type == "sm")
        endSeries(call, offer);
    else if (type == "al")
        call.player.take(offer.count("it"), call.player.count(offer.count("it")));
    else if (type == "dm")
        giveUnasked(call, takeSteps(offer));
    offer.remove();
    if (type == "x2")
        tellPacks(call);
}

void finishOffer(Call& call, Offer& offer)
{
    call.player.setNote(lastSeen(nameInCalendar(offer)), call.now);
    endOffer(call, offer);
}

int bonusOfOffers(Call& call, const Value& pack)
{
    const int count = pack["val"].toInt();
    for (const Offer& offer : Offer::all(call)) {
        if (!sells(offer, pack["id"].toInt()))
            continue;
        if (offer.type() == "x2")
            return count * (offer.count("m") - 1);
        // As many as the price before the sale would have bought.
        if (const int saved = offer.count("bonus"); saved > 0)
            return nearest(count * 100.0 / (100 - saved)) - count;
    }
    return 0;
}

void finishSales(Call& call, int pack)
{
    for (Offer& offer : Offer::all(call))
        if (sells(offer, pack))
            finishOffer(call, offer);
}

void holdOpeners(Call& call, const Value& user)
{
    const bool isFirstLogin = call.player.note(OPENED_ON).toInt() != dayOf(call.now);
    call.player.setNote(OPENED_ON, dayOf(call.now));
    const std::set<std::string>& held = isFirstLogin ? IDLE : OPENERS;
    for (const Offer& offer : Offer::all(call)) {
        if (!held.contains(offer.type()))
            continue;
        user["action"].remove("id:" + std::to_string(offer.id()));
        call.player.setNote(HELD, 1);
    }
}

void tellHeldOffers(Call& call)
{
    if (!call.player.note(HELD).isPresent())
        return;
    call.player.setNote(HELD, {});
    for (const Offer& offer : Offer::all(call))
        if (OPENERS.contains(offer.type()))
            offer.tellAll();
}

Value withMissingParts(Call& call, const Value& prize)
{
    const std::string sign = std::to_string(FIRST_PART) + ":";
    const std::string text = prize.text().value_or("");
    if (text.find(sign) == std::string::npos)
        return prize;
    std::vector<int> missing, all;
    for (int part = FIRST_PART; part <= LAST_PART; ++part) {
        all.push_back(part);
        if (call.player.count(part) == 0)
            missing.push_back(part);
    }
    return replaceAll(text, sign, std::to_string(call.random.pick(missing.empty() ? all : missing)) + ":");
}

}
