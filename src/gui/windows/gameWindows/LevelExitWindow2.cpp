#include "gui/windows/gameWindows/LevelExitWindow2.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/maps/Map.h"
#include "staticData/monsters/Monster.h"
#include "userData/maps/UserMap.h"
#include "userData/monsters/UserMonster.h"

namespace quenbrook {

namespace {

int energyOf(const UserMap* userMap, const UserMonster* userMonster)
{
    if (userMonster)
        return userMonster->getMonster()->getNeedEnergy();
    return userMap ? userMap->getMap()->getNeedEnergy() + userMap->getAddEnergy() : 0;
}

bool isPVP()
{
    const GameContainer* screen = Game::getMainContainer()->getGameContainer();
    return screen && screen->isPVP();
}

}

Ref<LevelExitWindow2> LevelExitWindow2::of(UserMap* userMap, UserMonster* userMonster, Callback<> onExit,
                                           Callback<> onResume)
{
    auto window =
        make<LevelExitWindow2>(energyOf(userMap, userMonster), std::move(onExit), std::move(onResume));
    window->showWhenLoaded();
    return window;
}

LevelExitWindow2::LevelExitWindow2(int energy, Callback<> onExit, Callback<> onResume)
    : EnergyLossWindow("level_exit_content_new", "close", energy, onResume),
      onExit(std::move(onExit)),
      onResume(std::move(onResume))
{
}

void LevelExitWindow2::onMade()
{
    EnergyLossWindow::onMade();
    part<ClipText>("txt_desc")->setShrinkingText($(isPVP() ? "pvp_exit_desc" : "exit_desc"));
    description->setAlpha(0);
    btnExit->setAlpha(0);
    auto choose = [this](Callback<> choice) {
        return Callback(this, [this, choice] {
            choice();
            hide();
        });
    };
    btnExit->setOnClickCallback(choose(onExit));
    btnPlay->setOnClickCallback(choose(onResume));
}

void LevelExitWindow2::onStageResize()
{
    EnergyLossWindow::onStageResize();
    arrangeOkBtn(*btnExit, true);
    placeAnim(*description);
}

void LevelExitWindow2::onShow()
{
    showShades().then(Callback(this, &LevelExitWindow2::showParts));
}

void LevelExitWindow2::showParts()
{
    unlockWindow();
    AnimHelper::showTop({title}, 150);
    showBaker();
    after(0.2, Callback(this, [this] {
              showAlpha();
              startAnim();
          }));
    after(0.4, Callback(this, [this] { showClip(*btnPlay); }));
    after(0.6, Callback(this, [this] { showClip(*btnExit); }));
}

}
