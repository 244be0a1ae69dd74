#include "controllers/BuffsController.h"
#include "controllers/InventoryController.h"
#include "controllers/ShopController.h"
#include "global/controllers/MainController.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/hud/HudBottom.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/HudExpAndEnergy.h"
#include "gui/hud/PlayPanel.h"
#include "gui/quests/QuestsWindow2.h"
#include "gui/windows/BoostAddWindowOffer2.h"
#include "gui/windows/BuyItemsWindow.h"
#include "gui/windows/LevelUpWindow2.h"
#include "gui/windows/buffs/BuffsWindow.h"
#include "gui/windows/collections/ChargeCollectionWindow2.h"
#include "gui/windows/collections/CollectionsWindow2.h"
#include "gui/windows/collections/FullCollectionWindow.h"
#include "gui/windows/energy/EnergyAddWindow.h"
#include "gui/windows/energy/EnergyTutorWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameWinWindow2.h"
#include "gui/windows/gameWindows/MapLockedWindow2.h"
#include "gui/windows/gameWindows/NewLocationWindow2.h"
#include "gui/windows/inventory/InventoryWindow.h"
#include "gui/windows/shop/ShopWindow.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/collections/Collections.h"
#include "staticData/items/Items.h"
#include "staticData/maps/Map.h"
#include "staticData/maps/Maps.h"
#include "tests/tour/TourKit.h"
#include "userData/items/UserItems.h"

#include <ctime>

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
        user.set("level", 4);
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
        waitForPictures();
        picture("book-" + std::to_string(bookmark));
    }
}

// Somebody who spends what he has.
TEST_P(Tour, ThroughAllThatIsSoldForCoinsAndGems)
{
    enter(GetParam());
    changeRecord([](const Value& user) {
        user.set("level", 4);
        user.set("energy", int(std::time(nullptr)));
        for (auto [item, count] : {std::pair(1, 5000), {2, 200}, {142, 2}, {181, 1}, {441, 3}})
            user["items"].set(item, count);
    });
    enter(GetParam());
    const HudExpAndEnergy& energy = *Game::getMainContainer()->getHudContainer()->getExpAndEnergyPanel();
    tap(energy.getContent()->need("btn_energy_add"));
    ASSERT_TRUE(waitForWindow<EnergyTutorWindow>());
    wait(2);
    picture("energy-lesson");
    tap("btn");
    ASSERT_TRUE(waitForWindow<EnergyAddWindow>());
    wait(2);
    picture("energy");
    const int before = Game::getUser()->getEnergy();
    tap($("buy_for", 5));
    wait(3);
    EXPECT_GE(Game::getUser()->getEnergy(), before + 30);
    tap($("tab_talismans"));
    picture("energy-charms");
    tap($("buy_for", 300));
    wait(3);
    EXPECT_FALSE(topWindow());
    picture("charmed");

    for (const char* kind : BuffsWindow::BOOKMARKS) {
        Game::getBuffsController()->showWindow(kind);
        ASSERT_TRUE(waitForWindow<BuffsWindow>());
        wait(1);
        picture(std::string("charms-") + kind);
        closeWindow();
    }
    for (int bookmark = 1; bookmark <= 5; ++bookmark) {
        Game::getShopController()->showWindow(bookmark);
        ASSERT_TRUE(waitForWindow<ShopWindow>());
        wait(1);
        picture("shop-" + std::to_string(bookmark));
        closeWindow();
    }
    Game::getInventoryController()->showWindow();
    ASSERT_TRUE(waitForWindow<InventoryWindow>());
    wait(1);
    picture("bag");
    closeWindow();

    Items& items = *Game::getStaticData()->getItems();
    Game::getMainController()->showBoostAddWindowOffer(*items.getBoostSwapper(), {});
    ASSERT_TRUE(waitForWindow<BoostAddWindowOffer2>());
    wait(4);
    picture("boost-packs");
    tap("x4");
    wait(2);
    EXPECT_EQ(Game::getUser()->getItems()->getCount(items.getBoostSwapper()), 4);
    BuyItemsWindow::of(*items.getById(451), 3, {});
    ASSERT_TRUE(waitForWindow<BuyItemsWindow>());
    wait(1);
    picture("missing-pieces");
    closeWindow();
    expectTrueCounts();
}

INSTANTIATE_TEST_SUITE_P(Devices, Tour,
                         testing::Values(Device{"phone", 1600, 740, "en"}, Device{"desk", 1280, 720, "ru"},
                                         Device{"tablet", 1024, 768, "fr"},
                                         Device{"upright", 720, 1280, "ru"}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}
