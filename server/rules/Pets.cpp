#include "server/rules/Pets.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Items.h"
#include "server/rules/Waits.h"
#include "server/rules/races/OwnRace.h"

#include <algorithm>
#include <cmath>

namespace quenbrook::server {

namespace {

std::string keyOf(std::string_view kind, int pet, int discipline)
{
    return std::string(kind) + ":" + std::to_string(pet) + ":" + std::to_string(discipline);
}

// Clients pass over a pet that the record doesn't name.
void set(Call& call, const std::string& key, int pet, const Value& value)
{
    call.player.set("ranim", key, value);
    call.player.set("ranim", "id:" + std::to_string(pet), 1);
}

int levelShown(const Call& call, int pet, int discipline)
{
    return std::max(1, call.player.get("ranim", keyOf("lvl", pet, discipline)).toInt());
}

int64_t timeLeft(const Call& call, int pet, int discipline)
{
    const int64_t end = call.player.get("ranim", keyOf("tm", pet, discipline)).toUint();
    return std::max<int64_t>(end - call.now, 0);
}

bool isAnyTraining(const Call& call)
{
    for (const auto& [key, end] : call.player.get("ranim").entries())
        if (key.starts_with("tm:") && end.toUint() > call.now)
            return true;
    return false;
}

bool isRacing(Call& call, int pet)
{
    const std::optional<OwnRace> own = ownRace(call);
    return own && own->race.time().isOn(call.now) && own->memberOf(call.id)["pet"].toInt() == pet;
}

// None when there is no such level.
Value levelRecord(const Call& call, int pet, int discipline, int level)
{
    return call.content.entry("race_animals", pet)["upgrade"][discipline]["levels"][level];
}

}

bool hasPet(const Call& call, int pet)
{
    return call.player.get("ranim", "id:" + std::to_string(pet)).toInt() > 0;
}

int petLevel(const Call& call, int pet, int discipline)
{
    return levelShown(call, pet, discipline) - (timeLeft(call, pet, discipline) > 0 ? 1 : 0);
}

void bringTrainingToPresent(Call& call)
{
    for (const std::string& key : call.player.get("ranim").keys()) {
        const std::vector<std::string> parts = split(key, ":");
        if (parts.size() != 3 || parts[0] != "tm")
            continue;
        const int pet = Value(parts[1]).toInt(), discipline = Value(parts[2]).toInt();
        const Value level = levelRecord(call, pet, discipline, levelShown(call, pet, discipline));
        bringBack(call.player, "ranim", key, call.now, level["tm"].toInt());
    }
}

void sellPet(Call& call, int pet)
{
    const Value record = call.content.entry("race_animals", pet);
    if (!record.isPresent())
        throw Refused("there is no such pet");
    if (hasPet(call, pet))
        throw Refused("this pet is already there");
    pay(call, record["its"], 1);
    call.player.set("ranim", "id:" + std::to_string(pet), 1);
}

void startTraining(Call& call, int pet, int discipline)
{
    if (!hasPet(call, pet))
        throw Refused("this pet belongs to nobody yet");
    if (isRacing(call, pet))
        throw Refused("this pet runs in a race");
    if (isAnyTraining(call))
        throw Refused("one pet trains at a time");
    const int next = levelShown(call, pet, discipline) + 1;
    const Value level = levelRecord(call, pet, discipline, next);
    if (!level.isPresent())
        throw Refused("there is nothing more to learn");
    pay(call, level["its"], 1);
    set(call, keyOf("lvl", pet, discipline), pet, next);
    set(call, keyOf("tm", pet, discipline), pet, call.now + level["tm"].toInt());
}

void endTraining(Call& call, int pet, int discipline)
{
    const int64_t left = timeLeft(call, pet, discipline);
    if (left == 0)
        return;
    const Value level = levelRecord(call, pet, discipline, levelShown(call, pet, discipline));
    const Value price = level["force_its"]["1"];
    const double part = static_cast<double>(left * price["cnt"].toInt()) / level["tm"].toInt();
    call.player.take(price["id"].toInt(), static_cast<int>(std::ceil(part)));
    // At once, however a client's clock goes.
    set(call, keyOf("tm", pet, discipline), pet, 0);
}

void breakOffTraining(Call& call, int pet, int discipline)
{
    if (timeLeft(call, pet, discipline) == 0)
        return;
    const int level = levelShown(call, pet, discipline);
    for (const Value& price : levelRecord(call, pet, discipline, level)["its"].values())
        call.player.give(price["id"].toInt(), price["cnt"].toInt());
    set(call, keyOf("lvl", pet, discipline), pet, level - 1);
    set(call, keyOf("tm", pet, discipline), pet, 0);
}

}
