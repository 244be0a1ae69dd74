#include "server/rules/races/OwnRace.h"

#include "server/actions/Call.h"
#include "server/channels/News.h"
#include "server/community/Membership.h"
#include "server/content/Content.h"
#include "server/rules/Pets.h"
#include "server/rules/races/LeftRaces.h"
#include "server/rules/races/RaceBoard.h"
#include "server/rules/races/RacePrizes.h"
#include "server/rules/races/Racers.h"
#include "server/rules/races/SeenScores.h"
#include "server/store/Store.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int64_t DAY = 86400;
constexpr int64_t TIME_TO_ARRIVE = 60;
const std::string TOLD_ON = "raceTimeTold";
const std::string SEEN = "raceSeen";

void merge(const Value& whole, const Value& more)
{
    for (const auto& [key, value] : more.entries())
        if (value.isRecord())
            merge(part(whole, key), value);
        else
            whole.set(key, value);
}

// None for one that has not begun: the clock was ahead when it was entered.
std::optional<Race> knownRace(Call& call, const Value& id)
{
    std::optional<Race> race = Race::find(call.store, id.toInt());
    return race && race->time().start <= call.now ? race : std::nullopt;
}

// The community's.
std::optional<Race> lastRace(Call& call, const Community& community)
{
    const std::optional<Race> last = knownRace(call, community.notes()["race"]);
    return last ? last : knownRace(call, community.notes()["formerRace"]);
}

// As others see it while it runs.
Value newSeat(const Call& call, const Community& community)
{
    const Value company = Value::list();
    for (const int64_t member : community.members())
        if (call.content.table("players").has(member))
            company.add(member);
    return Value::record(
        {{"nm", community.data()["nm"]}, {"img", community.data()["img"]}, {"company", company}});
}

// Made-up communities, those of the league first.
void seatRivals(Call& call, const Race& race, int64_t except)
{
    std::vector<std::string> guilds = call.content.table("guilds").keys();
    call.random.shuffle(guilds);
    std::ranges::stable_partition(guilds, [&](const std::string& id) {
        return call.content.table("guilds")[id]["lid"].toInt() == race.league();
    });
    const int most = call.content.entry("races_leagues", race.league())["max_cmmnts"].toInt();
    for (const std::string& id : guilds) {
        const Value guild = call.content.table("guilds")[id];
        if (Value(id).toInt() != except && static_cast<int>(race.communities().size()) < most - 1)
            race.seat(
                Value(id).toInt(),
                Value::record({{"nm", guild["nm"]}, {"img", guild["img"]}, {"company", guild["members"]}}));
    }
}

// The weakest made-up community, or the one that is to come in itself. 0 when only players are left.
int64_t seatFor(const Call& call, const Race& race, int64_t community)
{
    std::vector<int64_t> madeUp;
    for (const int64_t id : race.communities())
        if (race.isMadeUp(id))
            madeUp.push_back(id);
    if (std::ranges::find(madeUp, community) != madeUp.end())
        return community;
    const auto weakest = std::ranges::min_element(
        madeUp, {}, [&](int64_t id) { return scoreOf(call.content, race, id, call.now); });
    return weakest == madeUp.end() ? 0 : *weakest;
}

// One against other players where there is room, else a new one.
Race findRace(Call& call, const Community& community, int week)
{
    const int league = std::max(1, community.data()["lid"].toInt());
    const Value seat = newSeat(call, community);
    seat.set("members", Value::record()).set("since", call.now);
    layOutBoard(call, seat);
    // Those before it are full.
    if (const std::optional<Race> newest = Race::find(call.store, call.store.races().newest(week, league))) {
        // It came in while the clock was ahead.
        if (!newest->isMadeUp(community.id))
            return *newest;
        if (const int64_t other = seatFor(call, *newest, community.id)) {
            newest->seat(community.id, seat, other);
            return *newest;
        }
    }
    Race race = Race::add(call.store, week, league);
    seatRivals(call, race, community.id);
    race.seat(community.id, seat);
    return race;
}

// The race of the community in that week.
OwnRace joinRace(Call& call, const Community& community, int week)
{
    const std::optional<Race> last = lastRace(call, community);
    if (last && last->time().week == week)
        return {*last, community};
    if (last) {
        closeRace(call, {*last, community});
        community.notes().set("formerRace", last->id);
    }
    const Race race = findRace(call, community, week);
    community.notes().set("race", race.id);
    community.save(call);
    return {race, community};
}

// A race time that is on opens a window at the start. Once a day is enough: later it begins when the player
// is at play.
void tellTimetable(Call& call)
{
    const int64_t today = call.now / DAY;
    const bool isFirstLogin = call.player.note(TOLD_ON).toInt() != today;
    call.player.setNote(TOLD_ON, today);
    const int64_t earliest = isFirstLogin ? 0 : call.now + TIME_TO_ARRIVE;
    const Value times = Value::record();
    const RaceTime next = raceTimeAt(call.now);
    for (const RaceTime& time : {next, raceTimeOf(next.week + 1)})
        times.set(time.week, Value::record({{"stime", std::max(time.start, earliest)},
                                            {"etime", time.end},
                                            {"type", time.discipline}}));
    part(part(call.reply, "global"), "reces").set("time", times);
}

