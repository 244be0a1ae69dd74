#include "gui/windows/pvp/PVPLeaguesInfo.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "platform/tween/Tween.h"
#include "staticData/StaticData.h"
#include "staticData/leagues/PVPLeagues.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/pvp/UserPVPData.h"

namespace quenbrook {

namespace {

constexpr double PITCH = 185;
constexpr double ICON_ABOVE_TITLE = 50;
constexpr double DIMMED = 0.5;
constexpr double NEW_SWORD_SCALE = 0.7;

}

Ref<PVPLeaguesInfo> PVPLeaguesInfo::of(bool needAnimate, Callback<> onClosed)
{
    auto window = make<PVPLeaguesInfo>($clip("pvp_leagues_info_content"), needAnimate);
    window->setOnCloseCallback(std::move(onClosed));
    window->show();
    if (needAnimate)
        Game::getSoundController()->firework();
    return window;
}

PVPLeaguesInfo::PVPLeaguesInfo(Ref<Clip> content, bool needAnimate)
    : CommonWindow(content, {.params = {.contentScale = BUILD_MOBILE ? scaleToFit(*content, 50) : 0.5}}),
      needAnimate(needAnimate)
{
}

PVPLeaguesInfo::~PVPLeaguesInfo() = default;

void PVPLeaguesInfo::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText($("pvp_leagues_info_title"));
    part<ClipText>("txt_desc1")->setShrinkingText($("pvp_leagues_info_desc1"));
    part<ClipText>("txt_desc2")->setShrinkingText($("pvp_leagues_info_desc2"));
    int number = 0;
    for (const Ref<PVPLeague>& league : Game::getStaticData()->getPVPLeagues()->getAll())
        drawLeague(*league, number++);
    CommonButton::text($("next"), CommonButtonType::GREEN, Callback(this, [this] { hide(); }))
        ->replaceClip(getContent(), "btn");
}

void PVPLeaguesInfo::drawLeague(const PVPLeague& league, int number)
{
    Ref<Clip> item = part<Clip>("container")->addChild($clip("pvp_league_item"));
    item->setX(number * PITCH);
    ClipText& title = item->need<ClipText>("title");
    title.setShrinkingText(league.getName());
    Clip& icon = item->need<Clip>("icon");
    icon.setY(title.y() - ICON_ABOVE_TITLE);
    Ref<ClipAnim> sword =
        icon.addChild($animNoCache("pvp_wnd_sw" + std::to_string(league.getId()), 1, "non_anim"));
    sword->stop();

    const int own = Game::getUser()->getPVP()->getLeague()->getId();
    if (league.getId() > own)
        item->setAlpha(DIMMED);
    if (league.getId() != own)
        return;
    if (!needAnimate)
        return sword->gotoAndPlay("idle_sh");
    item->setAlpha(DIMMED);
    sword->setAlpha(0);
    sword->setScale(NEW_SWORD_SCALE);
    newLeague = item;
    newSword = sword;
}

void PVPLeaguesInfo::onShow()
{
    if (!newSword)
        return;
    newSword->setAlpha(1);
    newSword->gotoAndPlay("b_open", 1);
    newSword->setOnComplete(Callback(this, [this] {
        newSword->gotoAndPlay("b_idle");
        tween(newLeague, 0.5).alpha(1).start();
    }));
}

}
