/*
 * Tests the area between duels: the path with its figure, and the panel at the right with coins,
 * time and the players of the room. Every test goes in through enter(), and what the server says
 * comes by patches before or after that. Movement is checked by the labels of the animations on
 * the path, the panel by its texts and children. Time is played in short pieces, to look both
 * during a change and after it.
 */
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "game/pvp/PVPAreaContainer.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/pvp/PVPRightPanel.h"
#include "localization/Localization.h"
#include "platform/display/Stage.h"
#include "platform/runtime/NativeStage.h"
#include "staticData/items/Items.h"
#include "tests/windows/DuelRoom.h"
#include "userData/UserSettings.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;

class DuelArea : public DuelRoom {
protected:
    using DuelRoom::DuelRoom;

    static MainContainer& screen() { return *Game::getMainContainer(); }
    void enter()
    {
        // Both steps come before the wait: the tutor setting and the request to go in without
        // joining. The area is not there at once, so nothing may be looked up before inPVPArea()
        // holds.
        Game::getUser()->getSettings()->setTutor(UserSettings::Tutor::PVP);
        screen().toPVP({.needJoin = false});
        ASSERT_TRUE(playUntil([] { return screen().inPVPArea(); }));
    }

    // The path, and on it what tells how much a win counts.
    static ClipAnim& path()
    {
        // Found by position: the path is the third child of the content, and the steps are the
        // second. If their order changes, the cast throws or finds another clip.
        const auto& content = dynamic_cast<Clip&>(*screen().getPVPContainer()->getChildAt(0));
        return dynamic_cast<ClipAnim&>(*content.getChildAt(2));
    }
    // Sits in a slot of the path's animation, so it is looked up anew for each check.
    static ClipAnim& multiplier() { return dynamic_cast<ClipAnim&>(*path().getSlotContent("Up")); }

    static PVPRightPanel& panel() { return *screen().getHudContainer()->getPVPRightPanel(); }
    static std::string text(const char* name) { return panel().getContent()->need<ClipText>(name).text(); }
};

class DuelAreaScreens : public DuelArea, public testing::WithParamInterface<Screen> {
protected:
    DuelAreaScreens() : DuelArea(GetParam()) {}
};

TEST_P(DuelAreaScreens, ShowThePathAndTheRoom)
{
    enter();
    look("duel-area-" + std::string(GetParam().name));
}

