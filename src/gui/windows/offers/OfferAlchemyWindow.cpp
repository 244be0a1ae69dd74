/*
 * Draws an offer whose pot fills as the player gathers an item, and plays the pot's opening when
 * the prize is taken. onMade builds the picture, the pot with its level, the two mode panels and
 * the reward slots; onShow slides the panels in. animatePrize sends the rewards into the pot,
 * waits for it to open and then hands over to the base class, which does the rest.
 */
#include "gui/windows/offers/OfferAlchemyWindow.h"

#include "customDisplayObjects/ClipAnim.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/PrizeIcon.h"
#include "localization/Localization.h"
#include "platform/tween/Tween.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOfferAlchemy.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

constexpr int REWARDS = 3;
constexpr double ANIM_SCALE = 2;
// The panels come out from behind the window.
constexpr double LEFT_FROM = 440;
constexpr double RIGHT_FROM = 950;
// A full bar would begin anew.
constexpr double ALMOST_FULL = 0.999;

std::string slotOf(int reward)
{
    return "item_" + std::to_string(reward);
}

}

void OfferAlchemyWindow::of(UserOfferAlchemy& offer, OnGetReward onGetReward, bool inQueue)
{
    make<OfferAlchemyWindow>(offer, std::move(onGetReward))->show(inQueue);
}

// The base class gets the same offer; alchemy keeps it under its own type for the counts that only
// this kind has.
OfferAlchemyWindow::OfferAlchemyWindow(UserOfferAlchemy& offer, OnGetReward onGetReward)
    : OfferPrizeWindow("offer_alchemy_content", offer, std::move(onGetReward)), alchemy(&offer)
{
}

OfferAlchemyWindow::~OfferAlchemyWindow() = default;

std::string OfferAlchemyWindow::claimText() const
{
    return $("chargeCollection");
}

// Drawing

void OfferAlchemyWindow::onMade()
{
    OfferPrizeWindow::onMade();
    addPicture("img", "img/offers/alchemy.png", 2);
    drawPot();
    drawModes();
    drawRewards();
    // Comes after drawPot, which makes the level that this sets.
    updateProgress();
}

void OfferAlchemyWindow::drawPot()
{
    Ref<Clip> holder = part<Clip>("anim");
    holder->addChild($anim("bst_gen_env"))->setScale(ANIM_SCALE);
    pot = holder->addChild($anim("bst_gen_open", {}, "idle", false));
    pot->setScale(ANIM_SCALE);
    pot->replaceSlot("ico", alchemy->getNeedItem()->getItem()->getIcon());
    int number = 0;
    // The pot's bones are numbered from 1, while the reward slots of the window are numbered from
    // 0.
    for (const Ref<ItemCount>& reward : alchemy->getReward())
        pot->replaceBone("boost_" + std::to_string(++number), reward->getItem()->getIcon());
    // Added after the pot, so it is drawn over it.
    level = holder->addChild($anim("bst_gen_bar", {}, ClipAnim::DEFAULT_ANIM, false));
    level->setScale(ANIM_SCALE);
}

void OfferAlchemyWindow::drawModes()
{
    auto draw = [this](const std::string& panel, const std::string& mode, int card, int count) {
        drawModePanel(panel, mode, card);
        part<Clip>(panel + ".icon")->addChild(alchemy->getNeedItem()->getItem()->getIcon(1.5));
        setText(panel + ".txt_count", "+" + std::to_string(count));
    };
    // The card is drawn by chance each time the window is made, from a range of its own for each
    // panel. The count beside it comes from the offer.
    draw("left_panel", "poltergeist_mode", MathExt::getRandom(11, 14), alchemy->getItemsOnLevelPhenom());
    draw("right_panel", "normal_mode", MathExt::getRandom(1, 6), alchemy->getItemsOnNormalLevel());
}

void OfferAlchemyWindow::drawRewards()
{
    const ItemCounts& rewards = alchemy->getReward();
    for (int i = 0; i < REWARDS; ++i) {
        Ref<Clip> slot = part<Clip>(slotOf(i));
        slot->setVisible(i < static_cast<int>(rewards.size()));
        // A hidden slot has no reward behind it, so reading one would go past the end. With two
        // rewards, item_2 stays hidden and empty.
        if (slot->visible())
            slot->addChild(addPrize(rewards[i], prizeIcon(*rewards[i])));
    }
}

void OfferAlchemyWindow::updateProgress()
{
    const int have = alchemy->getHaveCount(), need = alchemy->getNeedItem()->getCount();
    // With 30 of 40 the level stops at 0.75, and with 40 of 40 at 0.999, while the text still says
    // 40/40. A need of 0 shows an empty bar and avoids the division.
    level->stopOnTime(need > 0 ? std::min(ALMOST_FULL, double(have) / need) : 0);
    setText("count", std::to_string(have) + "/" + std::to_string(need));
}

// Showing

void OfferAlchemyWindow::onShow()
{
    slideIn("left_panel", LEFT_FROM);
    slideIn("right_panel", RIGHT_FROM);
}

// The rewards fall into the pot and come out of it.
Promise<> OfferAlchemyWindow::animatePrize()
{
    // The point is set off from the origin of the pot's holder, 50 to the right and 50 up.
    const Point mouth{part("anim")->x() + 50, part("anim")->y() - 50};
    for (int i = 0; i < REWARDS; ++i)
        tween(part(slotOf(i)), 1).x(mouth.x).y(mouth.y).alpha(0).start();
    tween(part("count"), 1).alpha(0).start();
    // Resolved when the pot's animation completes, which holds back the base class's part until
    // the pot is open. The callback is set before the animation starts, so its end cannot be
    // missed.
    Deferred<> opened;
    pot->setOnComplete(Callback(this, [opened] { opened.resolve(); }));
    pot->gotoAndPlay("open", 1);
    return opened.promise().then(Callback(this, [this] { return OfferPrizeWindow::animatePrize(); }));
}

}
