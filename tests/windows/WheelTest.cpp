/*
 * Tests the fortune wheel from the server's data to the window on the screen. The fixture
 * describes the wheel as fields of offer 700 in the user data, and `decide` queues the reply that
 * the next spin will get, so it has to come before the tap on the wheel's button. While a spin or
 * a jackpot is being shown, news of changed user data is held back, which `isTold` makes visible.
 * Other tests cover refused spins, closing, and the wheel as a way out of a failed level.
 */
#include "controllers/FortuneWheelController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "game/GameStats.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/wheel/FortuneWheelWindow2.h"
#include "gui/windows/wheel/JackpotWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "server/content/Content.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Level.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/maps/UserMaps.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// 22 hours in seconds, 79200. Added to NOW, it puts the next free spin in the future.
constexpr int WAIT = 22 * 3600;

// The wheel of a player at level 8, as the server starts it.
class Wheel : public WindowTest {
protected:
    explicit Wheel(int width = 2340, int height = 1080) : WindowTest(width, height)
    {
        // Three tickets are too few for the spin that follows the free one, and the test of a full
        // turn relies on that.
        patch({{"level", 8}, {"energy", energyRecord(30)}, {"items", bag({{ticket(), 3}})}});
        begin();
    }

    using Fields = std::vector<ValueEntry>;

    static Item* ticket() { return Game::getStaticData()->getItems()->getById(5368); }
    static Value told(const Fields& fields)
    {
        // Fields of an offer carry its id behind a colon, so `win_slot` becomes `win_slot:700`.
        // The entry `id:700` says that the offer is on; with 0 there, the window does not open.
        Value offers = Value::record({{"id:700", 1}});
        for (const auto& [field, value] : fields)
            offers.set(field + ":700", value);
        return offers;
    }
    static void tell(const Fields& fields) { patch({{"action", told(fields)}}); }
    static void begin()
    {
        static const server::Content content(PROJECT_ROOT "/content");
        tell(content.table("action")[700].entries());
        // Comes after the content's own fields so that these times, tied to NOW, are the ones that
        // hold. The jackpot time lies 3 * 21600 seconds, or 18 hours, back.
        tell({{"tm", NOW + 100 * WAIT}, {"jackpot_time", NOW - 3 * 21600}, {"last_jackpot_cnt", 117}});
    }
    // How the next spin ends; slots count from 1.
    void decide(int winSlot, int paidSlot, const Fields& more = {})
    {
        // The new `free_tm` ends the free spin, so a test that wants another one must set it back
        // with `tell`.
        Fields fields{{"win_slot", winSlot}, {"item_slot", paidSlot}, {"free_tm", NOW + WAIT}};
        fields.insert(fields.end(), more.begin(), more.end());
        answer("actionrwrs", Value::record({{"user", Value::record({{"action", told(fields)}})}}));
    }
    void open()
    {
        ASSERT_TRUE(FortuneWheelController::showWindow());
        waitForWindow();
        play(2);
    }
    static bool isButtonGrey()
    {
        return topWindow()->getContent().need<ButtonClipOver>("wheel.center.btn").isLocked();
    }
    static double degrees()
    {
        // The rotation is in radians; about 5.74 of them make the 329 degrees expected below.
        return topWindow()->getContent().need("wheel.items").rotation() * 180 / std::numbers::pi;
    }
    // Whether the counters on the screen hear of changes.
    static bool isTold()
    {
        bool heard = false;
        Game::getInstance()->once(UserDataEvent::UPDATED, Callback([&heard] { heard = true; }));
        // The fixture has already set level 8, so asking does not change the player. Only an event
        // that arrives before `patch` returns counts as heard.
        patch({{"level", 8}});
        return heard;
    }
};

struct Screen {
    const char* name;
    int width;
    int height;
};

class WheelScreens : public Wheel, public testing::WithParamInterface<Screen> {
protected:
    WheelScreens() : Wheel(GetParam().width, GetParam().height) {}
};

TEST_P(WheelScreens, LookFinished)
{
    const std::string name = std::string("wheel-") + GetParam().name;
    open();
    picture(name + "-free");
    // With `free_tm` 11 hours ahead the free spin is gone, and the button has to offer the payment
    // by tickets.
    tell({{"free_tm", NOW + WAIT / 2}, {"in_row", 1}, {"item:9", ""}});
    play(3);
    picture(name + "-tickets");
    // Taking the tickets away leaves the advert as the way to spin, so the three pictures must be
    // taken in this order.
    patch({{"items", bag({{ticket(), 0}})}, {"adverts", Value::record({{"20", 3}})}});
    play(3);
    picture(name + "-advert");
}

// The empty prefix and the name function give names such as `WheelScreens.LookFinished/phone`. The
// names must differ from each other, as googletest refuses duplicates.
INSTANTIATE_TEST_SUITE_P(, WheelScreens,
                         testing::Values(Screen{"phone", 2340, 1080}, Screen{"tablet", 2048, 1536},
                                         Screen{"desktop", 1600, 900}),
                         [](const auto& screen) { return screen.param.name; });

