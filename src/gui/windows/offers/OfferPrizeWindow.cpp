#include "gui/windows/offers/OfferPrizeWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "localization/Localization.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/items/ItemCount.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOffer.h"

namespace quenbrook {

namespace {

// In the content's units.
constexpr double BUTTON_SCALE = 1.28;
constexpr double SHINE_SCALE = 2.1;
constexpr double SHINE_LOWER = 5;

}

OfferPrizeWindow::OfferPrizeWindow(const std::string& symbol, UserOffer& offer, OnGetReward onGetReward)
    : CommonWindow($clip(symbol), {.params = {.contentScale = 0.5}}),
      offer(&offer),
      onGetReward(std::move(onGetReward))
{
}

OfferPrizeWindow::~OfferPrizeWindow() = default;

Ref<ServerLogsParams> OfferPrizeWindow::getLogParams() const
{
    Ref<ServerLogsParams> params = CommonWindow::getLogParams();
    if (params)
        params->add("offer", offer->getId());
    return params;
}

void OfferPrizeWindow::onMade()
{
    CommonWindow::onMade();
    getContent().need<ClipText>("title").setShrinkingText(offer->getName());
    getContent().need<ClipText>("desc").setShrinkingText(offer->getDescription());
    if (auto* label = getContent().find<ClipText>("time_left"))
        label->setShrinkingText($("time_left_label"));
    drawBadges();
    drawButton();
    countdown = make<OfferCountdown>(*this, *offer, part<ClipText>("time"));
}

// Offers come in three sizes, which their ids tell.
void OfferPrizeWindow::drawBadges()
{
    const int size = offer->getId() % 100;
    for (int badge : {1, 2})
        if (auto* clip = getContent().find("x" + std::to_string(badge + 1)))
            clip->setVisible(badge == size);
}

void OfferPrizeWindow::drawButton()
{
    const bool isWon = canClaim();
    const std::string text = isWon || isLockedWithoutReward() ? claimText() : $("next");
    button = CommonButton::text(text, "btn_green", Callback(this, &OfferPrizeWindow::onClick));
    button->replaceClip(getContent(), "btn");
    button->setScale(BUTTON_SCALE);
    if (!isWon) {
        if (isLockedWithoutReward())
            button->lock(Locked::GREY);
        return;
    }
    for (const char* hidden : {"btn_close", "btn_close_mobile", "time_left", "time_back"})
        if (auto* clip = getContent().find(hidden))
            clip->setVisible(false);
    Ref<ClipAnim> shine = getContent().addChild($anim("anim_button"));
    shine->setTouchable(false);
    shine->setScale(SHINE_SCALE);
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
    if (!canClaim())
        return hide();
    button->lock(Locked::GREY);
    setBackBtnAvailable(false);
    countdown->stop();
    onGetReward(*this);
}

void OfferPrizeWindow::celebrate()
{
    lockWindow();
    animatePrize().then(Callback(this, [this] { hide(); }));
}

void OfferPrizeWindow::onRefused()
{
    button->unlock();
    setBackBtnAvailable(true);
}

void OfferPrizeWindow::flyPrize(DisplayObject& icon, const ItemCount& prize, double delay)
{
    after(delay, Callback(this, [icon = Ref(&icon), prize = Ref(&prize)] {
              Game::getMainContainer()->getDropContainer()->drawPrize(*icon, *prize);
              icon->setVisible(false);
          }));
}

}
