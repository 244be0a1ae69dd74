/*
 * Drives the shop and the bag through their controllers and checks both the screen and the
 * requests that leave for the server. A test sets the reply to a request with answer before the
 * tap that sends it, and sent later lists those requests, refused ones included. The openers let
 * time run before returning, so that the window stands still when it is first touched.
 */
#include "controllers/InventoryController.h"
#include "controllers/ShopController.h"
#include "gui/components/CommonWindow.h"
#include "staticData/items/Items.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/items/UserItems.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::SizeIs;

class Shopping : public WindowTest {
protected:
    static Items& items() { return *Game::getStaticData()->getItems(); }
    static bool isSeen(const char* part) { return topWindow()->getContent().need(part).visible(); }
    static bool sees(const std::string& text) { return findText(*topWindow(), text) != nullptr; }
    // The point is worked out inside the list and then turned into stage coordinates: bookmarks
    // lie 185 apart, so bookmark(1) is at 185 + 92 = 277, 65 down.
    static Point bookmark(int index)
    {
        return topWindow()->getContent().need("bookmarks_list").localToGlobal({185.0 * index + 92, 65});
    }
    static int flying() { return Game::getStage()->numChildren(); }
    void openShop(int bookmark = 0)
    {
        Game::getShopController()->showWindow(bookmark);
        play(2);
    }
    void openBag()
    {
        Game::getInventoryController()->showWindow();
        play(2);
    }
};

TEST_F(Shopping, WhatWasPaidFliesToTheBag)
{
    openShop();
    picture("shop");
    EXPECT_FALSE(isSeen("btn_bm_left") || isSeen("btn_bm_right")) << "five bookmarks are one page";
    EXPECT_TRUE(isSeen("navi_right"));
    // Taken with the shop already open, so that only things added by a purchase can raise the
    // count.
    const int before = flying();
    answer("itembuy", Value::record({{"error", "no money"}}));
    tap("4");
    EXPECT_EQ(flying(), before) << "refused";
    answer("itembuy", Value::record());
    tap("4");
    EXPECT_GT(flying(), before);
    picture("shop-bought");
    play(2);
    EXPECT_EQ(flying(), before);
    ASSERT_THAT(sent("itembuy"), SizeIs(2));
    EXPECT_EQ(sent("itembuy")[1]["prid"], "1011");
    // The count stays at two because no request leaves when the price is too high.
    tap("12");
    EXPECT_THAT(sent("itembuy"), SizeIs(2)) << "six gems are not enough";
    closeWindows();
    openShop(3);
    picture("shop-charms");
    checkClosing([] { Game::getShopController()->showWindow(); });
}

TEST_F(Shopping, TheBagShowsWhatIsOwned)
{
    Item& tea = *items().getById(142);
    patch({{"items", bag({{&tea, 1}, {items().getBoostRow(), 12}})}});
    openBag();
    picture("bag-boosts");
    EXPECT_FALSE(sees("Use")) << "boosts are for levels";
    // The second bookmark.
    touch(bookmark(1));
    picture("bag-energy");
    // The reply itself carries the new count of 0, and that is what takes the button away.
    answer("itemuse", Value::record({{"user", Value::record({{"items", bag({{&tea, 0}})}})}}));
    tap("Use");
    EXPECT_EQ(sent("itemuse").at(0)["itemid"], "142");
    EXPECT_FALSE(sees("Use")) << "the last one is gone";
    checkClosing([] { Game::getInventoryController()->showWindow(); });
}

}
}
