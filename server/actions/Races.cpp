/*
 * Lets players enter a race between communities, take and finish its tasks, change its slots and
 * claim prizes. Plain calls go straight to the race rules. Those that work on a slot or a member
 * first fetch the player's own race, check and change its record, and then answer with a report of
 * the part that changed.
 */
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/community/Membership.h"
#include "server/content/Content.h"
#include "server/rules/races/OwnRace.h"
#include "server/rules/races/RaceBoard.h"
#include "server/rules/races/RacePrizes.h"
#include "server/rules/races/RaceTasks.h"
#include "server/store/Store.h"

#include <algorithm>

// Races between communities.

namespace quenbrook::server {

namespace {


void tellSlot(Call& call, const OwnRace& own, const std::string& slot)
{
    // The report covers this one slot, so the client needn't be sent the whole race.
    RaceReport report(own.race, own.community.id, call.content, call.now);
    tellRace(call, own.race, report.addSlot(slot));
}

}

void startRacing(Call& call)
{
    enterRace(call, call.number("tid"), call.number("aid"));
}

// One of the communities in the race, with all that its members have done.
void showRacers(Call& call)
{
    const std::optional<OwnRace> own = ownRace(call);
    const int id = call.number("id");
    // The id may be that of a rival, but it has to be in the same race as the player's own
    // community.
    if (!own || !own->race.community(id).isPresent())
        throw Refused("this community is not in the race");
    RaceReport report(own->race, id, call.content, call.now);
    addToReply(call, report.addScores().addMembers(call.store));
}

void takeTask(Call& call)
{
    takeRaceTask(call, call.text("id"), call.text("its"));
}

void dropTask(Call& call)
{
    dropRaceTask(call, call.number("id"));
}

void finishTask(Call& call)
{
    finishRaceTask(call);
}

void removeTask(Call& call)
{
    // Called for its check of the rank alone; what it returns isn't used.
    communityAs(call, ELDER);
    const OwnRace own = ownRunningRace(call);
    const std::string slot = call.text("id");
    // A slot whose `tm` still lies ahead has no task to remove yet.
    if (const Value offered = own.record()["slots"][slot];
        !offered.isPresent() || offered["tm"].toUint() > call.now)
        throw Refused("this slot is empty");
    renewSlot(call, own.record(), own.race.league(), slot);
    tellSlot(call, own, slot);
}

void openSlot(Call& call)
{
    const OwnRace own = ownRunningRace(call);
    const std::string id = call.text("id");
    const Value slot = own.record()["slots"][id];
    if (!slot.isPresent())
        throw Refused("there is no such slot");
    call.player.take(GEMS, priceToOpen(call, slot, own.race.league()));
    // Brings a time that lies ahead down to now and leaves a past one alone: at 1000, 1600 becomes
    // 1000 and 900 stays.
    slot.set("tm", std::min<int64_t>(slot["tm"].toUint(), call.now));
    tellSlot(call, own, id);
}

// One more than the league allows.
void buyTask(Call& call)
{
    const OwnRace own = ownRunningRace(call);
    const Value member = own.memberOf(call.id);
    // The mark is set below once the gems are taken, which limits each member to one extra task in
    // a race.
    if (member["bought"].isSet())
        throw Refused("one more was bought already");
    call.player.take(GEMS, call.content.entry("races_leagues", own.race.league())["task_money2"].toInt());
    member.set("bought", 1);
    own.race.save(call.store);
    RaceReport report(own.race, own.community.id, call.content, call.now);
    addToReply(call, report.addPrizes(call.id));
}

void countRace(Call& call)
{
    layOutPrizes(call);
}

void claimRacePlace(Call& call)
{
    takePlacePrize(call);
}

void mixRacePresents(Call& call)
{
    drawPresentsAnew(call, call.text("skip"));
}

void claimRacePresents(Call& call)
{
    takePresents(call, call.text("its"));
}

// Sent each minute.
void stayOnline(Call& call)
{
    tellScores(call);
}

}