// He isn't in it yet, but was there when the community set off.
bool canEnter(const Call& call, const Race& race, int64_t community)
{
    return !race.member(community, call.id).isPresent() &&
           call.player.get("cmmnt", "tm").toUint() <= race.community(community)["since"].toUint();
}

}

std::optional<OwnRace> ownRace(Call& call)
{
    const std::optional<Community> community = communityOf(call);
    if (!community || community->roleOf(call.id) == NO_MEMBER)
        return std::nullopt;
    const std::optional<Race> last = knownRace(call, entryFor(call, community->id)["id"]);
    const bool isLastDone =
        last && call.now >= last->time().end && isAllTaken(last->member(community->id, call.id));
    const std::optional<Race> present = lastRace(call, *community);
    // Clients let nobody in who sees a race run without him.
    const bool isToEnter =
        present && call.now < present->time().end && canEnter(call, *present, community->id);
    const std::optional<Race>& own = (last && !isLastDone) || isToEnter ? last : present;
    return own ? std::optional(OwnRace{*own, *community}) : std::nullopt;
}

OwnRace ownRunningRace(Call& call)
{
    const std::optional<OwnRace> own = ownRace(call);
    if (!own || !own->race.time().isOn(call.now) || !own->memberOf(call.id).isPresent())
        throw Refused("the player is in no race");
    return *own;
}

void enterRace(Call& call, int week, int pet)
{
    const RaceTime time = raceTimeAt(call.now);
    if (week != time.week || !time.isOn(call.now))
        throw Refused("no such race runs");
    const Value known = call.content.entry("race_animals", pet);
    const bool isFree = known.isPresent() && !known["its"].isPresent();
    if (!isFree && !hasPet(call, pet))
        throw Refused("the player has no such pet");
    const OwnRace own = joinRace(call, communityAs(call, MEMBER), week);
    if (!own.memberOf(call.id).isPresent() && !canEnter(call, own.race, own.community.id))
        throw Refused("the community is off already");
    if (!own.memberOf(call.id).isPresent()) {
        const Value member = Value::record(
            {{"pet", pet}, {"lvl", petLevel(call, pet, time.discipline)}, {"tasks", Value::list()}});
        part(own.record(), "members").set(call.id, member);
    }
    noteEntry(call, own.race, own.community.id);
    RaceReport report(own.race, own.community.id, call.content, call.now);
    tellRace(call, own.race, report.addFrame().addScores().addMembers(call.store));
    tellWholeRace(call, own);
}

void tellWholeRace(Call& call, const OwnRace& own)
{
    if (call.player.note(SEEN).toInt() != own.race.id)
        forgetSeenScores(call);
    call.player.setNote(SEEN, own.race.id);
    call.player.tell("cmmnt", "rid", std::to_string(own.race.id));
    RaceReport report(own.race, own.community.id, call.content, call.now);
    addToReply(call, report.addAll(call.store, call.id));
}

void showRaceTo(Call& call, const Community& community, int64_t id, Player& player, const Value& reply)
{
    const std::optional<Race> race = lastRace(call, community);
    if (!race || call.now >= race->time().end)
        return;
    player.tell("cmmnt", "rid", std::to_string(race->id));
    RaceReport report(*race, community.id, call.content, call.now);
    merge(part(reply, "global"), report.addAll(call.store, id).global());
}

void tellRace(Call& call, const Race& race, const RaceReport& report)
{
    race.save(call.store);
    addToReply(call, report);
    call.news.tell(channelOf(race), Value::record({{"global", report.global()}}));
}

void renameInRace(Call& call, const Community& community)
{
    const std::optional<Race> race = lastRace(call, community);
    if (!race || call.now >= race->time().end)
        return;
    race->community(community.id).set("nm", community.data()["nm"]).set("img", community.data()["img"]);
    tellRace(call, *race, RaceReport(*race, community.id, call.content, call.now).addFrame());
}

void addToReply(Call& call, const RaceReport& report)
{
    merge(part(call.reply, "global"), report.global());
}

void tellOwnRace(Call& call)
{
    payLeftRaces(call);
    tellTimetable(call);
    const std::optional<OwnRace> own = ownRace(call);
    if (!own)
        return;
    if (bringBoardToPresent(call, own->record(), own->race.league()))
        own->race.save(call.store);
    if (call.now >= own->race.time().end) {
        closeRace(call, *own);
        layOutWinnings(call, *own);
    } else {
        reopenRace(call, *own);
    }
    tellWholeRace(call, *own);
}

void tellScores(Call& call)
{
    payLeftRaces(call);
    const std::optional<OwnRace> own = ownRace(call);
    if (!own || !own->race.time().isOn(call.now))
        return;
    RaceReport report(own->race, own->community.id, call.content, call.now);
    addToReply(call, report.addScores());
}

}
