/*
 * Leads a player of level 12 from the map through the choice of modes and the league to the board
 * of a duel. The stages follow each other on the same screens object, and each is awaited before
 * the next tap, since loading and the search for a rival take their time.
 */
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/community/CommunityModeChooseWindow.h"
#include "gui/windows/pvp/PVPFoeFindWindow.h"
#include "localization/Localization.h"
#include "tests/tour/TourKit.h"
#include "userData/UserSettings.h"
#include "userData/pvp/UserPVPData.h"

namespace quenbrook {
namespace {

class Duel : public TourKit, public testing::WithParamInterface<Device> {};

TEST_P(Duel, FromTheMapIntoADuel)
{
    const Device phone = GetParam();
    enter(phone);
    changeRecord([](const Value& user) { user.set("level", 12); });
    enter(phone);
    closeWindows();
    // The record was changed only in its level, so the tutor's stage is set by hand before the
    // modes are shown.
    Game::getUser()->getSettings()->setTutor(UserSettings::Tutor::PVP);
    MainContainer& screens = *Game::getMainContainer();
    Game::getMainController()->showCommunityModeChooseWindow();
    ASSERT_TRUE(waitForWindow<CommunityModeChooseWindow>());
    wait(2);
    picture("modes");
    tap($("adventure"));
    ASSERT_TRUE(waitUntil([&] { return screens.inPVPArea(); }, 40));
    wait(4);
    picture("league");
    EXPECT_EQ(Game::getUser()->getPVP()->getPlayers().size(), 15);

    tap($("play_for_free"));
    auto* search = waitForWindow<PVPFoeFindWindow>();
    ASSERT_TRUE(search);
    const auto& button = search->getContent().need<ButtonClipOver>("btn");
    // One button serves the whole window: it is locked until a rival is found, its first tap leads
    // to the boosts and its second starts the duel. The reference holds only as long as the window
    // stays open between the two.
    ASSERT_TRUE(waitUntil([&] { return !button.isLocked(); }, 40));
    wait(2);
    picture("rival");
    tap(button);
    wait(4);
    picture("boosts");
    tap(button);
    ASSERT_TRUE(waitUntil([&] { return screens.inGame(); }, 40));
    wait(8);
    picture("board");
}

// The tests are named after the heights, 740 and 1280, because GoogleTest allows no hyphen as in
// "upright-duel". A further device needs a height of its own.
INSTANTIATE_TEST_SUITE_P(Devices, Duel,
                         testing::Values(Device{"duel", 1600, 740, "en"},
                                         Device{"upright-duel", 720, 1280, "ru"}),
                         [](const auto& info) { return std::to_string(info.param.height); });

}
}
