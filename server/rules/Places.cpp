#include "server/rules/Places.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/LevelTurns.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Quests.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int FULL_PORTAL = 7;
constexpr int COMMON_MODES = 6;
// None comes before this one has begun.
constexpr int QUEST_OF_GUESTS = 14;

int landOf(const Call& call, int place)
{
    return call.content.entry("locations", place)["grp"].toInt();
}

LevelSet levelsFor(const Call& call, int place, int mode)
{
    return isGuestMode(mode) ? guestLevels(landOf(call, place), mode) : LevelSet{place, mode};
}

bool isNextLevelHard(const Call& call, int place, int mode)
{
    return isHard(call, levelInTurn(call, levelsFor(call, place, mode)));
}

// After a hard level one that isn't, if there is any.
int commonModeAfter(const Call& call, int place, int mode, bool wasHard)
{
    std::vector<int> next;
    for (int step = 1; step <= COMMON_MODES; ++step)
        if (int other = (mode - 1 + step) % COMMON_MODES + 1; isPlayable(call, place, other))
            next.push_back(other);
    for (int other : next)
        if (!wasHard || !isNextLevelHard(call, place, other))
            return other;
    return next.empty() ? mode : next.front();
}

std::string laidAwayKey(int place, int deck)
{
    return "was_mode:" + std::to_string(deck) + ":" + std::to_string(place);
}

std::string laidAway(const Call& call, int place, int deck)
{
    return call.player.get("maps", laidAwayKey(place, deck)).text().value_or("");
}

bool isExpected(const Call& call, const Value& guest)
{
    return std::ranges::any_of(call.content.entries("locations"), [&](const Value& place) {
        const int id = place["id"].toInt();
        return isOpen(call, id) && isPlayable(call, id, guest["mode"].toInt());
    });
}

void letGuestsIn(Call& call)
{
    std::vector<std::string> ids;
    if (!hasBegun(call, QUEST_OF_GUESTS))
        return call.player.set("phnm", "");
    for (const Value& guest : call.content.entries("phenoms"))
        if (isExpected(call, guest))
            ids.push_back(guest["id"].toText());
    call.player.set("phnm", join(ids, ","));
}

}

bool isLandOpen(const Call& call, int land)
{
    return land == 1 || call.player.get("area", "prtl:" + std::to_string(land - 1)).toInt() == FULL_PORTAL;
}

bool isInOpenLand(const Call& call, int place)
{
    return isLandOpen(call, landOf(call, place));
}

bool isOpen(const Call& call, int place)
{
    return call.player.get("maps", "id:" + std::to_string(place)).toInt() > 0;
}

void openPlaces(Call& call)
{
    for (const Value& record : call.content.entries("locations")) {
        const int place = record["id"].toInt();
        if (!record["openitem"].isSet() && !isOpen(call, place) && isLandOpen(call, record["grp"].toInt()) &&
            record["openlevel"].toInt() <= call.player.level() && isPlayable(call, place, 1))
            setMode(call, place, 1);
    }
    letGuestsIn(call);
}

int modeOf(const Call& call, int place)
{
    return call.player.get("maps", "mode:" + std::to_string(place)).toInt();
}

int baseModeOf(const Call& call, int place)
{
    return call.player.get("mapmode", "m:" + std::to_string(place)).toInt();
}

bool isGuestMode(int mode)
{
    return mode > COMMON_MODES;
}

bool isPlayable(const Call& call, int place, int mode)
{
    return call.content.entry("level_modes", mode)["level"].toInt() <= call.player.level() &&
           hasLevels(call, levelsFor(call, place, mode));
}

std::vector<int> playableModes(const Call& call, int place, bool ofGuests)
{
    std::vector<int> modes;
    if (ofGuests && !hasBegun(call, QUEST_OF_GUESTS))
        return modes;
    if (ofGuests)
        for (const Value& guest : call.content.entries("phenoms"))
            modes.push_back(guest["mode"].toInt());
    else
        for (int mode = 1; mode <= COMMON_MODES; ++mode)
            modes.push_back(mode);
    std::erase_if(modes, [&](int mode) { return !isPlayable(call, place, mode); });
    return modes;
}

void setMode(Call& call, int place, int mode)
{
    const std::string name = std::to_string(place);
    const int level = levelInTurn(call, levelsFor(call, place, mode));
    call.player.set("maps", "id:" + name, 1);
    call.player.set("maps", "lid:" + name, level);
    call.player.set("maps", "mode:" + name, mode);
    if (!isGuestMode(mode))
        call.player.set("mapmode", "m:" + name, mode);
    for (int deck : {1, 2})
        if (!laidAway(call, place, deck).empty() && modesInDeck(call, place, deck).empty())
            call.player.set("maps", laidAwayKey(place, deck), "");
}

std::vector<int> modesInDeck(const Call& call, int place, int deck)
{
    const std::vector<std::string> away = split(laidAway(call, place, deck), ":");
    std::vector<int> modes = playableModes(call, place, deck == 2);
    std::erase_if(modes, [&](int mode) {
        return mode == modeOf(call, place) || std::ranges::count(away, std::to_string(mode)) > 0;
    });
    return modes;
}

void layAway(Call& call, int place, int deck, int mode)
{
    const std::string away = laidAway(call, place, deck), name = std::to_string(mode);
    if (std::ranges::count(split(away, ":"), name) == 0)
        call.player.set("maps", laidAwayKey(place, deck), away.empty() ? name : away + ":" + name);
}

void moveOn(Call& call, int place, int wonLevel)
{
    onLevelWon(call, wonLevel);
    const bool wasHard = isHard(call, wonLevel);
    if (!isGuestMode(modeOf(call, place)) && hasBegun(call, QUEST_OF_GUESTS))
        for (const Value& guest : call.content.entries("phenoms")) {
            const int mode = guest["mode"].toInt();
            if (isPlayable(call, place, mode) && !(wasHard && isNextLevelHard(call, place, mode)) &&
                (isGuestWanted(call, mode) || call.random.whole(1, 100) <= guest["prc"].toInt()))
                return setMode(call, place, mode);
        }
    setMode(call, place, commonModeAfter(call, place, baseModeOf(call, place), wasHard));
}

int energyFor(const Call& call, int place)
{
    int energy = call.content.entry("locations", place)["inenergy"].toInt();
    for (const Value& guest : call.content.entries("phenoms"))
        if (guest["mode"].toInt() == modeOf(call, place))
            energy += guest["inenergy"].toInt();
    return energy;
}

}
