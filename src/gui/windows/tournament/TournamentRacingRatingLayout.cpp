/*
 * Shows one track for each community of the race and moves its pets as scores change. The tracks
 * are built at the first show, and onSelect rebuilds them when the player's race is another one.
 * Later events either move the pets through update or add and drop single tracks through
 * onNewCommunity. Each entry of items is also a child of scroll, so both have to change together;
 * without a race there is neither.
 */
#include "gui/windows/tournament/TournamentRacingRatingLayout.h"

#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/windows/tournament/RacingRatingItemClip.h"
#include "otherutils/EventController.h"
#include "platform/controls/ScrollContainer.h"
#include "staticData/racing/RacingData.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/racing/GlobalRacing.h"

#include <algorithm>

namespace quenbrook {

TournamentRacingRatingLayout::TournamentRacingRatingLayout(Ref<Clip> container, TournamentWindow& window)
    : OrderWindowLayout(std::move(container)), window(&window)
{
}

TournamentRacingRatingLayout::~TournamentRacingRatingLayout() = default;

void TournamentRacingRatingLayout::show()
{
    OrderWindowLayout::show();
    wasShow = true;
    // While there is no race, refresh leaves scroll empty, so each later show tries again.
    if (!scroll)
        refresh();
    for (const Ref<RacingRatingItemClip>& item : items)
        item->showDragon();
    update();
    EventController::addEventListener(Game::getInstance(), UserDataEvent::RACING_ADDED_COMMUNITY,
                                      Callback(this, &TournamentRacingRatingLayout::onNewCommunity));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::RACING_UPDATE,
                                      Callback(this, &TournamentRacingRatingLayout::update));
}

void TournamentRacingRatingLayout::onSelect()
{
    // Compared by address: the same race object means that the tracks still fit.
    if (Game::getUser()->getGlobalRacing()->getMyRacing() == racing)
        return;
    refresh();
    update();
}

// The next time the pets walk from here.
void TournamentRacingRatingLayout::hide()
{
    OrderWindowLayout::hide();
    // Only the first hide after a show saves. Hiding a page that was not seen would otherwise
    // store scores that the player never saw, and the pets would start from those.
    if (!std::exchange(wasShow, false))
        return;
    UserSettings::Scores scores;
    for (const Ref<RacingCommunity>& community : Game::getUser()->getGlobalRacing()->getAll())
        scores.emplace_back(community->getCid(), community->getScore());
    Game::getUser()->getSettings()->saveLastRacingPositions(scores);
}

void TournamentRacingRatingLayout::refresh()
{
    // The old tracks go before the race is looked up, so that a return without one leaves the page
    // empty and scroll null.
    items.clear();
    if (scroll)
        std::exchange(scroll, nullptr)->removeFromParent(true);
    const GlobalRacing& race = *Game::getUser()->getGlobalRacing();
    racing = Ref(race.getMyRacing());
    if (!racing)
        return;
    scroll = part<Clip>("scroll_container")->addChild(make<ScrollContainer>(Layout::column()));
    scroll->setSize(RaceTrack::VIEW_WIDTH, RaceTrack::VIEW_HEIGHT);
    scroll->setElasticEdges(false);
    for (const Ref<RacingCommunity>& community : race.getAll())
        addTrack(community);
}

void TournamentRacingRatingLayout::addTrack(const Ref<RacingCommunity>& community)
{
    // Needs racing to be set. refresh returns early without it, and onNewCommunity stops where
    // there is no scroll.
    const RacingLeague* league = racing->getLeague();
    const int members = int(racing->getActiveParticipants().size());
    // The thresholds come from the player's own community and its active participants, so they are
    // worked out alike for each track. Without a league the track gets none.
    const RacingThresholds* thresholds = league ? league->getThresholdsByUsersCount(members) : nullptr;
    items.push_back(scroll->addChild(make<RacingRatingItemClip>(*window, *scroll, community, thresholds)));
}

void TournamentRacingRatingLayout::update()
{
    for (const Ref<RacingRatingItemClip>& item : items)
        item->updateDragonX();
}

// Another one may have gone for it.
void TournamentRacingRatingLayout::onNewCommunity()
{
    if (!scroll)
        return;
    const GlobalRacing::Communities& present = Game::getUser()->getGlobalRacing()->getAll();
    // Tracks are only disposed of in this loop, as erasing here would upset the iteration. The
    // erase_if below then drops the disposed ones from items.
    for (const Ref<RacingRatingItemClip>& item : items)
        if (std::ranges::find(present, item->getCommunity()) == present.end())
            item->removeFromParent(true);
    std::erase_if(items, [](const auto& item) { return item->isDisposed(); });
    // Newcomers are added at the end, and the tracks that stay keep their places.
    for (const Ref<RacingCommunity>& community : present)
        if (std::ranges::find(items, community, &RacingRatingItemClip::getCommunity) == items.end())
            addTrack(community);
    update();
}

}
