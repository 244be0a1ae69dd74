#include "gui/hud/HudExpAndEnergy.h"

#include "controllers/AddEnergyController.h"
#include "controllers/BuffsController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/DropContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/windows/VipWindow.h"
#include "gui/windows/changeName/ChangeNameWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/TextFormating.h"
#include "platform/base/Numbers.h"
#include "platform/display/Stage.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "social/Social.h"
#include "staticData/StaticData.h"
#include "staticData/items/Item.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/buffs/UserBuffs.h"

namespace quenbrook {

namespace {

constexpr double fullExp = 470;
constexpr double leastExp = 15;
constexpr double fullEnergy = 395;
constexpr double barTime = 1;
constexpr double hideDelay = 0.3;
constexpr double avatarWidth = 160;
constexpr int stripWidth = 508;
constexpr int stripWidthPerBuff = 146;

}

void HudExpAndEnergy::onMade()
{
    Clip::onMade();
    content = addChild($clip("hud_exp_and_energy"));
    content->setScale(0.5);
    content->need<ClipText>("btn_energy_add.text").setText("+");
    for (const char* text : {"level", "energy_bar.energy_time", "txt_name"})
        content->need<ClipText>(text).setAutoScale(true);
    Clip& vipButton = content->need<Clip>("vip_btn");
    vipButton.setVisible(needVip);
    SpriteUtils::loadClips(vipButton);
    SpriteUtils::loadClips(content->need<Clip>("vip"));

    content->need<Clip>("btn_energy_add").setOnClickCallback(Callback(this, [] {
        Game::getAddEnergyController()->showWindow();
    }));
    if (BUILD_MOBILE || !Social::loadSocialData()) {
        Clip& avatar = content->need<Clip>("avatar");
        avatar.setButtonMode(!BUILD_MOBILE);
        avatar.setOnClickCallback(Callback(this, [] { ChangeNameWindow::of(); }));
    }
    if (needVip) {
        for (const char* button : {"vip_btn", "vip"})
            content->need<Clip>(button).setOnClickCallback(Callback(this, [] { VipWindow::of(); }));
        if (!BUILD_PHONE)
            Hint::textHint(&vipButton, $("vip_hint"));
    }
    updateUser();
    refresh();
    listen();
}

void HudExpAndEnergy::listen()
{
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &HudExpAndEnergy::updateEnergy));
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &HudExpAndEnergy::updateBackLength));
    for (const char* event : {UserDataEvent::UPDATED, DropContainer::DROP_NEW})
        EventController::addEventListener(Game::getInstance(), event,
                                          Callback(this, &HudExpAndEnergy::refresh));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATE_BUFFS,
                                      Callback(this, &HudExpAndEnergy::updateBuffs));
    for (const char* event : {UserDataEvent::UPDATE_USER_NAME_AND_AVATAR, UserDataEvent::RELOGIN})
        EventController::addEventListener(Game::getInstance(), event,
                                          Callback(this, &HudExpAndEnergy::updateUser));
}

void HudExpAndEnergy::toArea()
{
    refresh();
    show();
}

void HudExpAndEnergy::show()
{
    hiding.stop();
    setVisible(true);
}

void HudExpAndEnergy::hide()
{
    hiding.stop();
    hiding = after(hideDelay, Callback(this, [this] { setVisible(false); }));
}

void HudExpAndEnergy::refresh()
{
    content->need<ClipText>("level").setText(std::to_string(Game::getUser()->getLevel(false)));
    updateExp();
    updateEnergy();
    updateBuffs();
}

void HudExpAndEnergy::updateExp()
{
    // It goes on counting at the last level.
    const int max = Game::getUser()->getExpMax(), exp = std::min(Game::getUser()->getExp(), max);
    const double width = max > 0 ? cut(std::clamp(fullExp * exp / max, leastExp, fullExp)) : 0;
    widen("exp_bar.exp_bar", width, expTween);
    content->need<ClipText>("exp_bar.exp").setText(std::to_string(exp) + "/" + std::to_string(max));
}

void HudExpAndEnergy::updateEnergy()
{
    const UserData& user = *Game::getUser();
    const int energy = user.getEnergy(), max = user.getEnergyMax();
    content->need<ClipText>("energy_bar.energy").setText(std::to_string(energy) + "/" + std::to_string(max));
    const double width = max > 0 ? nearest(fullEnergy / max * std::clamp(energy, 0, max)) : 0;
    widen("energy_bar.energy_bar", width, energyTween);
    content->need<ClipText>("energy_bar.energy_time")
        .setText(energy >= max ? $("max")
                               : TextFormating::getNumericTime(user.getTimeLeftForEnergy(), false));
}

void HudExpAndEnergy::widen(const std::string& bar, double width, TweenHandle& running)
{
    if (std::exchange(widths[bar], width) != width)
        startIn(running, tween(content->need(bar), barTime).width(width));
}

void HudExpAndEnergy::updateBuffs()
{
    SpriteUtils::removeFromParent(std::exchange(buffIcon, nullptr).get());
    const UserBuff* recovery = Game::getUser()->getBuffs()->getBuffByType("energy_recovery_rate");
    DisplayObject& symbol = content->need("energy_icon");
    symbol.setVisible(!recovery);
    if (recovery) {
        buffIcon = content->addChild(recovery->getItem()->getIcon());
        buffIcon->moveTo({symbol.x() - 13, symbol.y() + 5});
    }
    updateVip();
}

void HudExpAndEnergy::updateVip()
{
    const UserBuff* vip = Game::getUser()->getBuffs()->getBuffByType(UserBuffs::VIP);
    content->need("vip").setVisible(vip != nullptr);
    content->need("vip_btn").setVisible(!vip && needVip);
    if (!vip)
        return;
    const Items& items = *Game::getStaticData()->getItems();
    content->need("vip.vip_0").setVisible(vip->getItem() == items.getVipGold());
    content->need("vip.vip_1").setVisible(vip->getItem() == items.getVipSilver());
    content->need("vip.vip_2").setVisible(vip->getItem() == items.getVipBronze());
}

void HudExpAndEnergy::updateBackLength()
{
    const int buffs = static_cast<int>(BuffsController::getActiveBuffs().size());
    DisplayObject& strip = content->need("name_back");
    strip.setWidth(stripWidth + stripWidthPerBuff * buffs);
    // A beginner without a name has nothing to read there.
    strip.setVisible(buffs > 0 || !Game::getUser()->getFirstNameOnServer().empty());
}

void HudExpAndEnergy::updateUser()
{
    Clip& avatar = content->need<Clip>("avatar.ava");
    SpriteUtils::removeAllChilds(&avatar);
    avatar.addChild(Game::getUser()->getAvatar(avatarWidth));
    content->need<ClipText>("txt_name").setText(Game::getUser()->getFirstNameOnServer());
    updateBackLength();
}

}
