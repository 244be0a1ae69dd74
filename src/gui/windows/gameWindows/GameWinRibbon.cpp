#include "gui/windows/gameWindows/GameWinRibbon.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/Firework.h"
#include "localization/Localization.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"
#include "staticData/levels/Level.h"

namespace quenbrook {

Ref<GameWinRibbon> GameWinRibbon::of(Level& level, Callback<> onClose)
{
    Ref<GameWinRibbon> ribbon = make<GameWinRibbon>(level, std::move(onClose));
    ribbon->show(false, 0.5);
    return ribbon;
}

GameWinRibbon::GameWinRibbon(Level& level, Callback<> onClose)
    : CommonRibbon("ribbon_complete", level.getDifficulty(), 400, std::move(onClose))
{
}

GameWinRibbon::~GameWinRibbon() = default;

void GameWinRibbon::onMade()
{
    CommonRibbon::onMade();
    // One of several.
    layout->need<ClipText>("title").setShrinkingText(Utils::getRandom(split($("ribbon_win_title"), "|")));
}

void GameWinRibbon::realShow(double tweenTime, bool sound)
{
    CommonRibbon::realShow(tweenTime, sound);
    if (!parent())
        return;
    firework = make<Firework>();
    // Above the band, from side to side.
    firework->setRect({-1000, -400, 2000, 300});
    firework->start();
    Game::getSoundController()->firework();
    Game::getSoundController()->playMusicWin();
}

void GameWinRibbon::dispose()
{
    if (firework)
        firework->free();
    CommonRibbon::dispose();
}

}
