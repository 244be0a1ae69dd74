/*
 * Opens the window of one offer after another and takes a picture of each. The constructor
 * prepares a store and a tester's server, comeBackLater brings in a level 20 player a day later,
 * and find, start, look and leave then serve each offer in turn. The chests come at the end, after
 * the series prize and the offer without an icon click. The whole tour runs once for each device.
 */
#include "controllers/OffersController.h"
#include "core/buildSettings/BuildType.h"
#include "gui/windows/offers/OfferNoAdWindow.h"
#include "social/Queries.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/offers/UserOffers.h"

#include <ctime>

namespace quenbrook {
namespace {

// Somebody for whom all offers run, one after the other, as the tester's console starts them.
class OffersTour : public TourKit, public testing::WithParamInterface<Device> {
protected:
    OffersTour()
    {
        // Platform, store and keys are set before startServer, and the store key is the same for
        // the game's facts and the server's settings.
        facts.actAs(BuildType::MOBILE_ANDROID);
        facts.store = "buy";
        facts.keys["storeKey"] = settings.storeKey = "store";
        settings.isForTesters = true;
        // What runs by itself depends on the date.
        constexpr int64_t WEDNESDAY = 1'798'040'000;
        // The shift is the distance from the real time to a fixed moment on a Wednesday afternoon
        // (UTC). comeBackLater adds 86400 seconds, so the windows are seen on the Thursday.
        serverClockShift = WEDNESDAY - std::time(nullptr);
        startServer();
    }

    // Past the first day, which belongs to the game.
    void comeBackLater()
    {
        // The game is loaded once so that there is a player whose record can be changed. enter
        // then begins with level 20 and the later clock.
        startClient();
        ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
        changeRecord([](const Value& user) { user.set("level", 20); });
        serverClockShift += 86400;
        enter(GetParam());
        closeWindows();
    }
    static Ref<UserOffer> find(int id)
    {
        for (const Ref<UserOffer>& offer : Game::getUser()->getOffers()->getAll())
            if (offer->getId() == id)
                return offer;
        return nullptr;
    }
    Ref<UserOffer> start(int id)
    {
        Queries::testOffer(id);
        // An offer can be in the list before it is complete. After 10 seconds whatever find yields
        // is returned, null included, so callers have to check it.
        waitUntil([id] { return find(id) && find(id)->isComplete(); }, 10);
        return find(id);
    }
    // As if its last level had just been won.
    void finishSeries()
    {
        const Value series = Value::record({{"id:600", 1}, {"cur_lid:600", 6}});
        // The server's record and the running game are both told of level 6. Changing just one
        // would leave them in disagreement about the series.
        changeRecord([](const Value& user) { user["action"].set("cur_lid:600", 6); });
        const Value user = Value::record({{"action", series}});
        Game::getUser()->changeUserDataFromServer(Value::record({{"user", user}}));
    }
    // As it stands once everything has come in.
    void look(UserOffer& offer, const std::string& window)
    {
        Game::getOffersController()->onIconClick(offer);
        lookAt(window);
    }
    void lookAt(const std::string& window)
    {
        // Waits for whatever window comes and compares its class afterwards, so a wrong window is
        // reported by its name.
        ASSERT_TRUE(waitForWindow<CommonWindow>(10)) << window;
        EXPECT_EQ(topWindow()->getClassName(), window);
        wait(2);
        picture("offer-" + window);
    }
    void leave()
    {
        // Hiding one window can bring up the next that waited. The 40 turns of half a second bound
        // this to about 20 seconds.
        for (int turn = 0; topWindow() && turn < 40; ++turn) {
            topWindow()->hide();
            wait(0.5);
        }
    }
};

TEST_P(OffersTour, EachHasItsWindow)
{
    const std::pair<int, const char*> windows[] = {
        {1, "OfferChestsWindow"},        {101, "OfferDailyQuestWindow2"}, {400, "OfferAdWindow"},
        {401, "OfferAdWindow2"},         {600, "OfferLevelsWindow"},      {1000, "OfferMoneySaleWindow"},
        {1010, "OfferMoneySale3Window"}, {1011, "OfferBuyItems3Window"},  {1030, "OfferBuyItemsWindow"},
        {1060, "OfferPUNPWindow"},       {1070, "OfferRPWindow"},         {1200, "OfferAlchemyWindow"},
        {1300, "OfferDiggerWindow"},     {1500, "OfferDiamondsWindow"},   {1600, "OfferStarsWindow"},
        {1700, "OfferWinLevelsWindow"},  {1800, "OfferGemsWindow"},       {2000, "OfferXNWindow"},
        {2100, "OfferHWWindow"},         {2200, "OfferBFWindow"},         {2300, "OfferGAWindow"},
        {2400, "OfferVDWindow"},         {2500, "OfferMDWindow"},         {2700, "OfferNYWindow"},
        {2800, "GameOfferWindow"},
    };
    comeBackLater();
    for (const auto& [id, window] : windows) {
        SCOPED_TRACE(id);
        // An offer that already runs by itself is used as it is; the others are started.
        Ref<UserOffer> offer = find(id) ? find(id) : start(id);
        ASSERT_TRUE(offer);
        look(*offer, window);
        leave();
    }
    wait(2);
    picture("offer-column");

    finishSeries();
    look(*find(600), "OfferChestPrizeWindow");
    tap("prize");
    wait(5);
    picture("offer-chest-open");
    leave();
    // With its prize taken, the series is gone from the player's offers.
    EXPECT_FALSE(find(600));

    // This window is opened directly, not through a click on an icon.
    OfferNoAdWindow::of(*start(1080));
    lookAt("OfferNoAdWindow");
    leave();

    // Last, since parts of collections tell about themselves for a while.
    look(*find(1), "OfferChestsWindow");
    tap("prize_2");
    wait(5);
    picture("offer-chests-open");
    leave();
    expectTrueCounts();
}

INSTANTIATE_TEST_SUITE_P(Devices, OffersTour,
                         testing::Values(Device{"phone", 1600, 740, "en"}, Device{"desk", 1280, 720, "ru"},
                                         Device{"tablet", 1024, 768, "fr"},
                                         Device{"upright", 720, 1280, "ru"}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}
