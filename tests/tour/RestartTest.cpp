/*
 * Restarts the game in the middle of many situations and checks that nothing of the old run is
 * left and that a level can be opened afterwards. Most tests bring the player to a level of their
 * choice, set something going and call reload, which passes through the message about another
 * device; others call start on the main container directly. Both ways end in waitForMap. openLevel
 * serves as the final proof, as it needs a stage that takes touches, a working map and a free top
 * window.
 */
#include "controllers/BankController.h"
#include "core/buildSettings/BuildType.h"
#include "global/AMF.h"
#include "global/GameTimer.h"
#include "global/controllers/MainController.h"
#include "global/logs/GlobalSettings.h"
#include "gui/MapPreloader.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/hud/HudContainer.h"
#include "gui/offers/OffersPanelScroll.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/LevelUpWindow2.h"
#include "gui/windows/LoaderWindow.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameLoseWindow2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/pvp/PVPFoeFindWindow.h"
#include "localization/Localization.h"
#include "platform/controls/List.h"
#include "platform/display/Stage.h"
#include "staticData/StaticData.h"
#include "staticData/maps/Maps.h"
#include "tests/kit/Sight.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/areas/UserAreas.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"

namespace quenbrook {
namespace {

// A game that is loaded anew begins as if it had just been started, whatever was going on. So does a level
// that is played again.
class Again : public TourKit {
protected:
    void enterAtLevel(int level)
    {
        const Device phone{"again", 1600, 740, "en"};
        enter(phone);
        // The first enter makes the player, this changes the stored level, and the second enter
        // loads it.
        changeRecord([level](const Value& user) { user.set("level", level); });
        enter(phone);
        wait(5);
        closeWindows();
    }
    static MainContainer& screens() { return *Game::getMainContainer(); }

