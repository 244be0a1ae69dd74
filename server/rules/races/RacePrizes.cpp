#include "server/rules/races/RacePrizes.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/community/Membership.h"
#include "server/content/Content.h"
#include "server/rules/Rewards.h"
#include "server/rules/races/OwnRace.h"
#include "server/rules/races/Racers.h"
#include "server/store/Store.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int RISING = 3;
constexpr int FALLING = 2;
constexpr int HIGHEST_LEAGUE = 5;
constexpr size_t CHOICE = 3;

Value prizesOf(const Call& call, const Race& race)
{
    return call.content.table("race_prizes")[race.league()];
}

OwnRace endedRace(Call& call)
{
    const std::optional<OwnRace> own = ownRace(call);
    if (!own || call.now < own->race.time().end)
        throw Refused("no race has ended");
    return *own;
}

// Refused before the presents lie there.
Value winnerIn(const Call& call, const OwnRace& own)
{
    const Value member = own.memberOf(call.id);
    if (!member["marks"].isPresent())
        throw Refused("nothing was won");
    return member;
}

// Those that already lie there only come again when there are too few others.
std::string drawPresents(Call& call, const Value& column, const std::string& former = {})
{
    const std::vector<std::string> known = split(former, "|");
    std::vector<std::string> presents;
    for (const Value& present : column.values())
        presents.push_back(present.toText());
    call.random.shuffle(presents);
    std::ranges::stable_partition(
        presents, [&known](const std::string& present) { return std::ranges::count(known, present) == 0; });
    presents.resize(std::min(presents.size(), CHOICE));
    return join(presents, "|");
}

// How many marks the community's stars have reached.
size_t marksReached(const Call& call, const Race& race, int64_t community)
{
    const size_t racers = racersOf(call.content, race, community, call.now).size();
    const Value marks = call.content.entry("races_leagues", race.league())["thresholds"][racers];
    const int score = scoreOf(call.content, race, community, call.now);
    return std::ranges::count_if(marks.values(), [score](const Value& mark) {
        return mark["cnt"].isPresent() && mark["cnt"].toInt() <= score;
    });
}

// Final once the race was closed: made-up rivals may have changed since.
int finalPlace(const Call& call, const Race& race, int64_t community)
{
    const Value place = race.community(community)["place"];
    return place.isPresent() ? place.toInt() : placeOf(call.content, race, community, call.now);
}

// {marks: a text of presents for each, prize: of the place}, as in the member's record.
Value winningsOf(Call& call, const Race& race, int64_t community)
{
    const Value marks = Value::list();
    if (!isWinner(race.member(community, call.id)))
        return Value::record({{"marks", marks}});
    const std::vector<Value> columns = prizesOf(call, race)["columns"].values();
    const size_t reached = std::min(marksReached(call, race, community), columns.size());
    for (size_t mark = 0; mark < reached; ++mark)
        marks.add(drawPresents(call, columns[mark]));
    const Value prize = prizesOf(call, race)["places"][finalPlace(call, race, community)];
    return Value::record({{"marks", marks}, {"prize", prize}});
}

void layOut(const Value& member, const Value& winnings)
{
    member.set("marks", winnings["marks"]);
    if (winnings["prize"].isPresent())
        member.set("prize", winnings["prize"]);
    else
        member.set("paid", 1);
    if (winnings["marks"].size() == 0)
        member.set("chosen", 1);
}

void tellPrizes(Call& call, const OwnRace& own)
{
    own.race.save(call.store);
    RaceReport report(own.race, own.community.id, call.content, call.now);
    addToReply(call, report.addPrizes(call.id));
}

// Number n of "2||1|", from 1; 0 for none.
int choiceIn(const std::string& text, size_t column)
{
    const std::vector<std::string> choices = split(text, "|");
    return column < choices.size() ? Value(choices[column]).toInt() : 0;
}

}

void closeRace(Call& call, const OwnRace& own)
{
    const Value record = own.record();
    if (record["place"].isPresent() || call.now < own.race.time().end)
        return;
    const int place = placeOf(call.content, own.race, own.community.id, call.now);
    record.set("place", place);
    own.race.save(call.store);

    const int last = static_cast<int>(own.race.communities().size());
    const int change = place <= RISING ? 1 : place > last - FALLING ? -1 : 0;
    const int league = own.race.league();
    const Value changes = Value::record({{"lid", std::clamp(league + change, 1, HIGHEST_LEAGUE)}});
    if (place <= RISING) {
        const std::string trophy = "lsts:" + std::to_string(league) + ":" + std::to_string(place);
        changes.set(trophy, own.community.data()[trophy].toInt() + 1);
    }
    for (const auto& [key, value] : changes.entries())
        own.community.data().set(key, value);
    tellChange(call, own.community, changes);
}

