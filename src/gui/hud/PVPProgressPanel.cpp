#include "gui/hud/PVPProgressPanel.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipText.h"
#include "game/pvp/PVPFightController.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/system/MobileUtils.h"
#include "gui/hud/Upright.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

#include <cmath>
#include <cstdlib>
#include <numbers>

namespace quenbrook {

struct PVPProgressPanel::Look {
    const char* bigMove;
    const char* newMult;
    const char* multBack;
    const char* multText;
};

const PVPProgressPanel::Look PVPProgressPanel::MY_LOOK = {"gui_step_coup_p", "gui_up_lvl_p",
                                                          "pvp_user_green_pl", "pvp_user_text_green"};
const PVPProgressPanel::Look PVPProgressPanel::FOE_LOOK = {"gui_step_coup", "gui_up_lvl_b", "pvp_user_red_pl",
                                                           "pvp_user_text_red"};

namespace {

constexpr double AVATAR = 120;
constexpr double BAR = 920;
constexpr int BIG_MOVE = 1000;
// The height for which the layout is made.
constexpr double LAYOUT_HEIGHT = 1300;
constexpr double LEFT = 120;

// Upright both players stand at the ends of a row.
constexpr double UPRIGHT_SCALE = 0.5;
constexpr double BELOW_TARGETS = 177;
struct Places {
    Point bar;
    Point my;
    Point myScore;
    Point foe;
    Point foeScore;
};
constexpr Places COLUMN{{30, 1118}, {0, 1146}, {-14, -36}, {0, 8}, {-14, 132}};
constexpr Places ROW{{432, 44}, {30, 0}, {150, 46}, {1622, 0}, {-166, 46}};
// The opponent's move shows after the player's. Seconds.
constexpr double FOE_DELAY = 1;

void playOnce(Clip& place, const Ref<ClipAnim>& anim, Point at = {})
{
    place.addChild(anim);
    anim->moveTo(at);
    anim->setTouchable(false);
    anim->setOnComplete(Callback(anim.get(), [](ClipAnim& over) { over.removeFromParent(true); }));
    anim->gotoAndPlay(ClipAnim::DEFAULT_ANIM, 1);
}

void playOverAvatar(Clip& side, const Ref<ClipAnim>& anim)
{
    playOnce(side.need<Clip>("ava"), anim, {AVATAR / 2, AVATAR / 2});
}

Ref<Clip> multPart(const std::string& symbol, const std::string& text)
{
    Ref<Clip> part = $clip(symbol);
    part->need<ClipText>("text").setText(text);
    return part;
}

// A small lead shows, too: it is stretched to a tenth of the bar.
double shareOf(double mine, double others)
{
    double lead = mine + others == 0 ? 0 : mine / (mine + others) - 0.5;
    while (lead != 0 && std::abs(lead) <= 0.1)
        lead *= 1.25;
    return 0.5 + lead;
}

}

PVPProgressPanel::PVPProgressPanel(PVPFightController& fight) : fight(&fight) {}
PVPProgressPanel::~PVPProgressPanel() = default;

void PVPProgressPanel::onMade()
{
    Clip::onMade();
    content = addChild($clip("pvp_game_progress"));
    my.clip = content->part<Clip>("my");
    foe.clip = content->part<Clip>("foe");
    draw(my, Game::getUser()->getAvatar(AVATAR));
    draw(foe, fight->getFoe().getAvatar({.width = AVATAR}));
    updateMyScore(0);
    updateFoeScore(0, true);
    onStageResize();
}

void PVPProgressPanel::draw(Side& side, const Ref<Clip>& avatar)
{
    side.clip->need<ClipText>("score").setAutoScale(true);
    side.clip->need<ClipText>("mult").setAutoScale(true);
    side.clip->need<Clip>("ava").addChild(avatar);
}

void PVPProgressPanel::free()
{
    removeFromParent(true);
}

void PVPProgressPanel::onStageResize()
{
    const bool isRow = isUpright();
    content->need("progress.content").setRotation(isRow ? 0 : -std::numbers::pi / 2);
    const Places& places = isRow ? ROW : COLUMN;
    content->need("progress").moveTo(places.bar);
    my.clip->moveTo(places.my);
    my.clip->need("score").moveTo(places.myScore);
    foe.clip->moveTo(places.foe);
    foe.clip->need("score").moveTo(places.foeScore);
    if (isRow) {
        content->setScale(UPRIGHT_SCALE);
        content->moveTo({0, BELOW_TARGETS + Mobile::getUtils()->getSafeArea().top});
        return;
    }
    const double scale = Game::getStage()->stageHeight() / LAYOUT_HEIGHT;
    const double notch = Mobile::getUtils()->getSafeArea().left;
    content->setScale(scale);
    // As far as the targets beside it move.
    content->moveTo({LEFT + (notch > 0 ? notch - 15 * scale : 0), 0});
}

void PVPProgressPanel::updateMyScore(double time)
{
    const int score = fight->getMyCurrentScore();
    if (!hasShownMyMove && isBigMove(my, score, fight->getMyCurrentMult())) {
        hasShownMyMove = true;
        playBigMove(my);
    }
    count(my, score, time, 0);
    share(time);
}

void PVPProgressPanel::updateFoeScore(double time, bool prev)
{
    const int score = fight->getFoeCurrentScore(prev), mult = fight->getFoeCurrentMult();
    log("current foe level = " + std::to_string(fight->getFoeCurrentLevelId()) +
        "; mult = " + std::to_string(mult) + "; score = " + std::to_string(score));
    if (isBigMove(foe, score, mult))
        playBigMove(foe);
    count(foe, score, time, time > 0 ? FOE_DELAY : 0);
    share(time);
}

bool PVPProgressPanel::isBigMove(const Side& side, int score, int mult) const
{
    const int shown = Value(side.clip->need<ClipText>("score").text()).toInt();
    return fight->getMovePast() > 0 && std::abs(score - shown) >= BIG_MOVE * mult;
}

void PVPProgressPanel::playBigMove(Side& side)
{
    playOverAvatar(*side.clip, $anim(side.look.bigMove));
    Game::getSoundController()->playPvpGoodMove();
}

// The other side's number goes on running. Quick moves must not keep this one waiting for ever.
void PVPProgressPanel::count(Side& side, int score, double time, double delay)
{
    if (side.counting.isRunning()) {
        if (side.score == score)
            return;
        delay = 0;
    }
    ClipText& text = side.clip->need<ClipText>("score");
    const int shown = Value(text.text()).toInt();
    side.score = score;
    startIn(side.counting,
            tween(time).from(shown).to(score).delay(delay).onUpdate(Callback(
                this, [&text](double value) { text.setText(std::to_string(static_cast<int>(value))); })));
}

void PVPProgressPanel::share(double time)
{
    startIn(sharing,
            tween(content->need("progress.content.green"), time).width(BAR * shareOf(my.score, foe.score)));
    updateMult(my, fight->getMyCurrentMult(), time > 0);
    updateMult(foe, fight->getFoeCurrentMult(), time > 0);
}

void PVPProgressPanel::updateMult(Side& side, int mult, bool isAnimated)
{
    if (std::exchange(side.mult, mult) == mult)
        return;
    const std::string number = std::to_string(mult);
    auto show = [text = side.clip->part<ClipText>("mult"), number] { text->setText("x" + number); };
    if (!isAnimated)
        return show();
    Ref<ClipAnim> mark = $anim(side.look.newMult);
    mark->replaceSlot("ico_back", $clip(side.look.multBack));
    mark->replaceSlot("ico_x", multPart(side.look.multText, "x"));
    mark->replaceSlot("ico_number", multPart(side.look.multText, number));
    playOnce(side.clip->need<Clip>("pl"), mark);
    after(1, Callback(this, show));
}

void PVPProgressPanel::onFoeUsedBoosts(const std::vector<Ref<Item>>& boosts)
{
    if (boosts.empty())
        return;
    Ref<ClipAnim> boost = $anim("gui_boost");
    boost->replaceSlot("nib_boost_back", boosts.front()->getIcon());
    playOverAvatar(*foe.clip, boost);
    playOverAvatar(*foe.clip, $anim("gui_bar"));
    Game::getSoundController()->playSound("bonus_magic_end_lvl_1");
}

void PVPProgressPanel::playStartAnimation()
{
    if (fight->getMovePast() > 0)
        return;
    playOverAvatar(*foe.clip, $anim("gui_step_start"));
    Game::getSoundController()->playSound("reward_window");
}

}
