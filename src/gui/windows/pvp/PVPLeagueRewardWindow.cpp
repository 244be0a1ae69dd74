#include "gui/windows/pvp/PVPLeagueRewardWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr int FIRST_THREE = 3;
constexpr double AVATAR_WIDTH = 190;
constexpr int DARK_BROWN = 0x5E2E18;
constexpr int WHITE = 0xFFFFFF;
// From the gems' place to that of the coins.
constexpr double TO_COINS = 188;
constexpr double FALL = 400;
constexpr double FALL_TIME = 0.8;

// The last entry counts.
int amountOf(const ItemCounts& reward, const Item* item)
{
    int amount = 0;
    for (const Ref<ItemCount>& entry : reward)
        if (entry->getItem() == item)
            amount = entry->getCount();
    return amount;
}

}

Ref<PVPLeagueRewardWindow> PVPLeagueRewardWindow::of(const ItemCounts& reward,
                                                     const std::vector<Ref<PVPPlayer>>& players,
                                                     Callback<> onClosed)
{
    auto window = make<PVPLeagueRewardWindow>($clip("pvp_league_reward_content"), reward, players);
    window->setOnCloseCallback(std::move(onClosed));
    window->show();
    Game::getSoundController()->firework();
    return window;
}

PVPLeagueRewardWindow::PVPLeagueRewardWindow(Ref<Clip> content, ItemCounts reward,
                                             std::vector<Ref<PVPPlayer>> players)
    : CommonWindow(content, {.params = {.contentScale = BUILD_PHONE ? scaleToFit(*content, 50) : 0.6}}),
      reward(std::move(reward)),
      players(std::move(players))
{
}

void PVPLeagueRewardWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("txt_title")->setShrinkingText($("pvp_league_reward_title"));
    CommonButton::text($("next"), CommonButtonType::GREEN, Callback(this, [this] { hide(); }))
        ->replaceClip(*bottom, "btn");
    part<Clip>("img")->addChild(ClipLoader::of("img/pvp_league_reward.png", 1.5));
    drawPlayers();
    drawReward();
    bottom->setVisible(false);
}

void PVPLeagueRewardWindow::drawPlayers()
{
    for (const Ref<PVPPlayer>& player : players) {
        const bool isAmongFirst = player->getPlace() <= FIRST_THREE;
        if (isAmongFirst)
            drawPlayer("ava_" + std::to_string(player->getPlace()), *player);
        else if (player->isMe())
            drawPlayer("my_ava", *player);
        if (player->isMe())
            part("my_ava")->setVisible(!isAmongFirst);
    }
}

void PVPLeagueRewardWindow::drawPlayer(const std::string& slotName, const PVPPlayer& player)
{
    const bool isAmongFirst = player.getPlace() <= FIRST_THREE;
    Ref<Clip> slot = part<Clip>(slotName);
    slot->need<Clip>("ava").addChild(player.getAvatar({.width = AVATAR_WIDTH}));
    slot->need("red_corner").setVisible(isAmongFirst);
    ClipText& place = slot->need<ClipText>("txt_place");
    place.setColor(isAmongFirst ? WHITE : DARK_BROWN);
    place.setShrinkingText(std::to_string(player.getPlace()));
}

void PVPLeagueRewardWindow::drawReward()
{
    ClipText& nothing = bottom->need<ClipText>("txt_nothing");
    nothing.setShrinkingText($("pvp_no_reward"));
    nothing.setVisible(reward.empty());

    const Items& items = *Game::getStaticData()->getItems();
    const int gems = amountOf(reward, items.getMoney2Item());
    const int coins = amountOf(reward, items.getMoney1Item());
    auto show = [this](const char* icon, const char* count, int amount, double offset) {
        for (const char* name : {icon, count}) {
            DisplayObject& shown = bottom->need(name);
            shown.setVisible(amount != 0);
            shown.setX(shown.x() + offset);
        }
        bottom->need<ClipText>(count).setShrinkingText(std::to_string(amount));
    };
    show("diamond_icon", "txt_diamonds_count", gems, coins == 0 ? TO_COINS : 0);
    show("money_icon", "txt_money_count", coins, 0);
}

void PVPLeagueRewardWindow::onShow()
{
    const double place = bottom->y();
    bottom->setVisible(true);
    tween(bottom, FALL_TIME).y(place - FALL, place).ease(bounceOut).start();
}

}
