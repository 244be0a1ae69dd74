#include "server/rules/Places.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int FULL_PORTAL = 7;
constexpr int COMMON_MODES = 6;
// Guests bring their levels along: a land has one set for all its places.
constexpr int GUESTS_OF_LAND = 90;

int landOf(const Call& call, int place)
{
    return call.content.entry("locations", place)["grp"].toInt();
}

// Ids are made of place, mode and number, two digits each.
std::vector<int> levelsOf(const Call& call, int place, int mode)
{
    const int owner = isGuestMode(mode) ? GUESTS_OF_LAND + landOf(call, place) : place;
    const int first = (owner * 100 + mode) * 100;
    std::vector<int> levels;
    for (auto level = call.content.levels().upper_bound(first);
         level != call.content.levels().end() && level->first < first + 100; ++level)
        levels.push_back(level->first);
    return levels;
}

bool isLandOpen(const Call& call, int land)
{
    return land == 1 || call.player.get("area", "prtl:" + std::to_string(land - 1)).toInt() == FULL_PORTAL;
}

int commonModeAfter(const Call& call, int place, int mode)
{
    int next = mode;
    do
        next = next % COMMON_MODES + 1;
    while (next != mode && !isPlayable(call, place, next));
    return next;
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
    for (const Value& guest : call.content.entries("phenoms"))
        if (isExpected(call, guest))
            ids.push_back(guest["id"].toText());
    call.player.set("phnm", join(ids, ","));
}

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
           !levelsOf(call, place, mode).empty();
}

std::vector<int> playableModes(const Call& call, int place, bool ofGuests)
{
    std::vector<int> modes;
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
    const std::vector<int> levels = levelsOf(call, place, mode);
    if (levels.empty())
        throw Refused("place " + name + " has no level of mode " + std::to_string(mode));

    const std::string turn = "turn:" + name + ":" + std::to_string(mode);
    const size_t number = call.player.note(turn).toUint();
    call.player.setNote(turn, number + 1);

    call.player.set("maps", "id:" + name, 1);
    call.player.set("maps", "lid:" + name, levels[number % levels.size()]);
    call.player.set("maps", "mode:" + name, mode);
    if (!isGuestMode(mode))
        call.player.set("mapmode", "m:" + name, mode);
}

void moveOn(Call& call, int place)
{
    if (!isGuestMode(modeOf(call, place)))
        for (const Value& guest : call.content.entries("phenoms")) {
            const int mode = guest["mode"].toInt();
            if (isPlayable(call, place, mode) && call.random.whole(1, 100) <= guest["prc"].toInt())
                return setMode(call, place, mode);
        }
    setMode(call, place, commonModeAfter(call, place, baseModeOf(call, place)));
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
