#include "gui/hud/pvp/PVPRightPanel.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/mobile/Mobile.h"
#include "gui/components/PageArrows.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/hud/pvp/PVPPlayerScrollItem.h"
#include "gui/windows/pvp/PVPBankWindow.h"
#include "gui/windows/pvp/PVPLeaguesInfo.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "platform/base/Value.h"
#include "platform/controls/List.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/leagues/PVPLeague.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"
#include "userData/pvp/UserPVPData.h"

#include <cmath>

namespace quenbrook {

namespace {

constexpr double SCALE = 0.5;
// At the reference height of the stage.
constexpr double BACK_HEIGHT = 1300;
constexpr double REFERENCE_HEIGHT = 650;
// What the background holds beside the list.
constexpr double AROUND_LIST = 745;
constexpr double FOOT = 49;
constexpr double SWORD_Y = 350;

constexpr double COUNT_TIME = 0.5;
constexpr double SECONDS_A_ROW = 0.6;
constexpr int MOST_ROWS = 5;

constexpr uint32_t NO_END = 2147483647;

UserPVPData& pvp()
{
    return *Game::getUser()->getPVP();
}

}

PVPRightPanel::PVPRightPanel() = default;
PVPRightPanel::~PVPRightPanel() = default;

void PVPRightPanel::onMade()
{
    Clip::onMade();
    league = Ref(pvp().getLeague());
    content = $clip("pvp_right_panel");
    content->setScale(SCALE);
    back = content->part("back");
    drawLeague();
    list = makeList(true);
    drawNotch();
    addChild(content);
    wireButtons();
    onStageResize();
}

void PVPRightPanel::drawLeague()
{
    Clip& holder = content->need<Clip>("sword");
    holder.setY(SWORD_Y);
    if ((sword = $anim("pvp_wnd_sw" + std::to_string(league->getId()), {}, "idle_sh")))
        holder.addChild(sword);
    content->need<ClipText>("txt_league_name").setShrinkingText(league->getName());
    content->need<ClipText>("txt_time_left").setShrinkingText($("time_left_label"));
    coins = content->part<ClipText>("txt_pvp_money_count");
    coins->setShrinkingText(std::to_string(Game::getUser()->getPVPMoney()));
    time = content->part<ClipText>("txt_time");
    time->setAutoScale(true);
    onTimer();
}

void PVPRightPanel::drawNotch()
{
    if (!Mobile::getUtils()->isIPhoneXVariant())
        return;
    notchDummy = addChild($clip("pvp_nocth_dummy"));
    notchDummy->setScale(SCALE);
}

void PVPRightPanel::wireButtons()
{
    content->need<Clip>("btn_plus").setOnClickCallback(Callback(this, [] { PVPBankWindow::of(); }));
    content->need<Clip>("btn_info").setOnClickCallback(Callback(this, [] { PVPLeaguesInfo::of(); }));
    arrows = make<PageArrows>(*list, *content->part<ButtonClipOver>("top.btn"),
                              *content->part<ButtonClipOver>("bottom.btn"), Locked::GREY);
}

// Screens

void PVPRightPanel::toPVPArea()
{
    blockAnim = true;
    onUserUpdate();
    setVisible(true);
}

void PVPRightPanel::beforeToArea()
{
    if (Ref<ClipAnim> old = std::exchange(sword, nullptr))
        old->removeFromParent(true);
}

void PVPRightPanel::onLoaderOut()
{
    if (!Game::inPVPArea())
        return;
    redrawList();
    tryAnimatePlaces();
}

void PVPRightPanel::onTimer()
{
    const bool isEndKnown = pvp().getTimeForEnd() != NO_END;
    time->setText(TextFormating::getNumericTime(isEndKnown ? pvp().getTimeLeft() : 0));
}

void PVPRightPanel::onUserUpdate()
{
    if (!Game::inPVPArea())
        return;
    updateCoins();
    if (blockAnim)
        return;
    redrawList();
    tryAnimatePlaces();
}

void PVPRightPanel::onStageResize()
{
    const double height = Game::getStage()->stageHeight();
    back->setHeight(BACK_HEIGHT * height / REFERENCE_HEIGHT);
    content->need("bottom").setY(back->height() - FOOT);
    content->setX(Game::getStage()->stageWidth() - back->width() * SCALE);
    if (notchDummy) {
        notchDummy->setX(Game::getStage()->stageWidth());
        notchDummy->setWidth(Mobile::getUtils()->getSafeArea().right);
        notchDummy->setHeight(height);
    }
    redrawList();
}

void PVPRightPanel::updateCoins()
{
    counting.stop();
    const int shown = Value(coins->text()).toInt();
    const int count = Game::getUser()->getPVPMoney();
    if (shown == count)
        return;
    auto show = [this](double value) { coins->setText(std::to_string(static_cast<int>(value))); };
    counting = tween(COUNT_TIME).from(shown).to(count).onUpdate(Callback(this, show)).start();
}

// The standings

Ref<List> PVPRightPanel::makeList(bool isLive)
{
    PVPPlayerScrollItem::OnClick onClick;
    if (isLive)
        onClick = Callback(this, &UserCommunity::tryInvitePlayer);
    Layout column = Layout::column();
    column.isVirtual = false;
    auto made = make<List>(column, [this, onClick] { return make<PVPPlayerScrollItem>(*league, onClick); });
    made->setPageHeight(PVPPlayerScrollItem::HEIGHT);
    made->setSnapToPages(true);
    made->setHorizontalScrolling(ScrollPolicy::Off);
    content->need<Clip>("scroll_container").addChild(made);
    return made;
}

// Whole rows.
double PVPRightPanel::listHeight() const
{
    const int rows = static_cast<int>((back->height() - AROUND_LIST) / PVPPlayerScrollItem::HEIGHT);
    return rows * PVPPlayerScrollItem::HEIGHT;
}

void PVPRightPanel::redrawList()
{
    const UserPVPData::Players& players = pvp().getPlayers();
    const bool isAllSeen = players.size() * PVPPlayerScrollItem::HEIGHT <= listHeight();
    list->setSize(PVPPlayerScrollItem::WIDTH, listHeight());
    list->setVerticalScrolling(isAllSeen ? ScrollPolicy::Off : ScrollPolicy::On);
    list->updateData(players);
    arrows->update();
}

// The change of places

void PVPRightPanel::tryAnimatePlaces()
{
    if (oldList || pvp().getOldPlayers().empty())
        return;
    list->setAlpha(0);
    oldList = makeList(false);
    oldList->setDragEnabled(false);
    oldList->setSize(PVPPlayerScrollItem::WIDTH, listHeight());
    oldList->setData(pvp().getOldPlayers());
    oldList->setVerticalScrollPosition(list->verticalScrollPosition());
    for (const char* arrow : {"top", "bottom"})
        content->need(arrow).setTouchable(false);
    blockAnim = true;
    Game::getSoundController()->playSoundMapLoaderHide();

    double longest = 0;
    for (const Move& move : findMoves())
        longest = std::max(longest, start(move));
    after(longest, Callback(this, &PVPRightPanel::endMoves));
}

std::vector<PVPRightPanel::Move> PVPRightPanel::findMoves()
{
    std::vector<Move> moves;
    for (ItemRenderer* oldRow : oldList->getRenderers())
        for (ItemRenderer* liveRow : list->getRenderers()) {
            auto* old = dynamic_cast<PVPPlayerScrollItem*>(oldRow);
            auto* live = dynamic_cast<PVPPlayerScrollItem*>(liveRow);
            if (!old->getPlayer() || !live->getPlayer() ||
                old->getPlayer()->getUid() != live->getPlayer()->getUid())
                continue;
            const double way = std::trunc(live->y() - old->y());
            if (way != 0)
                moves.push_back({old, live, way});
            break;
        }
    return moves;
}

// Answers how long it takes.
double PVPRightPanel::start(const Move& move)
{
    const int rows = static_cast<int>(std::abs(move.way) / PVPPlayerScrollItem::HEIGHT);
    if (rows > 1)
        move.old->parent()->addChild(*move.old);
    const int delta = move.way < 0 ? -1 : 1;
    move.old->showArrowByDelta(delta, false);
    move.live->showArrowByDelta(delta, true);
    const double seconds = std::min(rows, MOST_ROWS) * SECONDS_A_ROW;
    tween(move.old, seconds).y(move.live->y()).start();
    return seconds;
}

void PVPRightPanel::endMoves()
{
    list->setAlpha(1);
    std::exchange(oldList, nullptr)->removeFromParent(true);
    for (ItemRenderer* row : list->getRenderers())
        dynamic_cast<PVPPlayerScrollItem*>(row)->hideArrows();
    pvp().clearOldPlayers();
    for (const char* arrow : {"top", "bottom"})
        content->need(arrow).setTouchable(true);
    blockAnim = false;
}

}
