#include "gui/windows/tournament/RacingResultRewardWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/logs/Log.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/community/CommunityEmblemClip.h"
#include "localization/Localization.h"
#include "platform/display/Quad.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"
#include "userData/items/UserItems.h"
#include "userData/racing/GlobalRacing.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double EMBLEM_SCALE = 1.2;
constexpr double BUTTON_WIDTH = 300;
constexpr double BUTTON_SCALE = 1.2;
constexpr double CHEST_SCALE = 2;
constexpr double SHINE_SCALE = 1.25;
constexpr double SHINE_RISE = 120;
constexpr double LOOT_SCALE = 0.75;
constexpr double LOOT_RISE = 50;
// Seconds until the lid is out of the way.
constexpr double LID_TIME = 0.3;
constexpr Rectangle PAPER = {28, 60, 914, 680};
// Without a chest the text has its room.
constexpr Rectangle WIDE_TEXT = {80, 370, 803, 350};

}

Ref<RacingResultRewardWindow> RacingResultRewardWindow::of()
{
    Ref<RacingResultRewardWindow> window = make<RacingResultRewardWindow>();
    window->show(true);
    return window;
}

RacingResultRewardWindow::RacingResultRewardWindow()
    : CommonWindow($clip("racing_reward_content"),
                   {.params = {.contentWidth = 970, .contentHeight = 866, .contentScale = 0.6}}),
      racing(Game::getUser()->getGlobalRacing()->getMyRacing()),
      isWinner(racing && racing->getPlace() >= 1 && racing->getPlace() <= 3 && racing->getResultReward())
{
}

RacingResultRewardWindow::~RacingResultRewardWindow() = default;

void RacingResultRewardWindow::onMade()
{
    CommonWindow::onMade();
    drawTexts();
    drawEmblem();
    if (!isWinner)
        return putButton("ok", &RacingResultRewardWindow::onOk);
    drawChest();
    putButton("receive", &RacingResultRewardWindow::onReceive);
}

void RacingResultRewardWindow::drawTexts()
{
    part<ClipText>("title")->setShrinkingText($("racing_result_title"));
    part<ClipText>("txt_place")->setShrinkingText(racing ? $("pvp_place", racing->getPlace()) : "");
    const Ref<ClipText> description = part<ClipText>("txt_desc");
    if (!isWinner) {
        description->moveTo({WIDE_TEXT.x, WIDE_TEXT.y});
        description->setWidth(WIDE_TEXT.width);
        description->setHeight(WIDE_TEXT.height);
    }
    // Who has done no task gets nothing, wherever the others came in.
    const bool hasPresents = racing && racing->getThresholdReward();
    description->setShrinkingText($(isWinner      ? "racing_result_desc"
                                    : hasPresents ? "racing_result_desc_no_winner"
                                                  : "racing_result_desc_no_presents"));
}

void RacingResultRewardWindow::drawEmblem()
{
    const Community* community = Game::getUser()->getUserCommunity()->getCommunity();
    if (racing)
        part<Clip>("emblem")->addChild(make<CommunityEmblemClip>(racing->getEmblem(), EMBLEM_SCALE));
    else if (community)
        part<Clip>("emblem")->addChild(make<CommunityEmblemClip>(community->getEmblem(), EMBLEM_SCALE));
}

void RacingResultRewardWindow::drawChest()
{
    const Ref<Clip> holder = part<Clip>("chest");
    // Its light stays on the paper.
    const Ref<Quad> mask = make<Quad>(PAPER.width, PAPER.height);
    mask->moveTo({PAPER.x - holder->x(), PAPER.y - holder->y()});
    holder->setMask(mask);
    if (const Ref<ClipAnim> shine = $anim("chest_back", {}, "idle")) {
        shine->setScale(SHINE_SCALE);
        shine->setY(-SHINE_RISE);
        holder->addChild(shine);
    }
    chest = $anim("chest_3_1", {}, "idle");
    if (!chest)
        return;
    chest->gotoRandomFrame();
    chest->setScale(CHEST_SCALE);
    loot = newLoot();
    loot->setVisible(false);
    chest->replaceSlot("loot", loot);
    holder->addChild(chest);
}

// The presents look out of the open chest, one half behind the other.
Ref<Clip> RacingResultRewardWindow::newLoot() const
{
    const ItemCounts& presents = *racing->getResultReward();
    const double overlap = 40 + 10 * (double(presents.size()) - 1);
    Ref<Clip> all = make<Clip>();
    const Ref<Clip> row = all->addChild(make<Clip>());
    double width = 0;
    for (const Ref<ItemCount>& present : presents) {
        const Ref<DisplayObject> icon = row->addChild(present->getItem()->getIcon(LOOT_SCALE));
        const Rectangle bounds = icon->getBounds(row.get());
        const double left = std::max(0.0, width - overlap);
        icon->setX(left - bounds.x);
        width = left + bounds.width;
    }
    row->moveTo({-width / 2, -LOOT_RISE});
    return all;
}

void RacingResultRewardWindow::putButton(const char* key, void (RacingResultRewardWindow::*onClick)())
{
    button = CommonButton::text($(key), CommonButtonType::GREEN, Callback(this, onClick));
    button->replaceClip(getContent(), "btn");
    button->setWidth(BUTTON_WIDTH);
    button->alignContentByWidth();
    button->setScale(BUTTON_SCALE);
}

// The buttons

void RacingResultRewardWindow::onReceive()
{
    button->setVisible(false);
    GlobalRacing::getReward(GlobalRacing::GET_RESULT_REWARD, "",
                            Callback(this, &RacingResultRewardWindow::onReward));
}

void RacingResultRewardWindow::onReward(const Value& reply)
{
    // It was taken on another device, say.
    if (UserCommunity::isRefused(reply))
        return toPresents();
    if (UserItems::getDroppedItemsFromServer(reply).empty()) {
        button->setVisible(true);
        return;
    }
    const auto giveOut = [this, reply] {
        Game::getMainContainer()->getDropContainer()->dropFromServer(reply, false);
        toPresents();
    };
    if (!chest)
        return giveOut();
    after(LID_TIME, Callback(this, [this] { loot->setVisible(true); }));
    chest->gotoAndPlay("open", 1);
    chest->setOnComplete(Callback(this, giveOut));
}

void RacingResultRewardWindow::onOk()
{
    button->setVisible(false);
    log("Result rewards is absent");
    toPresents();
}

void RacingResultRewardWindow::toPresents()
{
    hide();
    GlobalRacing::showRacingWindow(true);
}

}
