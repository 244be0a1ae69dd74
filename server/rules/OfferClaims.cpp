/*
 * Pays out offers in three ways: on request through claim, after watched adverts through
 * payOfferAdvert, and for the first try of a hard level through promiseForOneTry and payForOneTry.
 * claim looks up the handler by the offer's type, and the handler checks for itself whether
 * something is due. Progress and waiting times stay in the offer's fields, the promise of the one
 * try in the player's notes.
 */
#include "server/rules/OfferClaims.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/DailyQuests.h"
#include "server/rules/FortuneWheel.h"
#include "server/rules/LevelTurns.h"
#include "server/rules/Offer.h"
#include "server/rules/OfferCalendar.h"
#include "server/rules/OfferGoals.h"
#include "server/rules/Offers.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Rewards.h"
#include "server/rules/Waits.h"

#include <algorithm>
#include <array>
#include <map>

namespace quenbrook::server {

namespace {

constexpr int HOUR = 3600;
constexpr int TREASURY_CHESTS = 7;
constexpr int TREASURY_BUNDLES = 130;
constexpr int TREASURY_REST = 20 * HOUR;
constexpr std::array CHEST_RESTS = {8 * HOUR, 24 * HOUR, 72 * HOUR};
constexpr int NEW_ADVERT_OFFER = 401;
const std::string ONE_TRY_WINDOW = "GameEventDropForLevelWinWindow";
constexpr auto ONE_TRY_PRIZE = "one_try";
constexpr auto ONE_TRY_DAY = "one_try_day";

// Places of adverts
constexpr int FOR_CHEST = 3;
constexpr int FOR_OFFER = 4;
constexpr int FOR_NEW_OFFER = 17;

void claimGoal(Call& call, Offer& offer)
{
    if (!isReached(call, offer))
        throw Refused("this offer's goal isn't reached");
    for (const char* prize : {"rwrd", "rwrd:1", "rwrd:2", "rwrd:3"})
        giveWhereAsked(call, itemsIn(offer[prize]));
    giveWhereAsked(call, itemsIn(call.content.entry("action", offer.id())["prize"]));
    // This type asks for collected items, which are used up with the prize. Its fields are read
    // before finishOffer closes the offer.
    if (offer.type() == "al")
        call.player.take(offer.count("it"), offer.count("itn"));
    finishOffer(call, offer);
}

void claimSteps(Call& call, Offer& offer)
{
    // takeSteps marks the steps as paid while it collects them, so calling it again brings nothing
    // for the same steps.
    const Value prizes = takeSteps(offer);
    if (prizes.size() == 0)
        throw Refused("no step of this offer waits");
    giveWhereAsked(call, prizes);
    // The goal here is the last step, so the offer ends once that one has been paid and stays open
    // for later steps until then.
    if (isReached(call, offer))
        finishOffer(call, offer);
}

void openTreasury(Call& call, Offer& offer)
{
    if (offer["otm"].toUint() > call.now)
        throw Refused("the next chest is still closed");
    const int chest = offer.count("day");
    giveWhereAsked(call, call.content.entry("flash_drops", TREASURY_BUNDLES + chest));
    // The chests go round: after chest 7 comes chest 1 again. Their bundles are 131 to 137.
    offer.set("day", chest % TREASURY_CHESTS + 1);
    offer.set("otm", call.now + TREASURY_REST);
    countTask(call, "open_chest");
}

int hoursPerAdvert(const Call& call)
{
    return call.content.setting("advert_4_dec_time").toInt();
}

void openOneOfChests(Call& call, Offer& offer)
{
    const int chest = call.number("chest_id");
    if (chest < 1 || chest > static_cast<int>(CHEST_RESTS.size()))
        throw Refused("there is no such chest");
    const std::string number = std::to_string(chest);
    // A chest opens when its time has come or when its adverts are used up, whichever is first.
    // Were an advert worth 3 hours, the chest of 8 hours would need 8 / 3 = 2 of them and open
    // with 2 hours left.
    if (offer["otm:" + number].toUint() > call.now && offer.count("adverts:" + number) > 0)
        throw Refused("this chest is still closed");
    const int rest = CHEST_RESTS[chest - 1];
    giveWhereAsked(call, openChest(call, chest));
    offer.set("otm:" + number, call.now + rest);
    offer.set("adverts:" + number, rest / HOUR / hoursPerAdvert(call));
    countTask(call, "open_chest");
}

void claimDay(Call& call, Offer& offer)
{
    payDay(call, offer, call.text("rwrd"));
}

// Offers of a type that isn't listed are refused by claim. The types "ad" and "ot" are paid
// elsewhere in this code.
const std::map<std::string_view, void (*)(Call&, Offer&)> CLAIMS = {
    {"al", claimGoal}, {"dg", claimGoal}, {"st", claimGoal},    {"lv", claimGoal},
    {"gm", claimGoal}, {"sm", claimGoal}, {"qa", claimGoal},    {"dm", claimSteps},
    {"dq", claimDay},  {"wf", spin},      {"tr", openTreasury}, {"ch", openOneOfChests},
};

// An advert brings all chests that are closed nearer.
bool shortenRests(Call& call)
{
    // Without such an offer this is number 0, whose missing times read as past, so the loop
    // changes nothing and the result is false.
    Offer offer = Offer::ofType(call, "ch");
    bool isNearer = false;
    for (size_t chest = 1; chest <= CHEST_RESTS.size(); ++chest) {
        const std::string time = "otm:" + std::to_string(chest), adverts = "adverts:" + std::to_string(chest);
        // Chests that are open already, or whose adverts are used up, keep their fields. One
        // advert shortens the rest of each remaining chest.
        if (offer[time].toUint() <= call.now || offer.count(adverts) <= 0)
            continue;
        offer.set(time, offer[time].toUint() - hoursPerAdvert(call) * HOUR);
        offer.add(adverts, -1);
        isNearer = true;
    }
    return isNearer;
}

bool payStep(Call& call, bool isNew)
{
    Offer offer = Offer::ofType(call, "ad");
    const int step = offer.count("rwrd_num"), last = call.content.entry("actions", offer.id())["i"].toInt();
    // The two adverts don't mix: the new one pays just for offer 401, the other one for a
    // different number.
    if (!offer.isRunning() || (offer.id() == NEW_ADVERT_OFFER) != isNew || step > last)
        return false;
    giveShown(call, itemsIn(offer["rwrd:" + std::to_string(step)]));
    if (step == last)
        giveShown(call, itemsIn(offer["rwrd_all"]));
    // After the last step, which also brings "rwrd_all", the number lies past the end and further
    // adverts pay nothing.
    offer.set("rwrd_num", step + 1);
    return true;
}

}

void bringChestsToPresent(Call& call)
{
    auto bring = [&call](const Offer& offer, const std::string& field, int rest) {
        // bringBack works on the player's record and not on an Offer, so the full key is put
        // together here, as in "otm:2:7".
        if (offer.isRunning())
            bringBack(call.player, "action", field + ":" + std::to_string(offer.id()), call.now, rest);
    };
    bring(Offer::ofType(call, "tr"), "otm", TREASURY_REST);
    for (size_t chest = 1; chest <= CHEST_RESTS.size(); ++chest)
        bring(Offer::ofType(call, "ch"), "otm:" + std::to_string(chest), CHEST_RESTS[chest - 1]);
}

void claim(Call& call, int id)
{
    Offer offer(call, id);
    const auto found = CLAIMS.find(offer.type());
    if (!offer.isRunning() || found == CLAIMS.end())
        throw Refused("there is nothing to claim");
    found->second(call, offer);
}

bool payOfferAdvert(Call& call, int advert)
{
    if (advert == FOR_CHEST)
        return shortenRests(call);
    // Adverts for other places count as fine here and return true without touching an offer.
    return (advert != FOR_OFFER && advert != FOR_NEW_OFFER) || payStep(call, advert == FOR_NEW_OFFER);
}

void promiseForOneTry(Call& call, const Value& level)
{
    const Offer offer = Offer::ofType(call, "ot");
    // The old promise goes first, even if no new one follows. Otherwise a prize promised for an
    // earlier level could be paid for winning this one.
    call.player.setNote(ONE_TRY_PRIZE, {});
    if (!offer.isRunning() || !isHard(call, level["id"].toInt()) ||
        call.player.note(ONE_TRY_DAY).toInt() == dayOf(call.now))
        return;
    // The day is used up by the promise, not by the win, so a lost try has no second chance that
    // day.
    call.player.setNote(ONE_TRY_DAY, dayOf(call.now));
    call.player.setNote(ONE_TRY_PRIZE, offer["rwrd"]);
    call.player.tell("one_try_event", offer["rwrd"]);
}

void payForOneTry(Call& call)
{
    const Value prize = call.player.note(ONE_TRY_PRIZE);
    if (!prize.isPresent())
        return;
    call.player.giveInWindow(ONE_TRY_WINDOW, itemsIn(prize));
    // Clearing the note keeps a second call from paying again.
    call.player.setNote(ONE_TRY_PRIZE, {});
}

}
