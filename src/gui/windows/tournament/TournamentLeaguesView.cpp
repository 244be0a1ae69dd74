#include "gui/windows/tournament/TournamentLeaguesView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "gui/windows/community/CommunityEmblemClip.h"
#include "gui/windows/community/PageParts.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"
#include "userData/racing/GlobalRacing.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int LEAGUES = 5;
constexpr double BACK_SCALE = 1.96;
constexpr double LARGEST_TROPHY = 0.7;
constexpr double SMALLER_A_PLACE = 0.05;

}

TournamentLeaguesView::TournamentLeaguesView(Ref<Clip> container) : OrderWindowLayout(std::move(container)) {}

TournamentLeaguesView::~TournamentLeaguesView() = default;

void TournamentLeaguesView::onMade()
{
    OrderWindowLayout::onMade();
    community = Ref(Game::getUser()->getUserCommunity()->getCommunity());
    if (community)
        curLeague = std::clamp(community->getLeagueId(), 1, LEAGUES);
    part<ClipText>("txt_current_league")->setShrinkingText($("current_league"));
    part<ClipText>("txt_league")->setShrinkingText($("racing_league_" + std::to_string(curLeague - 1)));
    part("result")->setVisible(false);
}

void TournamentLeaguesView::onSelect()
{
    if (!std::exchange(isDrawn, true)) {
        drawPictures();
        if (community)
            markLeague();
    }
    updateResult();
}

void TournamentLeaguesView::drawPictures()
{
    part<Clip>("back")->addChild(Settings::getTournamentLeaguesBackImage(BACK_SCALE));
    for (int place = 1; place <= 3; ++place) {
        const double scale = LARGEST_TROPHY - SMALLER_A_PLACE * (place - 1);
        const Ref<Clip> holder = part<Clip>("trophy.trophy_" + std::to_string(place));
        // It stands on its number.
        holder->addChild(
            Settings::getOrderPlaceImage(place, scale, Callback(holder.get(), [](ClipLoader& cup) {
                                             cup.moveTo({-cup.width() / 2, -cup.height()});
                                         })));
    }
}

void TournamentLeaguesView::markLeague()
{
    const std::string step = std::to_string(curLeague - 1);
    const Ref<Clip> rays = part<Clip>("ray_" + step);
    rays->setTouchable(false);
    // One alone is too faint on the picture.
    for (int i = 0; i < 2; ++i)
        if (const Ref<ClipAnim> light = $anim("com_light_c", {}, "idle"))
            rays->addChild(light);
    part<Clip>("emblem_" + step)->addChild(make<CommunityEmblemClip>(community->getEmblem()));

    const Places won = community->getGSBCount();
    part<ClipText>("trophy.txt_count_1")->setShrinkingText(std::to_string(won.gold));
    part<ClipText>("trophy.txt_count_2")->setShrinkingText(std::to_string(won.silver));
    part<ClipText>("trophy.txt_count_3")->setShrinkingText(std::to_string(won.bronze));
}

// The community is in another league than the one in which it ran last.
void TournamentLeaguesView::updateResult()
{
    const RacingCommunity* racing = Game::getUser()->getGlobalRacing()->getMyRacing();
    const int runIn = racing ? racing->getLid() : curLeague;
    const bool hasMoved = community && runIn != 0 && runIn != curLeague;
    part("result")->setVisible(hasMoved);
    if (hasMoved)
        part<ClipText>("result.txt_result")
            ->setShrinkingText($(runIn < curLeague ? "leagues_result_up" : "leagues_result_down",
                                 getOneLine(community->getName())));
}

}
