/*
 * Keeps the player's settings as named entries in `data`, with a second record for those of the
 * day. Replies are merged into them, and most setters change the local entry and send it through
 * `save`. Racing scores and support switches have maps of their own, since they are looked up by
 * community or by switch. `saveData` by itself only sends, so its callers decide what changes
 * locally.
 */
#include "userData/UserSettings.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "social/Queries.h"

namespace quenbrook {

namespace {

struct TutorKey {
    const char* name;
    // The server may send "not seen".
    bool canBeOff;
};

TutorKey keyOf(UserSettings::Tutor tutor)
{
    // Indexed by the enum's value: the rows must stand in the order of `Tutor`, and a new tutor
    // needs its row at the same place.
    static constexpr TutorKey KEYS[] = {{"tutor_change_mode", false},    {"tutor_pvp", false},
                                        {"tutor_energy", false},         {"tutor_wheel", false},
                                        {"tutor_driada", false},         {"tutor_racing", true},
                                        {"tutor_animal_upgrader", true}, {"tutor_racing_rewards", true}};
    return KEYS[static_cast<int>(tutor)];
}

void copy(const Value& from, const Value& to)
{
    // Merges: names missing from the source keep their old value.
    for (const auto& [name, value] : from.entries())
        to.set(name, value);
}

}

void UserSettings::update(const Value& flash)
{
    copy(flash, data);
    // Reads the incoming part, not the merged data, so old racing entries aren't parsed again with
    // each reply.
    readRacing(flash);
    if (flash["tutor_racing"].isPresent())
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::RACING_UPDATE));
}

void UserSettings::readRacing(const Value& flash)
{
    // Ids are added to those known, without duplicates. Only `forgetRacingPositions` empties the
    // list.
    if (Value list = flash["racing_communities_list"]; list.isSet())
        for (const std::string& id : split(list.toText(), ":"))
            Utils::addIfNotExists(racingCommunities, id);
    Value positions = flash["last_racing_positions"];
    if (!positions.isPresent())
        return;
    // Scores are replaced as a whole: "12:300|15:80" leaves just those two communities. A pair
    // without a colon is skipped.
    racingScores.clear();
    for (const std::string& pair : split(positions.toText(), "|"))
        if (std::vector<std::string> parts = split(pair, ":"); parts.size() > 1)
            racingScores[parts[0]] = Value(parts[1]).toInt();
}

void UserSettings::updateDayData(const Value& dayFlash)
{
    copy(dayFlash, dayData);
}

void UserSettings::saveData(const Value& pairs, Callback<const Value&> callback)
{
    Queries::saveData(pairs, std::move(callback));
}

void UserSettings::saveDayData(const Value& pairs)
{
    Queries::saveDayData(pairs);
    // Unlike `saveData`, this also changes the local copy, without waiting for an answer.
    copy(pairs, dayData);
}

void UserSettings::save(const std::string& name, Value value)
{
    // Set before sending, so readers see the new value at once.
    data.set(name, value);
    saveData(Value::record({{name, value}}));
}

void UserSettings::saveLogged(const std::string& name, Value value)
{
    log("save " + name);
    save(name, std::move(value));
}

bool UserSettings::isOn(const char* name, bool initially) const
{
    Value value = data[name];
    // `initially` counts only while the entry is absent; a stored 0 means off.
    return value.isPresent() ? value.toInt() > 0 : initially;
}

void UserSettings::changeSound()
{
    // Flips the local entry and sends nothing.
    data.set("sound", isSound() ? 0 : 1);
}

void UserSettings::changeMusic()
{
    // Flipped first, so `isMusic` below already gives the new state.
    data.set("music", isMusic() ? 0 : 1);
    SoundController* sound = Game::getSoundController();
    if (sound && isMusic())
        sound->playMusic();
    else if (sound)
        sound->stopMusic();
}

std::string UserSettings::getLangPref()
{
    return *Settings::LOCALE;
}

int UserSettings::getLastAreaId() const
{
    Value id = data["area_id"];
    return id.isPresent() ? id.toInt() : 1;
}

