/*
 * Runs the reward flow that the windows of won offers share, and draws their common parts.
 * `onMade` draws the size badge and a button whose meaning is fixed at that moment. A click on a
 * won offer locks the button and calls `onGetReward`; the answer comes back through `celebrate`,
 * which lets the prizes fly and closes the window, or through `onRefused`, which frees the button
 * again. Icons registered with `addPrize` are the ones that fly.
 */
#include "gui/windows/offers/OfferPrizeWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/offers/OfferChest.h"
#include "localization/Localization.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Play.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOffer.h"

namespace quenbrook {

namespace {

// In the content's units.
constexpr double BUTTON_SCALE = 1.28;
constexpr double SHINE_SCALE = 2.1;
constexpr double SHINE_LOWER = 5;
constexpr Point CHARACTER{250, 400};
// Seconds between two prizes.
constexpr double PRIZE_STEP = 0.1;

}

OfferPrizeWindow::OfferPrizeWindow(const std::string& symbol, UserOffer& offer, OnGetReward onGetReward)
    : OfferWindow(symbol, offer), onGetReward(std::move(onGetReward))
{
}

OfferPrizeWindow::~OfferPrizeWindow() = default;

void OfferPrizeWindow::onMade()
{
    OfferWindow::onMade();
    drawBadges();
    drawButton();
}

// Offers come in three sizes, which their ids tell.
void OfferPrizeWindow::drawBadges()
{
    // The last two digits of the id count: 1802 gives 2 and shows "x3", 1801 shows "x2", and 1800
    // shows neither. Content without these badges is left alone.
    const int size = offer->getId() % 100;
    for (int badge : {1, 2})
        if (auto* clip = getContent().find("x" + std::to_string(badge + 1)))
            clip->setVisible(badge == size);
}

// The button

void OfferPrizeWindow::drawButton()
{
    // Kept, so that a click acts on what the button said when it was drawn.
    isWon = canClaim();
    const std::string text = isWon || isLockedWithoutReward() ? claimText() : $("next");
    button = CommonButton::text(text, "btn_green", Callback(this, &OfferPrizeWindow::onClick));
    button->replaceClip(getContent(), "btn");
    button->setScale(BUTTON_SCALE);
    // Here the offer itself is asked and not `isWon`, since a derived class may answer `canClaim`
    // differently. With a reward waiting, the time left no longer matters.
    if (offer->canGetReward())
        for (const char* hidden : {"time_left", "time_back"})
            if (auto* clip = getContent().find(hidden))
                clip->setVisible(false);
    if (!isWon) {
        if (isLockedWithoutReward())
            button->lock(Locked::GREY);
        return;
    }
    // From here on a reward waits, so the button to take it replaces the one that closes.
    part("btn_close")->setVisible(false);
    Ref<ClipAnim> shine = getContent().addChild($anim("anim_button"));
    // The shine lies above the button and would otherwise take its touches.
    shine->setTouchable(false);
    shine->setScale(SHINE_SCALE);
    // Measured after the button was put in place and scaled, so that the shine fits its final
    // bounds.
    const Point middle = button->getBounds(&getContent()).center();
    shine->moveTo({middle.x, middle.y + SHINE_LOWER});
}

bool OfferPrizeWindow::canClaim() const
{
    return offer->canGetReward();
}

std::string OfferPrizeWindow::claimText() const
{
    return $("receive");
}

void OfferPrizeWindow::onClick()
{
    // Both must hold. If a reward came after the button was drawn as "next", or is gone by now,
    // the click just closes the window.
    if (!isWon || !canClaim())
        return hide();
    // Until the answer comes, a second click or the back button must not interfere with the
    // request.
    button->lock(Locked::GREY);
    setBackBtnAvailable(false);
    onGetReward(*this);
}

void OfferPrizeWindow::onRefused()
{
    button->unlock();
    setBackBtnAvailable(true);
}

// The reward

void OfferPrizeWindow::celebrate()
{
    lockWindow();
    countdown->stop();
    // `animatePrize` is virtual, so a derived class can put its own show here. The window hides
    // when that promise resolves.
    animatePrize().then(Callback(this, [this] { hide(); }));
}

Promise<> OfferPrizeWindow::animatePrize()
{
    // Three prizes start at 0, 0.1 and 0.2 seconds, and the promise resolves after 0.4. Without
    // prizes it takes 0.1.
    double delay = 0;
    for (const Prize& prize : prizes) {
        // `prize` is captured by value, because the call comes after the loop has moved on.
        after(delay, Callback(this, [prize] {
                  Game::getMainContainer()->getDropContainer()->drawPrize(*prize.icon, *prize.itemCount);
                  prize.icon->setVisible(false);
              }));
        delay += PRIZE_STEP;
    }
    return play(this, tween(delay + PRIZE_STEP));
}

Ref<Clip> OfferPrizeWindow::addPrize(const Ref<ItemCount>& prize, Ref<Clip> icon)
{
    const Item& item = *prize->getItem();
    Hint::headerTextHint(icon.get(), item.getName(), item.getDescription());
    // The order of these calls is the order in which the prizes fly.
    prizes.push_back({icon, prize});
    return icon;
}

// Parts that several of them show

void OfferPrizeWindow::drawCharacter(int number, double scale, double drawnScale)
{
    const std::string path = offer->folder() + "char_" + std::to_string(number) + ".png";
    // Shifts the picture so that its middle and its feet stay where they would be at `drawnScale`.
    // With scale 1.5 and a drawn scale of 1.75 it moves by 31.25 to the right and 100 down; equal
    // scales don't move it.
    const double smaller = drawnScale - scale;
    addPicture("img", path, scale)->moveTo({CHARACTER.x / 2 * smaller, CHARACTER.y * smaller});
}

Ref<OfferChest> OfferPrizeWindow::addChest(const std::string& holder, int number, double scale,
                                           const ItemCounts& contents)
{
    OfferChest::Icons icons;
    // The icons inside the chest are registered as prizes, so they fly out when the reward is
    // taken.
    for (const Ref<ItemCount>& prize : contents)
        icons.push_back(addPrize(prize, prize->getItem()->getIcon(0.75)));
    return part<Clip>(holder)->addChild(make<OfferChest>(number, scale, icons));
}

void OfferPrizeWindow::addChestShine(const std::string& holder)
{
    Ref<ClipAnim> shine = part<Clip>(holder)->addChild($anim("chest_back", {}, "idle"));
    shine->setY(-120);
    shine->setScale(1.5);
}

Ref<Clip> OfferPrizeWindow::drawModePanel(const std::string& name, const std::string& mode, int card)
{
    part(name)->setVisible(false);
    setText(name + ".txt_mode", $(mode));
    setText(name + ".txt_to_win", $("win_count"));
    return part<Clip>(name + ".card")->addChild($clip("card_" + std::to_string(card)));
}

void OfferPrizeWindow::slideIn(const std::string& panelName, double fromX)
{
    Ref<DisplayObject> panel = part(panelName);
    panel->setVisible(true);
    // The panel's present x is the goal, so call this while it stands at its place and not during
    // another slide.
    tween(panel, 0.5).x(fromX, panel->x()).alpha(0, 1).ease(backOut(0.8)).start();
}

}
