/*
 * Base of the windows that end a duel: both players are drawn with a score of zero, then showing
 * the window starts two tweens of equal length, one for the bar and one for the scores. A subclass
 * supplies the symbol, the title key and the result, so one layout serves either outcome. Hiding
 * runs the continuation, unless the window container is closing everything.
 */
#include "gui/windows/pvp/PVPResultWindow.h"

#include "core/Game.h"
#include "game/pvp/PVPFightData.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/offers/NoAdButton.h"
#include "localization/Localization.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

constexpr double AVATAR = 190;
constexpr double MIDDLE = 360;
constexpr double MARK = 36;
constexpr int FOE_COLOR = 0xF7873D;
constexpr Point NO_AD_PLACE = {1210, 1085};
constexpr double COUNTING = 1;

}

PVPResultWindow::PVPResultWindow(const std::string& symbol, std::string title, Result result,
                                 PVPFoePlayer& foe, Callback<> onContinue)
    : CommonWindow($clip(symbol), {.params = {.contentScale = 0.5}}),
      title(std::move(title)),
      result(result),
      foe(&foe),
      onContinue(std::move(onContinue))
{
}

PVPResultWindow::~PVPResultWindow() = default;

void PVPResultWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("txt_title")->setShrinkingText($(title));
    const UserData& me = *Game::getUser();
    drawPlayer(*part<Clip>("player"), me.getFullName(), me.getAvatar(AVATAR));
    drawPlayer(*part<Clip>("foe"), foe->getFullName(), foe->getAvatar({.width = AVATAR}));
    foeText->setColor(FOE_COLOR);
    part("progress.green")->setWidth(MIDDLE);
    part<ClipText>("btn.txt")->setShrinkingText($("next"));
    // The button leaves the continuation to onHide, which other ways of closing pass through as
    // well.
    part<Clip>("btn")->setOnClickCallback(Callback(this, [this] { hide(); }));
    getContent().addChild(make<NoAdButton>())->moveTo(NO_AD_PLACE);
}

void PVPResultWindow::drawPlayer(Clip& side, const std::string& name, const Ref<Clip>& avatar)
{
    side.need<ClipText>("txt_name").setShrinkingText(name);
    side.need<ClipText>("txt_score").setShrinkingText("0");
    side.need<Clip>("ava").addChild(avatar);
}

void PVPResultWindow::onShow()
{
    // A signed offset from the middle: 3 marks end at 360 + 36 * 3 = 468, and -10 marks would end
    // at 0.
    tween(part("progress.green"), COUNTING).width(MIDDLE + MARK * result.marks).start();
    tween(COUNTING).onUpdate(Callback(this, &PVPResultWindow::showScores)).start();
}

void PVPResultWindow::showScores(double progress)
{
    // The cast drops the fraction, so a score of 7 at half progress reads 3, and the full number
    // stands there once progress reaches 1.
    myText->setShrinkingText(std::to_string(static_cast<int>(result.myScore * progress)));
    foeText->setShrinkingText(std::to_string(static_cast<int>(result.foeScore * progress)));
}

void PVPResultWindow::onHide()
{
    // The game may be starting anew.
    if (!Game::getMainContainer()->getWindowContainer()->isClosingAll())
        fireOnce(onContinue);
}

}