bool UserSettings::wasTutor(Tutor tutor) const
{
    TutorKey key = keyOf(tutor);
    // For tutors that can't be off, the entry's presence is enough, even with 0 in it. The others
    // need a number above 0.
    return key.canBeOff ? isOn(key.name, false) : data[key.name].isPresent();
}

void UserSettings::setTutor(Tutor tutor)
{
    TutorKey key = keyOf(tutor);
    // The wheel's tutor is not sent again once it is stored as 1.
    if (tutor == Tutor::WHEEL && data[key.name].toInt() == 1)
        return;
    if (key.canBeOff)
        saveLogged(key.name, 1);
    else
        save(key.name, 1);
}

bool UserSettings::wasTutorOnPhenom(int phenomenonId) const
{
    return data.has("phenom_" + std::to_string(phenomenonId));
}

void UserSettings::setTutorOnPhenom(int phenomenonId)
{
    save("phenom_" + std::to_string(phenomenonId), 1);
}

bool UserSettings::wasTutorOnMonster(int monsterId) const
{
    return data.has("monster_" + std::to_string(monsterId));
}

void UserSettings::setTutorOnMonster(int monsterId)
{
    save("monster_" + std::to_string(monsterId), 1);
}

int UserSettings::getTimePastFromVIPShown() const
{
    // Worked out in 64 bits, because unsigned times would wrap if the stored one lay ahead of the
    // timer; that case gives 0.
    return static_cast<int>(std::max<int64_t>(0, int64_t(GameTimer::get()) - data["vip_time"].toUint()));
}

void UserSettings::saveTimeVIP()
{
    save("vip_time", GameTimer::get());
}

bool UserSettings::wasRacingShowed() const
{
    bool value = data["racing_was_showed"].toInt() == 1;
    log(std::string("racingWasShowed: ") + (value ? "true" : "false"));
    return value;
}

void UserSettings::saveRacingWasShowed(bool value)
{
    log("racing_was_showed");
    save("racing_was_showed", value ? 1 : 0);
}

int UserSettings::getCurrentAnimalId() const
{
    Value id = data["current_animal_id"];
    // Animal 1 is current until another was saved.
    return id.isPresent() ? id.toInt() : 1;
}

int UserSettings::getLastRacingScore(const std::string& communityId) const
{
    auto found = racingScores.find(communityId);
    return found == racingScores.end() ? 0 : found->second;
}

// The own copy changes when the server sends it back.
void UserSettings::saveLastRacingPositions(const Scores& scores)
{
    // Only differences are sent: with 300 stored for "12" and 80 for "15", scores of 300 and 95
    // give "15:95". An unknown community counts as 0, so a first score of 0 isn't sent.
    std::vector<std::string> changed;
    for (const auto& [communityId, score] : scores)
        if (score != getLastRacingScore(communityId))
            changed.push_back(communityId + ":" + std::to_string(score));
    if (changed.empty())
        return;
    std::string text = join(changed, "|");
    log("save last_racing_positions as " + text);
    saveData(Value::record({{"last_racing_positions", text}}));
}

void UserSettings::forgetRacingPositions()
{
    Value pairs = Value::record();
    // The own list is emptied while its ids are gathered, so a second call finds none of them. The
    // scores in `racingScores` stay.
    for (const std::string& id : std::exchange(racingCommunities, {}))
        pairs.set("internal_positions:" + id, "");
    pairs.set("racing_communities_list", "");
    log("save racing_communities_list");
    saveData(pairs);
}

void UserSettings::saveSettByNames(const Value& switches)
{
    // Also needed for the log below, which takes the last key.
    if (switches.size() == 0)
        return;
    // The local switches change at once. They are kept apart from `data`, so `isOn` doesn't see
    // them.
    for (const auto& [name, value] : switches.entries())
        supportSwitches[name] = value.toInt() > 0;
    log("save settings for " + switches.keys().back());
    saveData(switches);
}

bool UserSettings::isSupportSwitchOn(const std::string& name) const
{
    auto found = supportSwitches.find(name);
    // A switch that was never set counts as off.
    return found != supportSwitches.end() && found->second;
}

}