INSTANTIATE_TEST_SUITE_P(Screens, DuelAreaScreens,
                         testing::Values(Screen{"phone", 1600, 720}, Screen{"tablet", 1024, 768}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(DuelArea, TheFigureGoesFromStepToStep)
{
    enter();
    play(2);
    struct Case {
        bool win;
        int was;
        int now;
        std::string way;
        std::string multiplierAtOnce;
        std::string multiplierAfterAll;
    };
    // A win has both steps in its label, "st_3-4". A loss that keeps the place stays at "st_5",
    // one that falls back shows "st_5f", and a win on the last step shows "st_7w" and starts over
    // at 1. The multiplier changes in between: on the way from 3 to 4 it shows "st_0-1", and then
    // rests at "st_1".
    const Case cases[] = {{true, 3, 4, "st_3-4", "st_0-1", "st_1"},
                          {true, 4, 5, "st_4-5", "st_1", "st_1"},
                          {false, 5, 5, "st_5", "st_1", "st_1"},
                          {false, 5, 1, "st_5f", "st_1", "st_0"},
                          {true, 7, 1, "st_7w", "st_2", "st_0"}};
    for (const Case& one : cases) {
        SCOPED_TRACE(one.way);
        // Equal steps put the figure in place without a move, so no case depends on how the one
        // before ended.
        screen().getPVPContainer()->animate(true, one.was, one.was);
        play(0.1);
        screen().getPVPContainer()->animate(one.win, one.was, one.now);
        play(0.1);
        EXPECT_EQ(path().getLabel(), one.way);
        EXPECT_EQ(multiplier().getLabel(), one.multiplierAtOnce);
        play(1.5);
        picture("duel-area-" + one.way);
        play(6);
        // Whatever the way was, the path comes to rest on the label of the new step, so "st_3-4"
        // ends as "st_4".
        EXPECT_EQ(path().getLabel(), "st_" + std::to_string(one.now));
        EXPECT_EQ(multiplier().getLabel(), one.multiplierAfterAll);
    }
}

class DuelAreaUpright : public DuelArea {
protected:
    DuelAreaUpright() : DuelArea({"upright", 720, 1280}) {}
};

TEST_F(DuelAreaUpright, TheViewFollowsTheFigure)
{
    enter();
    auto expectInView = [](int step) {
        const Stage& stage = *Game::getStage();
        const auto& steps = dynamic_cast<Clip&>(*path().parent()->getChildAt(1));
        // Measured on the stage, as the content itself may be shifted. The middle of the step has
        // to lie right of the screen's edge and left of the panel's back.
        const Point place = steps.need("lvl_" + std::to_string(step)).getBounds(&stage).center();
        EXPECT_GT(place.x, 0) << step;
        EXPECT_LT(place.x, panel().getContent()->need("back").getBounds(&stage).x) << step;
    };
    for (const auto& [was, now] : {std::pair(1, 2), {2, 3}, {3, 4}, {4, 5}, {5, 1}}) {
        // A smaller step now than before means a loss, as with 5 to 1.
        screen().getPVPContainer()->animate(was < now, was, now);
        play(0.5);
        // The phone is turned and turned back while the figure moves, so the view has to be found
        // again for both shapes before it settles.
        runtime->nativeStage().resize(1280, 720);
        play(0.5);
        runtime->nativeStage().resize(720, 1280);
        play(3);
        expectInView(now);
    }
    picture("duel-area-upright");
}

TEST_F(DuelArea, PlayersMoveToTheirNewPlaces)
{
    // The new order is there before the area opens, so the panel has a change to show as soon as
    // it is entered.
    patch({{"league",
            Value::record({{"room_data", room({7, 3, 1, 8, 5, 6, 4, 2, 9, 10, 11, 12, 13, 14, 15})}})}});
    enter();
    auto& holder = panel().getContent()->need<Clip>("scroll_container");
    // The holder has a second child while players change places. The limit lets the test fail with
    // a message instead of waiting forever.
    for (int turns = 600; holder.numChildren() < 2 && turns > 0; --turns)
        step();
    ASSERT_EQ(holder.numChildren(), 2) << "no one moves";
    play(1.2);
    picture("duel-places-moving");
    play(2.5);
    picture("duel-places-moved");
    EXPECT_EQ(holder.numChildren(), 1);
    EXPECT_TRUE(pvp().getOldPlayers().empty());
    EXPECT_EQ(holder.getChildAt(0)->alpha(), 1);
}

// By the server's clock the room may last a moment longer than by the device's.
TEST_F(DuelArea, ARoomThatHasNotEndedShowsNoResults)
{
    enter();
    play(2);
    // The room ends at the test's present time, so the game takes it as over while the scripted
    // server still refuses.
    patch({{"league", Value::record({{"room_data", Value::record({{"tm", NOW}})}})}});
    play(1.1);
    answer("pvprwrd", Value::record({{"error", "the room has not ended"}}));
    tap($("pvp_results"));
    EXPECT_FALSE(topWindow());
    tap($("pvp_results"));
    // The refusal must leave the button working: each tap asks again.
    EXPECT_EQ(sent("pvprwrd").size(), 2u);
}

TEST_F(DuelArea, ThePanelCountsCoinsAndTime)
{
    enter();
    play(1);
    EXPECT_EQ(text("txt_pvp_money_count"), "0");
    // The last digits depend on how long the entering took, so just the hour and the tens of
    // minutes are compared.
    EXPECT_EQ(text("txt_time").substr(0, 4), "01:0");
    patch({{"items", bag({{Game::getStaticData()->getItems()->getPVPMoneyItem(), 40}})}});
    play(0.25);
    // The number runs up to the new count. After a quarter of a second it is still on its way,
    // after three quarters it has arrived.
    EXPECT_NE(text("txt_pvp_money_count"), "40");
    play(0.5);
    EXPECT_EQ(text("txt_pvp_money_count"), "40");
    // The largest signed 32-bit number as an end of the room has to show as no time left, and not
    // as a span of years.
    patch({{"league", Value::record({{"room_data", Value::record({{"tm", 2147483647}})}})}});
    play(1.1);
    EXPECT_EQ(text("txt_time"), "00:00:00");
}

}
}
