/*
 * Turns the lost map or monster into the energy it needs and shows a window around that number.
 * The window gets just the number and two callbacks, so the map and monster are not kept. It
 * brings its parts in by steps once the shades are there: title and close button, then a sound
 * with the animation, then the play button. Pressing play hides the window before it calls the
 * play callback.
 */
#include "gui/windows/gameWindows/GameLoseWindow2.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/offers/NoAdButton.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/maps/Map.h"
#include "staticData/monsters/Monster.h"
#include "staticData/quests/Task.h"
#include "userData/UserData.h"
#include "userData/maps/UserMap.h"
#include "userData/monsters/UserMonster.h"
#include "userData/offers/UserOfferLevels.h"
#include "userData/quests/UserQuestTask.h"

namespace quenbrook {

namespace {

// Then the guest of the place had no part in it.
bool isNeedForceMapMode(const UserMap& userMap)
{
    const UserOfferLevels* offer = userMap.getOffer();
    // The task is that of the enter window opened last, so the answer depends on more than the
    // map.
    const UserQuestTask* task = GameEnterWindow2::getTask();
    return (offer && offer->getMapMode()) || (task && task->getTask()->isNeedForceMapMode());
}

// A monster wins over a map, and with neither the result is 0. A map that needs 5 with 2 added
// gives 7, or 5 when its mode is forced.
int energyOf(const UserMap* userMap, const UserMonster* userMonster)
{
    if (userMonster)
        return userMonster->getMonster()->getNeedEnergy();
    if (!userMap)
        return 0;
    return userMap->getMap()->getNeedEnergy() + (isNeedForceMapMode(*userMap) ? 0 : userMap->getAddEnergy());
}

}

void GameLoseWindow2::of(UserMap* userMap, UserMonster* userMonster, GameStats&, bool, Callback<> onClose,
                         Callback<> onPlay)
{
    make<GameLoseWindow2>(energyOf(userMap, userMonster), std::move(onClose), std::move(onPlay))
        ->showWhenLoaded();
}

GameLoseWindow2::GameLoseWindow2(int energy, Callback<> onClose, Callback<> onPlay)
    : EnergyLossWindow("lose_level_content_new", "fail", energy, std::move(onClose)),
      onPlay(std::move(onPlay))
{
}

GameLoseWindow2::~GameLoseWindow2() = default;

void GameLoseWindow2::onMade()
{
    // Has to exist before the first onStageResize, which moves it without a null test.
    btnNoAd = getContent().addChild(make<NoAdButton>());
    btnNoAd->setVisible(false);
    EnergyLossWindow::onMade();
    setBackBtnAvailable(false);
    btnClose->setAlpha(0);
    btnPlay->setOnClickCallback(Callback(this, [this] {
        hide();
        // Its owner plays on, not this window.
        onPlay();
    }));
}

void GameLoseWindow2::onStageResize()
{
    EnergyLossWindow::onStageResize();
    placeAnim(*title);
    btnNoAd->moveTo({btnPlay->x(), btnPlay->y() - 250});
}

void GameLoseWindow2::onShow()
{
    showShades().then(Callback(this, &GameLoseWindow2::showParts));
}

void GameLoseWindow2::showParts()
{
    unlockWindow();
    AnimHelper::showTop({title, btnClose}, 150);
    showBaker();
    after(0.2, Callback(this, [this] {
              Game::getSoundController()->playLoseCrack();
              startAnim();
          }));
    // Both delays count from the same moment, so this comes 0.2 after the sound.
    after(0.4, Callback(this, [this] {
              btnNoAd->setVisible(true);
              showClip(*btnNoAd);
              showClip(*btnPlay);
          }));
}

}
