#include "gui/offers/OfferIconScroll.h"

#include "controllers/OffersController.h"
#include "core/Game.h"
#include "global/GameTimer.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/offers/OfferIcon.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/List.h"
#include "platform/display/Filter.h"
#include "platform/runtime/Timer.h"
#include "userData/offers/UserOffer.h"

namespace quenbrook {

namespace {

// As it is drawn, with its countdown.
constexpr double ICON_WIDTH = 100;

}

OfferIconScroll::OfferIconScroll() : container(make<Clip>()) {}

OfferIconScroll::~OfferIconScroll() = default;

void OfferIconScroll::onMade()
{
    ItemRenderer::onMade();
    setSize(WIDTH, HEIGHT);
    addChild(container);
    container->setButtonMode(true);
    container->setOnClickCallback(Callback(this, &OfferIconScroll::onTouch));
    container->setOnOverCallback(
        Callback(this, [this] { container->setFilter(ButtonClipOver::HOVER_FILTER()); }));
    container->setOnOutCallback(Callback(this, [this] { container->setFilter({}); }));
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER, Callback(this, [this] {
                                          if (icon)
                                              icon->onTimer();
                                      }));
}

void OfferIconScroll::draw()
{
    if (!isInvalid(DATA))
        return;
    if (Ref<OfferIcon> old = std::exchange(icon, nullptr))
        old->removeFromParent(true);
    if (auto* offer = data<UserOffer>()) {
        icon = container->addChild(make<OfferIcon>(*offer));
        icon->setScale(WIDTH / ICON_WIDTH);
        icon->moveTo({WIDTH / 2, WIDTH / 2});
    }
}

void OfferIconScroll::onTouch()
{
    auto* offer = data<UserOffer>();
    // One that is still loading has its place already.
    const bool isFree = Game::getMainContainer()->getWindowContainer()->isEmpty();
    if (offer && isFree && owner() && !owner()->isScrolling())
        Game::getOffersController()->onIconClick(*offer);
}

}
