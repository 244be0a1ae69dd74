#include "gui/windows/tournament/RaceTrack.h"

#include "core/Game.h"
#include "gui/windows/tournament/TournamentDragon.h"
#include "otherutils/EventController.h"
#include "platform/controls/ScrollContainer.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/racing/GlobalRacing.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Pets keep away from either end.
constexpr double MARGIN = 200;
constexpr double DRAGON_Y = 84;
constexpr double WALK_TIME = 2;

}

RaceTrack::RaceTrack(std::string lane, double length, ScrollContainer& view)
    : lane(std::move(lane)), length(length), view(&view)
{
}

RaceTrack::~RaceTrack() = default;

void RaceTrack::onMade()
{
    Control::onMade();
    setSize(length, HEIGHT);
    const int discipline = Game::getUser()->getGlobalRacing()->getTypeId();
    content = addChild($clip(lane + std::to_string(discipline)));
    EventController::addEventListener(view, ScrollContainer::SCROLL, Callback(this, &RaceTrack::onScroll));
}

void RaceTrack::onScroll()
{
    const double top = view->verticalScrollPosition();
    setVisible(y() + HEIGHT >= top && y() <= top + VIEW_HEIGHT + HEIGHT);
    pin(view->horizontalScrollPosition());
}

// The pet

void RaceTrack::putDragon(const RacingParticipant* member, int stars)
{
    dragon = addChild(make<TournamentDragon>(member));
    dragon->setY(DRAGON_Y);
    moveDragon(stars);
}

double RaceTrack::placeOf(double stars) const
{
    const int scale = getScale();
    return (scale > 0 ? stars / scale : 0) * (length - MARGIN) + MARGIN;
}

void RaceTrack::moveDragon(double stars)
{
    dragon->updateCount(int(stars));
    dragon->setX(std::clamp(placeOf(stars), MARGIN, length - MARGIN));
}

void RaceTrack::showDragon()
{
    onDragonMoved(dragon->x());
}

void RaceTrack::updateDragonX()
{
    const int shown = dragon->getScore();
    walk.stop();
    if (shown == getScore()) {
        // Another pet may have changed the scale.
        if (getScale() > 0)
            moveDragon(shown);
        return dragon->stay();
    }
    const auto step = [this](double stars) {
        moveDragon(stars);
        showDragon();
    };
    startIn(walk, tween(WALK_TIME)
                      .from(shown)
                      .to(getScore())
                      .onStart(Callback(this, [this] { dragon->walk(); }))
                      .onUpdate(Callback(this, step))
                      .onComplete(Callback(this, [this] { dragon->stay(); })));
}

}
