/*
 * Gives the rest of the game one method for each occasion, so that callers needn't know the names
 * of sounds. Most of the short methods hand a fixed name to playSound, which checks the settings,
 * the pause and the repetition delay. Loops and music are kept in channels and last until they are
 * stopped, while effects are not kept at all. The methods for pieces and boosts take the object
 * itself and choose the sound by its type or identity.
 */
#pragma once

#include "platform/base/Disposable.h"

#include <memory>
#include <string>

namespace quenbrook {

class Combination;
class GameObject;
class Item;

// The one place where the game makes noise: music, effects and the loops of boosts being aimed.
class SoundController : public Disposable {
public:
    SoundController();

    // An effect. With the delay check a repetition within 200 ms is dropped.
    bool playSound(const std::string& name, int loops = 1, bool needDelayCheck = true);
    // Asking again for a running loop starts it from the beginning. An empty name is ignored, so
    // silent boosts can pass theirs unchecked.
    void playLoopSound(const std::string& name);
    // Does nothing for a name that isn't looping.
    void stopLoopSound(const std::string& name);
    // Ends all loops; effects run to their end.
    void stopSound();

    // Music of the present screen, from the beginning and out of silence.
    void playMusic();
    // Replaces the running music, as all three tracks share one channel; if the track isn't found,
    // the old one plays on.
    void playMusicWin();
    void playMusicLoose();
    void stopMusic();
    // Keeps the audio device awake.
    void playMutedSound();

    // The application goes to the background and comes back.
    void onDeactivate();
    // Takes effect after 0.2 seconds; until then playSound still refuses.
    void onActivate();

    // Boosts
    void boostStartUse(const Item& item);
    // An object was chosen as the target; the aiming loop runs on.
    void onBoostSelectGameObject(const Item& item);
    // Ends the aiming loop without a sound of its own.
    void boostCancelUse(const Item& item);
    // Ends the aiming loop too, so boostCancelUse needn't be called before it.
    void boostApply(const Item& item);

    // Pieces
    void playSoundBoom(const Combination& combination);
    // Only a few types have a sound; the others vanish silently.
    void playSoundGameObjectRemove(const GameObject& gameObject);
    void onObjectClick() { playSound("Click_fishka"); }
    void playSoundObjectMove() { playSound("Fishka_move"); }
    void playSoundObjectMoveWrong() { playSound("Fishka_wrong_move"); }
    void addMoves() { playSound("plus_5_moves"); }
    // One of three, 0 for any.
    void playMagic(int id = 0);

    // Windows and screens
    void openCommonWindow() { playSound("open_common_window"); }
    void closeCommonWindow() { playSound("close_common_window"); }
    // Shares its name with closeCommonWindow and so shares the delay: scrolling 100 ms after a
    // window closed makes no second sound.
    void playSoundScrollItem() { playSound("close_common_window"); }
    void playSoundClickNavi() { playSound("Click_list"); }
    void playSoundMapLoaderShow() { playSound("Perehod_open"); }
    void playSoundMapLoaderHide() { playSound("Perehod_close"); }
    void playSoundRibbonShow() { playSound("Goals_window_in"); }
    void playSoundRibbonHide() { playSound("Goals_window_out"); }
    void playSoundOpenGameEnterWindow() { playSound("Open_lvl_window"); }
    void playSoundCloseGameEnterWindow() { playSound("Close_lvl_window"); }
    void playSoundSettinsOpen() { playSound("Click_open"); }
    void playSoundSettinsClose() { playSound("Click_close"); }
    void mapOpen() { playSound("map_open"); }
    void playMapLockedWindowTitleShow() { playSound("Goals_window_in"); }
    void playMapLockedWindowLockUnlocked() { playSound("activ_boost_vzryvchatka"); }
    void playPhenomenShow() { playSound("artefacts_spark"); }
    // One of the three magic sounds by chance, as no id is given.
    void playPhenomenKick() { playMagic(); }

    // Levels
    void boostSelectOnStart() { playSound("dobavlenie_boosta"); }
    void firework() { playSound("end_level_plashka_fireworks"); }
    void playLoseCrack() { playSound("artefacts_spark"); }
    void onLose() { playSound("move_lost"); }
    void energyRefill() { playSound("energy_up"); }
    void playPvpGoodMove() { playSound("nechto"); }
    // Plays twice over. With any number of loops but 1 the delay check doesn't apply.
    void pvpFail() { playSound("boost_kub_molnii_active", 2); }
    // Without the delay check, so cards turned in quick succession are all heard. The time is
    // noted all the same and can hold back an onObjectClick that follows.
    void playCardTurnIn() { playSound("Click_fishka", 1, false); }
    void playCardApply() { playSound("gift_landing"); }

    // Quests
    void questComplete() { playSound("quest_complite"); }
    void playQuestDoubleReward() { playSound("nechto"); }
    void playSoundQuestShowPers() { playSound("artefacts_spark"); }
    // Tasks may come in less than 200 ms apart and still sound one by one.
    void playSoundQuestTaskIn() { playSound("Goals_window_in", 1, false); }
    void playSoundQuestTaskHide() { playSound("Goals_window_out"); }
    void playSoundQuestCircleShow() { playMagic(); }
    void playSoundQuestPlayBtnOK() { playSound("bomb_crest"); }
    void playDailyTodayComplete() { playSound("quest_complite"); }
    void playDailyFiveComplete() { playSound("reward_window"); }
    void playDailyTickShow() { playSound("Click_open"); }

    // Rewards and purchases
    void playGiftLanding() { playSound("gift_landing"); }
    void playChestOpen() { playSound("chest_open"); }
    void playHalloweenTitleShow() { playSound("Goals_window_in"); }
    void playHalloweenChestOpen() { playSound("activ_boost_vzryvchatka"); }
    void playCollectionMain() { playSound("spark_collection"); }
    void playCollectionSpark() { playSound("artefacts_spark"); }
    void playCollectionRewardWindow() { playSound("reward_window"); }
    void playSoundBuyInShop() { playSound("pokupka_v_magaze"); }
    void playSoundBuyInBank() { playSound("pokupka_v_banke"); }

    // Ends music, loops and the muted track; effects already started run out.
    void dispose() override;

protected:
    ~SoundController() override;

private:
    // Defined in the source file, which keeps the sound and tween headers out of this one.
    struct Channels;

    // For the boost table, where an empty name means silence; playSound would log it as missing.
    void playIfAny(const std::string& name);
    // Does nothing while music is switched off in the settings.
    void startMusic(const std::string& name);

    std::unique_ptr<Channels> channels;
    // True from onDeactivate until the delayed part of onActivate has run.
    bool soundStoped = false;
};

}
