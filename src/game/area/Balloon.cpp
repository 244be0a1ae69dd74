#include "game/area/Balloon.h"

#include "controllers/OffersController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/area/AreaContainer.h"
#include "global/GameTimer.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/TextFormating.h"
#include "platform/base/Random.h"
#include "platform/runtime/Timer.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/offers/UserOfferChests.h"
#include "userData/offers/UserOffers.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int MARGIN = 100;
// It is taller than that.
constexpr int TOP_MARGIN = 210;
// Units a second
constexpr double SPEED = 10;
// What it covers of the map, around its origin.
constexpr Rectangle SHAPE = {-85, -190, 170, 280};
constexpr double LOOK_AHEAD = 10;
constexpr int TRIES = 20;

}

Balloon::Balloon(AreaContainer& area, const Rectangle& land, std::vector<Rectangle> tapPlaces)
    : area(&area), land(land), tapPlaces(std::move(tapPlaces))
{
}

Balloon::~Balloon() = default;

void Balloon::onMade()
{
    ButtonClipOver::onMade();
    addChild($anim("shar_gift", {}, "idle"));
    text = addChild($clip("balloon_text"));
    text->need<ClipText>("time").setPixelSnapping(false);

    Point start = randomPoint();
    for (int left = TRIES; left > 0 && !isFree(start); --left)
        start = randomPoint();
    moveTo(start);
    setOnClickCallback(Callback(this, &Balloon::onClick));
    move();
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &Balloon::updateText));
    updateText();
}

UserOfferChests* Balloon::offer()
{
    return Game::getUser()->getOffers()->get<UserOfferChests>(UserOfferType::CHESTS);
}

void Balloon::updateText()
{
    const UserOfferChests* chests = offer();
    if (!chests)
        return;
    const bool isOpen = chests->isAvailableByLevel() && !chests->isPlaceholder();
    const int timeLeft = chests->getFreeTimeLeft();
    const bool isReady = isOpen && timeLeft == 0;
    text->need("alarm").setVisible(isReady);
    auto& time = text->need<ClipText>("time");
    time.setVisible(!isReady);
    time.setShrinkingText(isOpen ? TextFormating::getNumericTime(timeLeft)
                                 : $("level", chests->getType()->getStartLevel()));
}

void Balloon::onClick()
{
    UserOfferChests* chests = offer();
    if (chests && area && area->takesTaps())
        Game::getOffersController()->onIconClick(*chests, false);
}

// The way

void Balloon::onOver(const Touch* touch)
{
    moving.stop();
    ButtonClipOver::onOver(touch);
}

void Balloon::onOut(const Touch* touch)
{
    ButtonClipOver::onOut(touch);
    if (!isDisposed())
        move();
}

void Balloon::move()
{
    const Point from{x(), y()};
    Point target = from;
    for (int left = TRIES; left > 0 && distance(from, target) < MARGIN; --left)
        if (const Point next = farthestTowards(randomPoint()); distance(from, next) > distance(from, target))
            target = next;
    const double time = std::max(distance(from, target) / SPEED, 1.0);
    startIn(moving, tween(this, time).x(target.x).y(target.y).onComplete(Callback(this, &Balloon::move)));
}

Point Balloon::randomPoint() const
{
    Random& random = Random::general();
    const int x = random.whole(MARGIN, static_cast<int>(land.width) - MARGIN);
    const int y = random.whole(TOP_MARGIN, static_cast<int>(land.height) - MARGIN);
    return {land.x + x, land.y + y};
}

bool Balloon::isFree(Point place) const
{
    const Rectangle covered{place.x + SHAPE.x, place.y + SHAPE.y, SHAPE.width, SHAPE.height};
    return std::ranges::none_of(tapPlaces, [&](const Rectangle& other) { return other.intersects(covered); });
}

Point Balloon::farthestTowards(Point target) const
{
    const Point from{x(), y()};
    const int steps = static_cast<int>(distance(from, target) / LOOK_AHEAD);
    Point reached = from;
    for (int step = 1; step <= steps; ++step) {
        const Point next = from + (target - from) * (double(step) / steps);
        if (!isFree(next))
            break;
        reached = next;
    }
    return reached;
}

}
