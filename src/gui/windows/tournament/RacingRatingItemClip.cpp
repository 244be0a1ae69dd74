#include "gui/windows/tournament/RacingRatingItemClip.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/community/CommunityEmblemClip.h"
#include "gui/windows/tournament/RacingRatingParticipantWindow.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "platform/controls/ScrollContainer.h"
#include "platform/display/Filter.h"
#include "staticData/racing/RacingThresholds.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/community/UserCommunity.h"
#include "userData/racing/GlobalRacing.h"

#include <algorithm>

namespace quenbrook {

namespace {

// The track goes on a little beyond the last present.
constexpr double SCALE_RESERVE = 1.1;
constexpr Point EMBLEM_PLACE = {88, 88};
constexpr double EMBLEM_SCALE = 0.7;
constexpr Point BUTTON_PLACE = {1200, 88};

}

RacingRatingItemClip::RacingRatingItemClip(TournamentWindow& window, ScrollContainer& view,
                                           Ref<RacingCommunity> community, const RacingThresholds* thresholds)
    : RaceTrack("racing_rating_internal_item_", WIDTH, view),
      window(&window),
      community(std::move(community)),
      thresholds(thresholds)
{
}

RacingRatingItemClip::~RacingRatingItemClip() = default;

bool RacingRatingItemClip::isCurrentCommunity() const
{
    return community->isMine();
}

void RacingRatingItemClip::onMade()
{
    RaceTrack::onMade();
    if (!isCurrentCommunity())
        getContent().need("mesh_back").setFilter(ButtonClipOver::SEPIA_FILTER());
    drawThresholds();
    // From where the player saw it last.
    putDragon(findRunner(), Game::getUser()->getSettings()->getLastRacingScore(community->getCid()));
    emblem = addChild(make<CommunityEmblemClip>(community->getEmblem(), EMBLEM_SCALE));
    infoButton = addChild($button("btn_view"));
    infoButton->setOnClickCallback(Callback(this, &RacingRatingItemClip::onInfoClick));
    // A guild may join while the player looks on.
    pin(getView().horizontalScrollPosition());
}

void RacingRatingItemClip::drawThresholds()
{
    if (!thresholds)
        return;
    for (const RacingThreshold& threshold : thresholds->getAll()) {
        if (threshold.getCount() <= community->getScore())
            continue;
        const Ref<Clip> marker = addChild($clip("racing_rating_threshold_clip"));
        marker->setX(placeOf(threshold.getCount()));
        const Ref<Clip> bubble = marker->need<Clip>("icon").addChild($clip("racing_bubble_2"));
        bubble->need<ClipText>("count").setShrinkingText(std::to_string(threshold.getCount()));
    }
}

// The player, or the best of another community.
const RacingParticipant* RacingRatingItemClip::findRunner() const
{
    if (isCurrentCommunity())
        return community->getUser(Game::getUser()->getUid());
    const RacingCommunity::Uids members = community->getSortedActiveParticipants();
    return members.empty() ? nullptr : community->getUser(members.front());
}

int RacingRatingItemClip::getScore() const
{
    return community->getScore();
}

int RacingRatingItemClip::getScale() const
{
    int best = thresholds ? thresholds->getMaxCount() : 0;
    if (best == 0)
        for (const Ref<RacingCommunity>& other : Game::getUser()->getGlobalRacing()->getAll())
            best = std::max(best, other->getScore());
    return int(SCALE_RESERVE * best);
}

void RacingRatingItemClip::pin(double x)
{
    emblem->moveTo(EMBLEM_PLACE + Point{x, 0});
    infoButton->moveTo(BUTTON_PLACE + Point{x, 0});
}

void RacingRatingItemClip::onDragonMoved(double x)
{
    if (isCurrentCommunity())
        getView().scrollToPosition(std::max(0.0, x - VIEW_WIDTH / 2), 0, 0);
}

void RacingRatingItemClip::onInfoClick()
{
    const auto show = [this](const Value& reply) {
        if (!UserCommunity::isRefused(reply))
            RacingRatingParticipantWindow::of(*window, *community);
    };
    GlobalRacing::getCommunityInfo(community->getCid(), Game::getUser()->getRacingId(), Callback(this, show));
}

}
