/*
 * Runs a series of levels whose whole state lies in the offer: "mapid" is the place, "cur_lid" the
 * step and "mode" the mode of that step. beginSeries picks the place and sets step 1, seriesLevel
 * turns the step into a level, and moveSeries goes on or back after it. The request names the
 * offer in "aid".
 */
#include "server/rules/LevelSeries.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/LevelTurns.h"
#include "server/rules/Offer.h"
#include "server/rules/Places.h"
#include "server/rules/QuestTasks.h"

#include <algorithm>
#include <array>

namespace quenbrook::server {

namespace {

// Step 1 reads the first entry, step 5 the last.
constexpr std::array DIFFICULTIES = {1, 2, 2, 3, 3};

// Open ones that nobody else needs meanwhile.
std::vector<int> freePlaces(const Call& call)
{
    std::vector<int> places;
    for (const Value& record : call.content.entries("locations"))
        if (const int place = record["id"].toInt(); isOpen(call, place) && isInOpenLand(call, place) &&
                                                    !isGuestMode(modeOf(call, place)) &&
                                                    !isWantedPlace(call, place))
            places.push_back(place);
    return places;
}

// Each step is played in another mode, unless a quest wants one there: the place has no other levels
// meanwhile.
void setStep(Call& call, Offer& offer, int step)
{
    const int place = offer.count("mapid"), wanted = questMode(call, place, false);
    const std::vector<int> modes = playableModes(call, place, false);
    offer.set("cur_lid", step);
    // A quest's mode wins if it can be played there. Otherwise the step picks in turn: with three
    // modes, step 4 takes index 1.
    offer.set("mode", std::ranges::count(modes, wanted) > 0
                          ? wanted
                          : modes.at(static_cast<size_t>(step) % modes.size()));
}

}

bool canBeginSeries(const Call& call)
{
    return !freePlaces(call).empty();
}

void beginSeries(Call& call, Offer& offer)
{
    offer.set("mapid", call.random.pick(freePlaces(call)));
    setStep(call, offer, 1);
}

void endSeries(Call& call, const Offer& offer)
{
    setMode(call, offer.count("mapid"), baseModeOf(call, offer.count("mapid")));
}

int seriesLevel(Call& call, int place)
{
    const Offer offer(call, call.number("aid"));
    const int step = offer.count("cur_lid");
    // This check comes before the lookup of the difficulty: a series that was won stands one step
    // past "max_lid", for which the table may have no entry.
    if (offer.type() != "sm" || offer.count("mapid") != place || step > offer.count("max_lid"))
        return 0;
    return levelOfDifficulty(call, {place, offer.count("mode")}, DIFFICULTIES.at(step - 1));
}

int seriesMode(Call& call)
{
    return Offer(call, call.number("aid")).count("mode");
}

void moveSeries(Call& call, bool isWon)
{
    Offer offer(call, call.number("aid"));
    const int step = offer.count("cur_lid");
    offer.tell("was_lid", step);
    // At step 3 a win leads to 4 and a loss to 2, while a loss at step 1 stays there. Winning the
    // last step moves past "max_lid", which isReached takes as the goal.
    setStep(call, offer, isWon ? step + 1 : std::max(step - 1, 1));
}

}
