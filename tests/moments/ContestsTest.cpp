#include "global/controllers/MainController.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/pvp/PVPFoeFindWindow.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "localization/Localization.h"
#include "tests/moments/Moments.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {
namespace {

class MomentsOfContests : public Moments {
protected:
    void choose(const std::string& contest)
    {
        Game::getMainController()->showCommunityModeChooseWindow();
        ASSERT_TRUE(waitForWindow<CommunityModeChooseWindow>());
        wait(1);
        tap($(contest));
    }
    void enterDuels()
    {
        choose("adventure");
        ASSERT_TRUE(waitUntil([] { return Game::getMainContainer()->inPVPArea(); }, 40));
        wait(4);
    }
    void beginDuel()
    {
        tap($("play_for_free"));
        auto* search = waitForWindow<PVPFoeFindWindow>();
        ASSERT_TRUE(search);
        const auto& button = search->getContent().need<ButtonClipOver>("btn");
        ASSERT_TRUE(waitUntil([&] { return !button.isLocked(); }, 40));
        wait(2);
        tap(button);
        wait(4);
        tap(button);
        ASSERT_TRUE(waitUntil([] { return Game::getMainContainer()->inGame(); }, 40));
        wait(6);
    }
};

TEST_F(MomentsOfContests, League)
{
    reachMap();
    disturb("league");
    enterDuels();
}

TEST_F(MomentsOfContests, Duel)
{
    reachMap();
    enterDuels();
    closeWindows();
    disturb("duel");
    beginDuel();
}

TEST_F(MomentsOfContests, EndOfADuel)
{
    reachMap();
    enterDuels();
    closeWindows();
    beginDuel();
    closeWindows();
    disturb("end of a duel");
    Game::getMainController()->testWin();
    wait(15);
    closeWindow();
    wait(5);
}

TEST_F(MomentsOfContests, Race)
{
    reachMap();
    disturb("race");
    GlobalRacing::showRacingWindow();
    ASSERT_TRUE(waitForWindow<TournamentWindow>());
    for (int page = 0; page < 5; ++page) {
        wait(1.5);
        const auto* bookmark = topWindow()->getContent().find("btn_bookmark_" + std::to_string(page));
        if (bookmark && bookmark->visible())
            tap(*bookmark);
    }
    closeWindow();
    wait(1);
}

TEST_F(MomentsOfContests, Guild)
{
    reachMap();
    disturb("guild");
    choose("order");
    wait(3);
    closeWindow();
    wait(1);
}

}
}
