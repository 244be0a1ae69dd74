/*
 * Plays through the contests of the game: duels, races, pets and the guild. Each test brings the
 * game to a starting point, calls disturb() with a name for the moment, and then walks through the
 * windows as a player would. Where disturb() stands decides which steps belong to the moment, so
 * preparations come before it. The helpers wait on the game's state with a limit, and a failed
 * ASSERT in one of them ends only that helper.
 */
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/pvp/PVPFoeFindWindow.h"
#include "gui/windows/tournament/RacingResultRewardWindow.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "localization/Localization.h"
#include "server/rules/races/Race.h"
#include "social/Queries.h"
#include "tests/moments/Moments.h"
#include "userData/community/UserCommunity.h"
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
    static RacingCommunity* race() { return Game::getUser()->getGlobalRacing()->getMyRacing(); }
    // Needs the guild before the race: the race is asked for only once the user's community is
    // there, and the method returns with no windows open.
    void reachMapInGuild()
    {
        reachMap([this](const Value& user) {
            user.set("level", 50);
            user["items"].set("1", 5000).set("2", 20);
            const int week = server::raceTimeAt(serverTime()).week;
            // Moves the server's time to 100 seconds after the start of the next race week,
            // wherever in the present week it stands, so that a whole race lies ahead.
            letPass(server::raceTimeOf(week + 1).start + 100 - serverTime());
        });
        // The form is filled in first, because init() is handed it as it is then.
        const Ref<Community> form = Community::getTempCommunity();
        form->setName("Bakers");
        form->setLanguage("en");
        form->setTypeId(Community::TYPE_REQUEST);
        form->setMinLevel(1);
        UserCommunity::init(*form, {});
        ASSERT_TRUE(waitUntil([] { return Game::getUser()->getUserCommunity()->getCommunity(); }, 40));
        Queries::animalInit(1);
        GlobalRacing::takeInitRace(1);
        ASSERT_TRUE(waitUntil([] { return race() != nullptr; }, 40));
        closeWindows();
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
        // The same button is touched twice, so the window has to stay open in between. It is
        // locked at first, and a touch before it unlocks would be lost.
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
    // Entering the duels belongs to the League test, so here it is over, with its windows closed,
    // before the moment begins.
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
    // Wins the duel without playing it, so that only its end is seen.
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
        // Not each page has to be there: a bookmark that is missing or hidden is passed over.
        if (bookmark && bookmark->visible())
            tap(*bookmark);
    }
    closeWindow();
    wait(1);
}

TEST_F(MomentsOfContests, EndOfARace)
{
    reachMapInGuild();
    disturb("end of a race");
    GlobalRacing::showRacingWindow();
    ASSERT_TRUE(waitForWindow<TournamentWindow>());
    wait(1);
    // Four days in seconds. As the race was joined just after its week began, this takes it past
    // its end, and the next query brings the result.
    letPass(4 * 86400);
    Queries::online();
    ASSERT_TRUE(waitForWindow<RacingResultRewardWindow>());
    wait(3);
    closeWindow();
    wait(4);
}

TEST_F(MomentsOfContests, Pets)
{
    reachMapInGuild();
    GlobalRacing::showRacingWindow();
    ASSERT_TRUE(waitForWindow<TournamentWindow>());
    disturb("pets");
    wait(1);
    tap("btn_bookmark_4");
    wait(1);
    tap("pets_view.select.progress_1.btn_plus");
    wait(2);
    closeWindow();
    wait(2);
}

TEST_F(MomentsOfContests, Lessons)
{
    // The player's data is changed before loading, so that the lessons come up again.
    reachMap(&forgetLessons);
    disturb("lessons");
    enterDuels();
    for (int i = 0; i < 3; ++i) {
        wait(2);
        closeWindow();
    }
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