    // The player has played on another device, and taps on while the game loads.
    void reload()
    {
        // An answer with a foreign ssk makes the game offer the reload button. The touches follow
        // that tap at once, so they fall into the loading.
        AMF::read(Value::record({{"ssk", "of another device"}}));
        wait(2);
        tap($("reload"));
        tapAnywhere();
        waitForMap();
    }
    void tapAnywhere()
    {
        // A screen of 1600 by 740 gets nine columns and five rows, 45 touches in all.
        for (double x = 40; x < device.width; x += 190)
            for (double y = 40; y < device.height; y += 165)
                touch({x, y});
    }
    void waitForMap()
    {
        ASSERT_TRUE(waitUntil(
            [] {
                // The map counts as there when both loading screens are gone and the area exists.
                // Any one of these alone can be true while the game is still being built.
                return !MapPreloader::getInstance() && !screens().getPreloader() &&
                       screens().getAreaContainer();
            },
            60));
        wait(5);
        expectOnlyTheScreens();
    }
    void openLevel()
    {
        closeWindows();
        // The game may have come back in another land, and level 1 lies in the first.
        screens().toArea(Game::getUser()->getAreas()->getById(1));
        waitForMap();
        closeWindows();
        // A restart that left the stage locked is caught here.
        ASSERT_TRUE(Game::getStage()->touchable());
        const Map& first = *Game::getStaticData()->getMaps()->getById(1);
        // The map is moved to the level first, since its clip could lie off the screen and a tap
        // would miss it.
        screens().getAreaContainer()->zoomToMap(first, 1, 0);
        wait(1);
        tap(*screens().getAreaContainer()->getMapClip(first));
        ASSERT_TRUE(waitForWindow<GameEnterWindow2>());
        wait(4);
    }
    void play()
    {
        // Call this only while GameEnterWindow2 is on top, as openLevel leaves it. With another
        // window the cast throws.
        tap(*dynamic_cast<GameEnterWindow2&>(*topWindow()).getPlayButton());
        ASSERT_TRUE(waitUntil([] { return Game::inGame(); }, 20));
        wait(8);
    }
    static UserArea* anotherLand()
    {
        // Compared with the land on the screen at this moment, so repeated calls can go back and
        // forth between lands.
        for (const auto& [id, area] : Game::getUser()->getAreas()->getAll())
            if (area.get() != screens().getAreaContainer()->getUserArea())
                return area.get();
        throw std::runtime_error("there is one land only");
    }
    // How often the help desk was asked for answers.
    static size_t countQuestions()
    {
        size_t count = 0;
        const std::string& lines = *GlobalSettings::log;
        // Moving on by one keeps the search from finding the same line for ever. The count covers
        // the whole log, so callers subtract an earlier one.
        for (size_t at = 0; (at = lines.find("SUPPORT: get", at)) != std::string::npos; ++at)
            ++count;
        return count;
    }
    static size_t offersShown()
    {
        const auto& column = *screens().getHudContainer()->getOffersPanel();
        for (int i = 0; i < column.numChildren(); ++i)
            if (auto* list = dynamic_cast<List*>(column.getChildAt(i)))
                return list->getRenderers().size();
        // A column without a list counts as no offers.
        return 0;
    }
};

TEST_F(Again, WindowsThatWaitedAreNotShownToTheNextPlayer)
{
    enterAtLevel(20);
    LevelUpWindow2::of(21, Value::record({{"1", 5}}));
    wait(6);
    // The window for level 21 is still open, so this one has to wait. It is the one that must not
    // turn up after the reload.
    LevelUpWindow2::of(22, Value::record({{"1", 5}}));
    reload();
    EXPECT_FALSE(dynamic_cast<LevelUpWindow2*>(topWindow()));
    openLevel();
}

TEST_F(Again, OffersToComeAreStillAnnounced)
{
    enter({"again", 1600, 740, "en"});
    wait(5);
    const size_t before = offersShown();
    // Without an offer at the start, the comparison after the reload would hold for an empty
    // column too.
    ASSERT_GT(before, 0u);
    reload();
    picture("map");
    EXPECT_EQ(offersShown(), before);
}

TEST_F(Again, TheHelpDeskIsAskedAsOftenAsBefore)
{
    changeContent("replies/support", [this](Value desk) {
        desk.set("url_new_answers", facts.serverAddress + "answers");
        desk.set("pause_new_answers", 10);
        return desk;
    });
    facts.actAs(BuildType::MOBILE_ANDROID);
    startServer();
    enter({"again", 1600, 740, "en"});
    wait(5);
    reload();
    const size_t asked = countQuestions();
    wait(60);
    // One question every 10 seconds makes 6 in the 60 seconds of waiting. Had the old run's timer
    // gone on beside the new one, there would be about 12.
    EXPECT_NEAR(countQuestions() - asked, 6, 1);
}

TEST_F(Again, TheGameCanBePlayedWhateverWasGoingOn)
{
    enterAtLevel(40);
    openLevel();
    play();
    reload();
    EXPECT_FALSE(Game::inGame());

    // Twice in a row, the second time before the loading screen is there.
    screens().start();
    tapAnywhere();
    screens().start();
    waitForMap();

    // Behind the curtain of another land.
    for (double moment : {0.1, 1.2, 2.5}) {
        closeWindows();
        screens().toArea(anotherLand());
        // Each moment meets the change of lands at another stage, from just begun to well under
        // way.
        wait(moment);
        screens().start();
        waitForMap();
    }
    openLevel();
}

TEST_F(Again, NothingIsLeftOfTheLastBlasts)
{
    enterAtLevel(4);
    openLevel();
    play();
    GameFieldController::getInstance()->testWin(true);
    const auto findSkip = [] { return findText(*Game::getStage(), $("skip")); };
    // The skip text shows that the blasts after the win are running, which is when the reload has
    // to come. The same search must find nothing afterwards.
    ASSERT_TRUE(waitUntil(findSkip, 20));
    wait(1);
    reload();
    picture("after-blasts");
    EXPECT_FALSE(findSkip());
    openLevel();
}

TEST_F(Again, APurchaseArrivesWithItsThanks)
{
    facts.actAs(BuildType::MOBILE_ANDROID);
    facts.store = "buy";
    facts.keys["storeKey"] = settings.storeKey = "store";
    startServer();
    enterAtLevel(4);
    // Shared and atomic, because the handler keeps its own hold on it and reads it while the test
    // changes it.
    const auto isHeldBack = std::make_shared<std::atomic<bool>>(false);
    setFault([isHeldBack](const server::Request& request) -> std::optional<Bytes> {
        // Holds a payment back for at most 1000 times 10 milliseconds, about 10 seconds, so a
        // failing test can't block the server for ever.
        for (int tries = 0; nameOf(request) == "payment" && *isHeldBack && tries < 1000; ++tries)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return std::nullopt;
    });
    // The store hasn't answered yet, or the server hasn't.
    for (const bool isPaid : {false, true}) {
        const int gems = Game::getUser()->getMoney2(), receipts = countOf("payment");
        *isHeldBack = isPaid;
        Game::getBankController()->onBuy(*Game::getUser()->getBank()->getById("4"));
        // The first turn restarts right after the purchase began. The second waits until the
        // server has the payment, whose answer is still held back.
        ASSERT_TRUE(!isPaid || waitFor([&] { return countOf("payment") > receipts; }));
        screens().start();
        *isHeldBack = false;
        waitForMap();
        ASSERT_TRUE(waitForWindow<PayInfoWindow>());
        picture(isPaid ? "thanks-for-receipt" : "thanks-for-purchase");
        closeWindows();
        // The 540 gems must arrive exactly once in each turn, neither lost in the restart nor
        // given twice.
        EXPECT_EQ(Game::getUser()->getMoney2(), gems + 540);
        expectTrueCounts();
    }
}

TEST_F(Again, ADuelIsOver)
{
    enterAtLevel(12);
    Game::getUser()->getSettings()->setTutor(UserSettings::Tutor::PVP);
    Game::getMainController()->showCommunityModeChooseWindow();
    ASSERT_TRUE(waitForWindow<CommunityModeChooseWindow>());
    wait(2);
    tap($("adventure"));
    ASSERT_TRUE(waitUntil([&] { return screens().inPVPArea(); }, 40));
    wait(4);
    tap($("play_for_free"));
    auto* search = waitForWindow<PVPFoeFindWindow>();
    ASSERT_TRUE(search);
    // Queued behind the search window, this message must not come up over the board once the
    // search closes, which is checked below.
    InfoWindow::of("", "It waits", {.inQueue = true});
    const auto& button = search->getContent().need<ButtonClipOver>("btn");
    // The button is locked at first, and a tap before it opens up would be lost.
    ASSERT_TRUE(waitUntil([&] { return !button.isLocked(); }, 40));
    wait(2);
    tap(button);
    wait(4);
    tap(button);
    ASSERT_TRUE(waitUntil([&] { return screens().inGame(); }, 40));
    wait(8);
    EXPECT_FALSE(topWindow()) << "over the duel's board";
    // The store is being asked, too.
    LoaderWindow::show(true);
    // The loader is still up at this point, so the reload has to get rid of it along with the
    // duel.
    reload();
    EXPECT_FALSE(screens().inGame());
    openLevel();
}

TEST_F(Again, NoOfferLiesOnTheBoardOfARepeatedLevel)
{
    enterAtLevel(40);
    openLevel();
    play();
    // A pot that is full, and that its owner hasn't emptied yet.
    const Value pot = Value::record({{"id:1200", 1},
                                     {"type:1200", "al"},
                                     {"it:1200", 522},
                                     {"itn:1200", 0},
                                     {"ilvl:1200", 1},
                                     {"rwrd:1200", "1:240"},
                                     {"tm:1200", GameTimer::get() + 90000}});
    AMF::changeUser(Value::record({{"user", Value::record({{"action", pot}})}}));
    GameFieldController::getInstance()->testLose();
    // The lose window may come directly or after the one about missed targets, which is then
    // closed. Three rounds of 5 seconds are allowed for it.
    for (int i = 0; i < 3 && !dynamic_cast<GameLoseWindow2*>(topWindow()); ++i) {
        wait(5);
        if (dynamic_cast<GameTargetsFailWindow2*>(topWindow()))
            tap("btn_close");
    }
    ASSERT_TRUE(waitForWindow<GameLoseWindow2>());
    wait(3);
    tap("btn_play");
    ASSERT_TRUE(waitForWindow<GameEnterWindow2>());
    wait(4);
    play();
    // The text after << is evaluated just when the check fails, so there is a window to ask for
    // its name.
    EXPECT_FALSE(topWindow()) << topWindow()->getClassName();
}

}
}
