/*
 * Starts sounds by name and keeps hold of the channels that must be ended later: the music, the
 * muted track and the named loops. Effects are started and let go; onDeactivate silences them by
 * turning the whole output down. Effects, loops and music pass the player's settings first, then
 * the asset manager, then SoundOutput, and end at the first step that gives nothing. onDeactivate
 * raises soundStoped, which makes playSound refuse until the delayed call in onActivate lowers it.
 */
#include "core/controllers/SoundController.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "gui/containers/MainContainer.h"
#include "platform/display/AssetManager.h"
#include "platform/runtime/Clock.h"
#include "platform/sound/SoundOutput.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "resources/Resources.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "utils/MathExt.h"

#include <map>

namespace quenbrook {

namespace {

// A wave of many pieces asks for the same sound many times.
constexpr uint32_t MIN_DELAY = 200; // ms
constexpr int MANY_TIMES = 10000;
constexpr double musicFadeIn = 2;
constexpr double silenceAfterActivation = 0.2;

// When a name last got past the checks in playSound, whether or not its sound was then found.
PerRun<std::map<std::string, uint32_t>> lastTimes;

Ref<Sound> find(const std::string& name)
{
    return Resources::getAssetManager().getSound(name);
}

// Before the player is known nobody can tell.
const UserSettings* settings()
{
    const UserData* user = Game::getUser();
    return user ? user->getSettings() : nullptr;
}

bool isMusicOn()
{
    return settings() && settings()->isMusic();
}

bool isSoundOn()
{
    return settings() && settings()->isSound();
}

}

struct SoundController::Channels {
    // Null once stopMusic has run, until a new track gets a channel.
    Ref<SoundChannel> music = make<SoundChannel>();
    Ref<SoundChannel> muted;
    // At most one channel for a name; playLoopSound stops the old one before it starts another.
    std::map<std::string, Ref<SoundChannel>> loops;
    TweenHandle musicFade;
};

SoundController::SoundController() : channels(std::make_unique<Channels>()) {}

// Defined here because unique_ptr needs the whole of Channels to delete it.
SoundController::~SoundController() = default;

void SoundController::dispose()
{
    Disposable::dispose();
    stopMusic();
    stopSound();
    if (channels->muted)
        channels->muted->stop();
}

bool SoundController::playSound(const std::string& name, int loops, bool needDelayCheck)
{
    if (soundStoped || !isSoundOn())
        return false;
    // Unsigned subtraction below survives a wrap of the counter: from 4294967290 to 50 counts as
    // 56 ms.
    uint32_t now = Clock::current().milliseconds();
    auto last = lastTimes->find(name);
    // A dropped request leaves the noted time alone: asked for at 0, 150 and 250 ms, a sound plays
    // at 0 and 250.
    if (needDelayCheck && loops == 1 && last != lastTimes->end() && now - last->second < MIN_DELAY)
        return false;
    (*lastTimes)[name] = now;
    Ref<Sound> sound = find(name);
    if (!sound) {
        log("[No sound] : " + name);
        return false;
    }
    return SoundOutput::current().play(sound, loops) != nullptr;
}

void SoundController::playLoopSound(const std::string& name)
{
    if (name.empty() || !isSoundOn())
        return;
    // Otherwise the new channel would overwrite the old one in the map, and nobody could stop that
    // any more.
    stopLoopSound(name);
    Ref<Sound> sound = find(name);
    if (!sound)
        return log("error playSound " + name);
    if (Ref<SoundChannel> loop = SoundOutput::current().play(sound, MANY_TIMES))
        channels->loops[name] = loop;
}

void SoundController::stopLoopSound(const std::string& name)
{
    if (auto loop = channels->loops.extract(name))
        loop.mapped()->stop();
}

void SoundController::stopSound()
{
    // The map is emptied before the first stop, so the walk has the channels to itself.
    for (const auto& [name, loop] : std::exchange(channels->loops, {}))
        loop->stop();
}

void SoundController::playMusic()
{
    startMusic(Game::inArea() ? "map_music" : "st_lvl_music");
}

void SoundController::playMusicWin()
{
    startMusic("st_win_music");
}

void SoundController::playMusicLoose()
{
    startMusic("st_loose_music");
}

void SoundController::startMusic(const std::string& name)
{
    if (!isMusicOn())
        return;
    // Without the new track the old one plays on.
    Ref<Sound> track = find(name);
    if (!track)
        return;
    // Must come before the assignment: stopMusic ends whatever channel is held, so afterwards it
    // would end the new track.
    stopMusic();
    channels->music = SoundOutput::current().play(track, MANY_TIMES, 0);
    if (!channels->music)
        return;
    // Holds its own channel rather than reading the member, which stopMusic sets to null.
    auto fadeIn = [music = channels->music](double volume) { music->setVolume(volume); };
    startIn(channels->musicFade, tween(musicFadeIn).onUpdate(Callback(this, fadeIn)));
}

void SoundController::stopMusic()
{
    // The fade goes first, or it would go on setting the volume of a channel that has ended.
    channels->musicFade.stop();
    if (Ref<SoundChannel> music = std::exchange(channels->music, nullptr))
        music->stop();
}

void SoundController::playMutedSound()
{
    if (Ref<Sound> track = find("map_music"))
        channels->muted = SoundOutput::current().play(track, SoundOutput::ENDLESS, 0);
}

void SoundController::onDeactivate()
{
    stopMusic();
    stopSound();
    SoundOutput::current().setVolume(0);
    soundStoped = true;
}

void SoundController::onActivate()
{
    // Music returns only if onDeactivate came before; it starts anew, and loops that were cut off
    // stay off.
    after(silenceAfterActivation, Callback(this, [this] {
              if (std::exchange(soundStoped, false))
                  playMusic();
              SoundOutput::current().setVolume(1);
          }));
}

void SoundController::playMagic(int id)
{
    playSound("bonus_magic_end_lvl_" + std::to_string(id ? id : MathExt::getRandom(1, 3)));
}

}