TEST_F(Wheel, TurnsToWhatTheServerGave)
{
    open();
    // The two slots differ on purpose of the check: the wheel must come to rest at 329 degrees for
    // this pair.
    decide(4, 2);
    tap("wheel.center.btn");
    EXPECT_FALSE(topWindow()->isBackBtnAvailable());
    play(3);
    picture("wheel-rolls");
    // Touches the place of the close button while the wheel is still rolling. The window must
    // survive this, as the assertion after the next wait shows.
    touch(topWindow()->getContent().need("btn_close").localToGlobal({}));
    play(5);
    ASSERT_TRUE(topWindow());
    picture("wheel-rolled");
    EXPECT_NEAR(degrees(), 329, 2.5);
    EXPECT_TRUE(topWindow()->isBackBtnAvailable());
    EXPECT_TRUE(isTold());
    // The next one costs five tickets, and there are three.
    EXPECT_TRUE(isButtonGrey());
    tap("btn_close");
    EXPECT_FALSE(topWindow());
    // One request in all: neither the touch during the roll nor closing the window may send
    // another.
    EXPECT_THAT(sent("actionrwrs"), SizeIs(1));
}

TEST_F(Wheel, ARefusedSpinLeavesItAsItWas)
{
    open();
    // An error and an empty record both count as refusals. Each must leave the wheel at its
    // starting angle with the button active, so the second can be tried in the same window.
    const Value replies[] = {Value::record({{"error", "no"}}), Value::record()};
    for (const Value& reply : replies) {
        answer("actionrwrs", reply);
        tap("wheel.center.btn");
        play(1);
        EXPECT_NEAR(degrees(), 0, 2.5);
        EXPECT_FALSE(isButtonGrey());
    }
    EXPECT_TRUE(isTold());
    tap("btn_close");
    EXPECT_FALSE(topWindow());
}

TEST_F(Wheel, TheJackpotIsCelebratedFirst)
{
    open();
    // The count differs from the 117 set in `begin`, so the 103 on the jackpot window can only
    // have come from this reply.
    decide(5, 5, {{"jackpot_win", 1}, {"last_jackpot_cnt", 103}});
    tap("wheel.center.btn");
    play(10);
    ASSERT_TRUE(dynamic_cast<JackpotWindow*>(topWindow()));
    EXPECT_EQ(topWindow()->getContent().need<ClipText>("count").text(), "103");
    picture("jackpot");
    // Counters must not move before the prize is received; the tap on the button lets the updates
    // through again.
    EXPECT_FALSE(isTold());
    tap($("receive"));
    EXPECT_TRUE(isTold());
    tap("btn_close");
    EXPECT_FALSE(topWindow());
}

TEST_F(Wheel, ItsMovesGoOnWithTheLevel)
{
    static const server::Content content(PROJECT_ROOT "/content");
    const Ref<Level> level = Level::ofServer(content.levels().begin()->second);
    const Ref<GameStats> stats = make<GameStats>(*level);
    // Puts item 121 into slot 6, which makes that slot the one whose prize lets the level go on.
    tell({{"item:6", "121:1"}});
    Item* given = nullptr;
    GameTargetsFailWindow2::of(Game::getUser()->getMaps()->getById(1), nullptr, *stats, false, false,
                               Callback([&given](Item& item, int) { given = &item; }), {});
    waitForWindow();
    play(4);
    picture("out-of-moves-wheel");
    auto* outOfMoves = GameTargetsFailWindow2::getInstance();
    ASSERT_TRUE(outOfMoves && outOfMoves->getWheelAnim());

    // Any other prize leads back.
    decide(1, 1);
    tap(*outOfMoves->getWheelAnim());
    waitForWindow();
    play(2);
    // The window of the failed level is hidden but kept while the wheel is open, and closing the
    // wheel brings it back.
    EXPECT_FALSE(outOfMoves->visible());
    tap("wheel.center.btn");
    play(8);
    tap("btn_close");
    EXPECT_TRUE(outOfMoves->visible());
    EXPECT_FALSE(given);

    // The first spin moved `free_tm` ahead by `WAIT`, so without this the second would not be
    // free.
    tell({{"free_tm", 0}});
    decide(6, 6);
    tap(*outOfMoves->getWheelAnim());
    waitForWindow();
    play(2);
    tap("wheel.center.btn");
    play(8);
    ASSERT_TRUE(given);
    EXPECT_EQ(given->getId(), 121);
    // Nobody taps the close button this time: winning the moves has to close both windows by
    // itself.
    EXPECT_FALSE(topWindow());
}

TEST_F(Wheel, MayBeClosedAtAnyMoment)
{
    checkClosing([] { FortuneWheelController::showWindow(); }, 2.5);
    // Switches the offer off, and `showWindow` must then report that it opened nothing.
    patch({{"action", Value::record({{"id:700", 0}})}});
    EXPECT_FALSE(FortuneWheelController::showWindow());
}

}
}
