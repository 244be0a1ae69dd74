/*
 * Follows the balloon over the map from a player too young for it to chests that can be opened a
 * second time. The hours between are not waited for: the server's clock is shifted and the game
 * entered again. What the balloon says is compared with the state of the chests in the user's
 * data.
 */
#include "customDisplayObjects/ClipText.h"
#include "game/area/AreaViewPort.h"
#include "game/area/Balloon.h"
#include "gui/windows/offers/OfferChestsWindow.h"
#include "localization/Localization.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/offers/UserOfferChests.h"
#include "userData/offers/UserOffers.h"

namespace quenbrook {
namespace {

// In seconds, as the server's clock is shifted by them.
constexpr int HOUR = 3600;

// The balloon over the map, with its three chests.
class ChestsTour : public TourKit, public testing::WithParamInterface<Device> {
protected:
    ChestsTour() { startServer(); }

    // Needs a player's record, so the game must have run once before. The shifts add up from call
    // to call. At the end the map is centred on the balloon, which could otherwise lie outside the
    // screen and out of reach of a tap.
    void comeBack(int64_t seconds, int level)
    {
        changeRecord([level](const Value& user) { user.set("level", level); });
        serverClockShift += seconds;
        enter(GetParam());
        closeWindows();
        AreaContainer& land = *Game::getMainContainer()->getAreaContainer();
        ASSERT_TRUE(land.getBalloon());
        land.getViewPort()->centerTo({land.getBalloon()->x(), land.getBalloon()->y()}, 0);
        wait(1.5);
    }
    static const Balloon& balloon() { return *Game::getMainContainer()->getAreaContainer()->getBalloon(); }
    // None while it shows that a chest is ready.
    static std::string told()
    {
        // A hidden text may still hold old words, so it counts as empty.
        const auto& time = dynamic_cast<const Clip&>(*balloon().getChildAt(1)).need<ClipText>("time");
        return time.visible() ? time.text() : "";
    }
    static int countWaiting()
    {
        const auto* chests = Game::getUser()->getOffers()->get<UserOfferChests>(UserOfferType::CHESTS);
        // The algorithm returns the range's own difference type, which is brought down to int for
        // the comparisons.
        return static_cast<int>(
            std::ranges::count_if(chests->getChests(), [](const auto& chest) { return chest->isWaiting(); }));
    }
    void openChest(const std::string& name)
    {
        tap(name);
        wait(6);
    }
};

TEST_P(ChestsTour, OpenAgainAndAgain)
{
    // Creates the player whose level comeBack then changes.
    startClient();
    ASSERT_TRUE(waitFor([] { return Game::isLoaded(); }));
    // Below level 10 the balloon names the level it needs, and a tap on it opens nothing.
    comeBack(0, 5);
    EXPECT_EQ(told(), $("level", 10));
    picture("balloon-early");
    tap(balloon());
    wait(2);
    EXPECT_FALSE(topWindow());

    comeBack(0, 10);
    EXPECT_EQ(told(), "");
    picture("balloon-ready");
    tap(balloon());
    ASSERT_TRUE(waitForWindow<OfferChestsWindow>());
    for (const char* chest : {"prize_0", "prize_1", "prize_2"})
        openChest(chest);
    EXPECT_EQ(countWaiting(), 3);
    picture("balloon-opened");
    closeWindows();
    wait(1.5);
    // The shortest wait is eight hours, and some seconds of it have gone by, so the clock stands
    // just under 08:00.
    EXPECT_EQ(told().substr(0, 3), "07:");
    picture("balloon-waits");

    // Eight hours are enough for one chest only: the other two wait longer, so the count falls
    // from 3 to 2.
    comeBack(8 * HOUR, 10);
    EXPECT_EQ(told(), "");
    EXPECT_EQ(countWaiting(), 2);
    tap(balloon());
    ASSERT_TRUE(waitForWindow<OfferChestsWindow>());
    // The chest with the shortest wait, the one that is ready again.
    openChest("prize_0");
    EXPECT_EQ(countWaiting(), 3);
    closeWindows();
    expectTrueCounts();
}

INSTANTIATE_TEST_SUITE_P(Devices, ChestsTour,
                         testing::Values(Device{"phone", 1600, 740, "en"},
                                         Device{"upright", 740, 1600, "ru"}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}
