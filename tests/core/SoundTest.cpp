/*
 * Checks what the sound controller starts and stops, using an output that makes no noise but keeps
 * each played channel with its name, volume and stop. The first fixture registers a handful of
 * sounds by hand, so that a track can also be missing. The second loads the game's whole list into
 * a loaded game and reads the names of new channels through heard. Time is played in between,
 * since repeats, fades and the return from the background depend on it.
 */
#include "core/controllers/SoundController.h"
#include "game/combinations/Combination.h"
#include "game/combinations/CombinationType.h"
#include "platform/display/AssetManager.h"
#include "platform/sound/SilentOutput.h"
#include "resources/Resources.h"
#include "staticData/items/Items.h"
#include "tests/core/LoadedGameTest.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"

#include <algorithm>

namespace quenbrook {
namespace {

class Sounds : public GameTest {
protected:
    Sounds()
    {
        startGame();
        // The cast to a reference throws if another output is in use, so a wrong set-up fails here
        // and not later on a bad pointer.
        output = &dynamic_cast<SilentOutput&>(SoundOutput::current());
        startPlayer();
        AssetManager& assets = Resources::getAssetManager();
        // Empty data will do, as the tests look at names, volumes and stops. The losing track is
        // left out on purpose of a later test.
        for (const char* name : {"Fishka_match", "Goals_window_in", "hammer_take_loop", "map_music",
                                 "st_lvl_music", "st_win_music"})
            assets.addSound(name, make<Sound>(name, Bytes()));
        sounds = Game::getSoundController();
    }

    int count(const std::string& name)
    {
        return int(
            std::ranges::count(output->plays, name, [](const auto& channel) { return channel->name; }));
    }

    SoundController* sounds;
    SilentOutput* output;
};

TEST_F(Sounds, AWaveOfPiecesIsHeardOnce)
{
    // Twenty calls at one instant make one sound. A repeat 0.15 seconds later is still dropped,
    // and one after 0.25 is heard again.
    for (int piece = 0; piece < 20; ++piece)
        sounds->playSound("Fishka_match");
    play(0.15);
    sounds->playSound("Fishka_match");
    EXPECT_EQ(count("Fishka_match"), 1);
    play(0.1);
    sounds->playSound("Fishka_match");
    EXPECT_EQ(count("Fishka_match"), 2);

    sounds->playSoundQuestTaskIn();
    sounds->playSoundQuestTaskIn();
    sounds->playSoundRibbonShow();
    EXPECT_EQ(count("Goals_window_in"), 2);
}

TEST_F(Sounds, MusicComesOutOfSilence)
{
    sounds->playMusic();
    // Keeping a reference lets the test see the channel stop after the controller has moved on to
    // the next track.
    Ref<SilentChannel> level = output->plays.back();
    EXPECT_EQ(level->name, "st_lvl_music");
    // The music fades in from 0: past half after one second and full soon after two.
    EXPECT_EQ(level->volume(), 0);
    play(1);
    EXPECT_GT(level->volume(), 0.5);
    play(1.1);
    EXPECT_EQ(level->volume(), 1);

    sounds->playMusicWin();
    EXPECT_TRUE(level->stoppedAt);
    EXPECT_EQ(output->plays.back()->name, "st_win_music");

    Ref<SilentChannel> win = output->plays.back();
    // The running track is stopped only for one that can replace it, so a missing one doesn't
    // leave silence.
    sounds->playMusicLoose();
    EXPECT_FALSE(win->stoppedAt) << "the other track is missing";
}

TEST_F(Sounds, TheBackgroundIsSilent)
{
    sounds->playLoopSound("hammer_take_loop");
    Ref<SilentChannel> loop = output->plays.back();
    sounds->onDeactivate();
    EXPECT_TRUE(loop->stoppedAt);
    EXPECT_EQ(output->volume(), 0);
    EXPECT_FALSE(sounds->playSound("Fishka_match"));

    // Coming back isn't immediate: after 0.1 seconds sounds are still refused, and by 0.3 the
    // volume is up again.
    sounds->onActivate();
    play(0.1);
    EXPECT_FALSE(sounds->playSound("Fishka_match"));
    play(0.2);
    EXPECT_EQ(output->volume(), 1);
    EXPECT_TRUE(sounds->playSound("Fishka_match"));
    // The loop that was stopped in the background isn't started again.
    EXPECT_EQ(count("hammer_take_loop"), 1);

    // Whoever isn't sure that it came back asks once more.
    const size_t played = output->plays.size();
    sounds->onActivate();
    play(0.3);
    EXPECT_EQ(output->plays.size(), played) << "the music goes on";
}

class BoardSounds : public LoadedGameTest {
protected:
    using Names = std::vector<std::string>;

    BoardSounds()
    {
        loadArt(ResourcesList::sounds());
        play(1);
        heard(); // the map's music
    }

    // Since the last time.
    Names heard()
    {
        Names names;
        // Moves on past each name it returns, so a name is given once.
        for (; told < output.plays.size(); ++told)
            names.push_back(output.plays[told]->name);
        return names;
    }

    SoundController& sounds = *Game::getSoundController();
    SilentOutput& output = dynamic_cast<SilentOutput&>(SoundOutput::current());
    // Declared after output, because members are set up in this order and this one reads it.
    // Sounds played before the fixture are left out.
    size_t told = output.plays.size();
};

TEST_F(BoardSounds, ABoostIsHeardFromBeingTakenToBeingUsed)
{
    const Item& hammer = *Game::getStaticData()->getItems()->getBoostOneObjectRemove();
    sounds.boostStartUse(hammer);
    EXPECT_EQ(heard(), (Names{"hammer_take", "hammer_take_loop"}));
    Ref<SilentChannel> loop = output.plays.back();
    sounds.boostApply(hammer);
    EXPECT_TRUE(loop->stoppedAt);
    EXPECT_EQ(heard(), Names{"hammer_use"});
    // Coins are no boost, so neither taking nor using them makes a sound.
    sounds.boostStartUse(*coins);
    sounds.boostApply(*coins);
    EXPECT_EQ(heard(), Names());
}

TEST_F(BoardSounds, AnAreasBlastIsHeardWithItsFlash)
{
    auto boom = [this](int type) { sounds.playSoundBoom(*make<Combination>(GameObjects(), nullptr, type)); };
    // The area bomb's sound waits for its flash, so at first only the row's is heard. The two area
    // bombs, 0.1 seconds apart, share one sound.
    boom(CombinationType::BOMB_9);
    play(0.1);
    boom(CombinationType::BOMB_9);
    boom(CombinationType::BOMB_ROW);
    EXPECT_EQ(heard(), Names{"bomb_linear"});
    play(0.6);
    EXPECT_EQ(heard(), Names{"bomb_rad"});
}

TEST_F(BoardSounds, SwitchedOffNothingStarts)
{
    sounds.playLoopSound("hammer_take_loop");
    Ref<SilentChannel> loop = output.plays.back();
    // These calls switch over and don't set a value; both settings start out on, so one call each
    // turns them off.
    Game::getUser()->getSettings()->changeSound();
    Game::getUser()->getSettings()->changeMusic();
    // Drops the start of the loop, so that the list checked below holds only what began after the
    // switch.
    heard();
    sounds.playSound("Fishka_match");
    sounds.playLoopSound("boost_magnit_vybor_loop");
    sounds.playMusicWin();
    // Coming back to the front would otherwise be a moment for music to start.
    sounds.onActivate();
    play(0.5);
    EXPECT_EQ(heard(), Names());
    EXPECT_FALSE(loop->stoppedAt) << "what runs goes on";
}

}
}
