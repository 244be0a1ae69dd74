#include "gui/windows/tournament/RacingRatingParticipantWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/windows/community/PageParts.h"
#include "gui/windows/tournament/RacingRatingParticipantItemClip.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "platform/controls/ScrollContainer.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {

Ref<RacingRatingParticipantWindow> RacingRatingParticipantWindow::of(TournamentWindow& race,
                                                                     RacingCommunity& community)
{
    Ref<RacingRatingParticipantWindow> window = make<RacingRatingParticipantWindow>(race, community);
    window->show();
    race.getContent().setVisible(false);
    return window;
}

RacingRatingParticipantWindow::RacingRatingParticipantWindow(TournamentWindow& race,
                                                             RacingCommunity& community)
    : RacingRatingParticipantWindow($clip("tournament_internal_content"), race, community)
{
}

RacingRatingParticipantWindow::RacingRatingParticipantWindow(Ref<Clip> content, TournamentWindow& race,
                                                             RacingCommunity& community)
    : CommonWindow(content, {.params = {.contentScale = BUILD_PHONE ? scaleToFit(*content, 50) : 0.5}}),
      race(&race),
      community(&community)
{
}

RacingRatingParticipantWindow::~RacingRatingParticipantWindow() = default;

void RacingRatingParticipantWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText(getOneLine(community->getName()));
    part<ClipText>("txt_desc")->setShrinkingText($("race_detail_desc"));
    if (Game::getUser()->getGlobalRacing()->getMyRacing())
        drawTracks();
}

void RacingRatingParticipantWindow::drawTracks()
{
    const Ref<ScrollContainer> scroll = part<Clip>("list")->addChild(make<ScrollContainer>(Layout::column()));
    scroll->setSize(RaceTrack::VIEW_WIDTH, RaceTrack::VIEW_HEIGHT);
    scroll->setElasticEdges(false);
    for (const std::string& uid : community->getSortedActiveParticipants(true))
        if (const Ref<RacingParticipant> member(community->getUser(uid)); member)
            items.push_back(
                scroll->addChild(make<RacingRatingParticipantItemClip>(*scroll, community, member)));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::RACING_UPDATE,
                                      Callback(this, &RacingRatingParticipantWindow::update));
}

void RacingRatingParticipantWindow::onShow()
{
    update();
}

void RacingRatingParticipantWindow::onHide()
{
    race->getContent().setVisible(true);
}

void RacingRatingParticipantWindow::update()
{
    for (const Ref<RacingRatingParticipantItemClip>& item : items)
        item->update();
}

}
