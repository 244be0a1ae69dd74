#include "gui/hud/pvp/PVPPlayerScrollItem.h"

#include "gui/components/ClipLoader.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/List.h"
#include "platform/tween/Tween.h"
#include "staticData/leagues/PVPLeague.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

namespace {

constexpr double AVATAR_WIDTH = 80;
constexpr double ARROW_FADE = 0.5;
constexpr int FIRST_THREE = 3;

constexpr int OWN_INK = 0x2D3B01;
constexpr int DARK_INK = 0x440B00;
constexpr int WHITE = 0xFFFFFF;

}

PVPPlayerScrollItem::PVPPlayerScrollItem(PVPLeague& league, OnClick onClick)
    : SymbolRow("pvp_player_scroll_item"), league(&league), onClick(std::move(onClick))
{
}

PVPPlayerScrollItem::~PVPPlayerScrollItem() = default;

void PVPPlayerScrollItem::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
}

void PVPPlayerScrollItem::fill(PVPPlayer& player)
{
    name->setShrinkingText(player.getFullName());
    score->setShrinkingText(std::to_string(player.getScore()));
    Clip& frame = avatar->need<Clip>("ava");
    SpriteUtils::removeAllChilds(&frame);
    frame.addChild(player.getAvatar({.width = AVATAR_WIDTH}));
    showReward(player.getPlace());
    showPlace(player);
    showColors(player);
    wireInvitation(player);
    arrowFade.stop();
    greenArrow->setVisible(false);
    redArrow->setVisible(false);
}

void PVPPlayerScrollItem::showReward(int place)
{
    const int gemCount = league->getDiamondsForPlace(place);
    const int coinCount = league->getMoneyForPlace(place);
    gemIcon->setVisible(gemCount != 0);
    gems->setVisible(gemCount != 0);
    gems->setShrinkingText(std::to_string(gemCount));
    coinIcon->setVisible(coinCount != 0);
    coins->setVisible(coinCount != 0);
    coins->setShrinkingText(std::to_string(coinCount));
    coinIcon->setX(gemCount != 0 ? 295 : 150);
    coins->setX(gemCount != 0 ? 325 : 180);
}

void PVPPlayerScrollItem::showPlace(const PVPPlayer& player)
{
    const int number = player.getPlace();
    const bool isAmongFirst = number >= 1 && number <= FIRST_THREE;
    corner->setVisible(isAmongFirst);
    for (int medal = 1; medal <= FIRST_THREE; ++medal)
        part("medal_" + std::to_string(medal))->setVisible(medal == FIRST_THREE + 1 - number);
    place->editFormat([isAmongFirst](TextFormat& format) {
        format.size = isAmongFirst ? 42 : 32;
        format.color = isAmongFirst ? WHITE : DARK_INK;
    });
    place->setShrinkingText(std::to_string(number));
}

void PVPPlayerScrollItem::showColors(const PVPPlayer& player)
{
    const bool isOut = !player.isMe() && PVPLeague::isOutPlace(player.getPlace());
    const bool isWin = !player.isMe() && league->isWinPlace(player.getPlace());
    const bool isNormal = !player.isMe() && !isOut && !isWin;
    part("current")->setVisible(player.isMe());
    part("out")->setVisible(isOut);
    part("win")->setVisible(isWin);
    part("normal")->setVisible(isNormal);
    const int ink = player.isMe() ? OWN_INK : isNormal ? DARK_INK : WHITE;
    for (const Ref<ClipText>& text : {name, score, coins, gems})
        text->setColor(ink);
}

void PVPPlayerScrollItem::wireInvitation(const PVPPlayer& player)
{
    const bool isOpen = onClick && !player.isMe();
    inviteButton->setVisible(isOpen && UserCommunity::canInvite());
    avatar->setButtonMode(isOpen);
    auto invite = [this] {
        if (getPlayer() && owner() && !owner()->isScrolling())
            onClick(*getPlayer());
    };
    for (const Ref<Clip>& button : {avatar, inviteButton})
        button->setOnClickCallback(isOpen ? Clip::OnTouch(Callback(this, invite)) : Clip::OnTouch());
}

// Arrows

void PVPPlayerScrollItem::showArrowByDelta(int delta, bool instant)
{
    if (delta == 0)
        return;
    DisplayObject& shown = delta < 0 ? *greenArrow : *redArrow;
    shown.setVisible(true);
    shown.setAlpha(0);
    turnArrows(&shown, instant ? 0 : ARROW_FADE);
}

void PVPPlayerScrollItem::hideArrows()
{
    turnArrows(nullptr, ARROW_FADE);
}

void PVPPlayerScrollItem::turnArrows(const DisplayObject* shown, double seconds)
{
    auto fade = [this, shown](double done) {
        for (const Ref<DisplayObject>& arrow : {greenArrow, redArrow})
            arrow->setAlpha(arrow.get() == shown ? done : std::min(arrow->alpha(), 1 - done));
    };
    auto end = [this, shown] {
        for (const Ref<DisplayObject>& arrow : {greenArrow, redArrow})
            arrow->setVisible(arrow.get() == shown);
    };
    startIn(arrowFade, tween(seconds).onUpdate(Callback(this, fade)).onComplete(Callback(this, end)));
}

}