void reopenRace(Call& call, const OwnRace& own)
{
    if (!own.record()["place"].isPresent())
        return;
    own.record().remove("place");
    for (const Value& member : own.record()["members"].values()) {
        // What isn't there counts as taken.
        const bool hasTaken = (member["prize"].isPresent() && member["paid"].isSet()) ||
                              (member["marks"].size() > 0 && member["chosen"].isSet());
        if (!hasTaken)
            for (const char* laidOut : {"marks", "prize", "paid", "chosen"})
                member.remove(laidOut);
    }
    own.race.save(call.store);
}

void layOutWinnings(Call& call, const OwnRace& own)
{
    const Value member = own.memberOf(call.id);
    if (!member.isPresent() || member["marks"].isPresent())
        return;
    const Value winnings = winningsOf(call, own.race, own.community.id);
    if (winnings["marks"].size() == 0 && !winnings["prize"].isPresent())
        return;
    layOut(member, winnings);
    own.race.save(call.store);
}

void layOutPrizes(Call& call)
{
    const OwnRace own = endedRace(call);
    closeRace(call, own);
    const Value member = own.memberOf(call.id);
    if (member.isPresent() && !member["marks"].isPresent())
        layOut(member, winningsOf(call, own.race, own.community.id));
    tellPrizes(call, own);
}

void takePlacePrize(Call& call)
{
    const OwnRace own = endedRace(call);
    const Value member = winnerIn(call, own);
    if (member["paid"].isSet())
        throw Refused("this prize is taken");
    member.set("paid", 1);
    giveShown(call, itemsIn(member["prize"]));
    tellPrizes(call, own);
}

void drawPresentsAnew(Call& call, const std::string& kept)
{
    const OwnRace own = endedRace(call);
    const Value member = winnerIn(call, own);
    if (member["chosen"].isSet())
        throw Refused("the presents are taken");
    const std::vector<Value> columns = prizesOf(call, own.race)["columns"].values();
    const Value marks = member["marks"];
    bool isAnyNew = false;
    for (size_t mark = 0; mark < marks.size(); ++mark)
        if (choiceIn(kept, mark) == 0 && columns[mark].size() > CHOICE) {
            marks.set(mark, drawPresents(call, columns[mark], marks[mark].toText()));
            isAnyNew = true;
        }
    if (!isAnyNew)
        throw Refused("there are no other presents");
    call.player.take(GEMS, call.content.entry("races_leagues", own.race.league())["gen_money2"].toInt());
    tellPrizes(call, own);
}

void takePresents(Call& call, const std::string& chosen)
{
    const OwnRace own = endedRace(call);
    const Value member = winnerIn(call, own);
    if (member["chosen"].isSet())
        throw Refused("the presents are taken");
    std::vector<std::string> presents;
    for (size_t mark = 0; mark < member["marks"].size(); ++mark) {
        const std::vector<std::string> choices = split(member["marks"][mark].toText(), "|");
        const int choice = choiceIn(chosen, mark);
        if (choice < 1 || choice > static_cast<int>(choices.size()))
            throw Refused("each mark gives one present");
        presents.push_back(choices[choice - 1]);
    }
    member.set("chosen", 1);
    giveShown(call, itemsIn(join(presents, "|")));
    own.race.save(call.store);
    // The community may run in the next one already.
    if (const std::optional<OwnRace> next = ownRace(call); next && next->race.id != own.race.id)
        return tellWholeRace(call, *next);
    tellPrizes(call, own);
}

void takeAllPrizes(Call& call, const Race& race, int64_t community)
{
    const Value member = race.member(community, call.id);
    if (!member.isPresent())
        return;
    if (!member["marks"].isPresent())
        layOut(member, winningsOf(call, race, community));
    std::vector<std::string> prizes;
    if (!member["paid"].isSet())
        prizes.push_back(member["prize"].toText());
    if (!member["chosen"].isSet())
        for (const Value& choices : member["marks"].values())
            prizes.push_back(split(choices.toText(), "|").front());
    member.set("paid", 1).set("chosen", 1);
    race.save(call.store);
    giveUnasked(call, itemsIn(join(prizes, "|")));
}

bool isWinner(const Value& member)
{
    return !member["elsewhere"].isSet() &&
           std::ranges::any_of(member["tasks"].values(), [](const Value& task) { return isDone(task); });
}

bool isAllTaken(const Value& member)
{
    return member["paid"].isSet() && member["chosen"].isSet();
}

}
