#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/hud/HudBottom.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/PlayPanel.h"
#include "gui/quests/QuestsWindow2.h"
#include "gui/windows/LevelUpWindow2.h"
#include "gui/windows/collections/ChargeCollectionWindow2.h"
#include "gui/windows/collections/CollectionsWindow2.h"
#include "gui/windows/collections/FullCollectionWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameWinWindow2.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "gui/windows/gameWindows/NewLocationWindow2.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/collections/Collections.h"
#include "staticData/maps/Map.h"
#include "staticData/maps/Maps.h"
#include "tests/tour/TourKit.h"

namespace quenbrook {
namespace {

// Somebody new walks through the game. Pictures of all that he sees are saved in build/scenes/.
class Tour : public TourKit, public testing::WithParamInterface<Device> {};

TEST_P(Tour, FromTheFirstTouchToTheFirstQuest)
{
    enter(GetParam());
    picture("map");
    MainContainer& screens = *Game::getMainContainer();
    const Map& bakery = *Game::getStaticData()->getMaps()->getById(1);
    tap(*screens.getAreaContainer()->getMapClip(bakery));
    wait(1);
    picture("enter-half");
    wait(3);
    picture("enter");
    tap(*dynamic_cast<GameEnterWindow2&>(*screens.getWindowContainer()->getTopWindow()).getPlayButton());
    wait(1);
    picture("curtain");
    wait(5);
    picture("ribbon");
    wait(4);
    picture("first-lesson");
    tap("btn_ok");
    picture("level");
    playLevel();
    picture("won");
    GameWinWindow2* prize = waitForWindow<GameWinWindow2>();
    ASSERT_TRUE(prize);
    wait(3);
    picture("prize");
    touch(Fingers::middleOf(*prize));
    wait(6);
    picture("prize-open");
    tap("btn_ok");
    ASSERT_TRUE(waitUntil([&] { return screens.getAreaContainer() != nullptr; }, 10));
    ASSERT_TRUE(waitForWindow<LevelUpWindow2>());
    wait(4);
    picture("level-up");
    tap("btn_ok");
    wait(4);
    picture("back");
    // The copper key opens the mill.
    tap(*screens.getAreaContainer()->getMapClip(*Game::getStaticData()->getMaps()->getById(Map::LIBRARY)));
    ASSERT_TRUE(waitForWindow<MapLockedWindow2>());
    wait(3);
    picture("locked");
    tap("center.btn_ok");
    wait(1);
    picture("unlocking");
    ASSERT_TRUE(waitForWindow<NewLocationWindow2>());
    wait(3);
    picture("new-location");
    tap("center.btn_ok");
    for (int i = 0; i < 4; ++i) {
        wait(2);
        picture("quest-" + std::to_string(i));
    }
    // The first quest is taken, and its place can be played.
    tap(screens.getHudContainer()->getPlayPanel()->getButton());
    ASSERT_TRUE(waitForWindow<QuestsWindow2>());
    wait(5);
    picture("first-quest");
    tap("btn_close");
    wait(1);
    picture("led-no-more");
    tap(*screens.getAreaContainer()->getMapClip(*Game::getStaticData()->getMaps()->getById(Map::LIBRARY)));
    EXPECT_TRUE(waitForWindow<GameEnterWindow2>());
}

// Somebody who is led no more, with a basket to bake.
TEST_P(Tour, ThroughTheBookOfCollections)
{
    enter(GetParam());
    changeRecord([](const Value& user) {
        user.set("level", 5);
        for (int part = 1031; part <= 1035; ++part)
            user["items"].set(part, 1);
    });
    enter(GetParam());
    picture("comes-back");
    const HudBottom& hud = *Game::getMainContainer()->getHudContainer()->getBottomPanel();
    tap(dynamic_cast<const Clip&>(*hud.getChildAt(0)).need("btn_collections"));
    picture("book-led");
    tap($("chargeCollection"));
    ASSERT_TRUE(waitForWindow<ChargeCollectionWindow2>());
    wait(3);
    picture("baked");
    tap("btn_ok");
    while (waitForWindow<LevelUpWindow2>(3)) {
        wait(3);
        tap("btn_ok");
    }

    FullCollectionWindow::of(*Game::getStaticData()->getCollections()->getById(3));
    wait(2);
    picture("all-parts");
    tap($("createArtifact"));
    ASSERT_TRUE(waitForWindow<CollectionsWindow2>());
    for (int bookmark = 3; bookmark >= 0; --bookmark) {
        tap($("coll_bookmark_" + std::to_string(bookmark)));
        picture("book-" + std::to_string(bookmark));
    }
}

INSTANTIATE_TEST_SUITE_P(Devices, Tour,
                         testing::Values(Device{"phone", 1600, 740, "en"}, Device{"desk", 1280, 720, "ru"},
                                         Device{"tablet", 1024, 768, "fr"}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}
