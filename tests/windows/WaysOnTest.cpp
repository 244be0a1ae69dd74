/*
 * Tests windows that offer the player a way on: more moves after a failed level, other lands, and
 * the prize of a beaten monster. Where a tap asks the server for something, the user data is
 * patched and the reply queued with `answer` beforehand. The `OutOfMoves` fixture gives its window
 * two callbacks, and its tests tell from `gone` and `surrendered` whether the level goes on or is
 * lost.
 */
#include "game/GameStats.h"
#include "gui/windows/ChooseAreaWindow.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/monsters/MonsterOutWindow2.h"
#include "localization/Localization.h"
#include "server/content/Content.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Level.h"
#include "staticData/monsters/Monsters.h"
#include "tests/kit/WindowTest.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/maps/UserMaps.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

class OutOfMoves : public WindowTest {
protected:
    OutOfMoves()
    {
        // Being static, the content is loaded once and shared by all tests that use this fixture.
        static const server::Content content(PROJECT_ROOT "/content");
        Ref<Level> level = Level::ofServer(content.levels().begin()->second);
        // These replace the level's own targets, so the pictures do not depend on the targets of
        // whichever level comes first in the content.
        level->getTargets().getNeedObjects() = {make<ObjectCount>(1, 12), make<ObjectCount>(3, 20)};
        stats = make<GameStats>(*level);
    }
    void open(bool timers = false)
    {
        GameTargetsFailWindow2::of(Game::getUser()->getMaps()->getById(1), nullptr, *stats, timers, false,
                                   Callback([this](Item& item, int) { gone = &item; }),
                                   Callback([this] { ++surrendered; }));
        // A failed ASSERT_TRUE leaves only `open`, not the test that called it, and it needs a
        // function that returns void.
        ASSERT_TRUE(playUntil([] { return GameTargetsFailWindow2::getInstance(); }));
        play(3);
    }

    Ref<GameStats> stats;
    // Null until the window hands over an item, so it also tells whether that callback has run.
    Item* gone = nullptr;
    int surrendered = 0;
};

TEST_F(OutOfMoves, BoughtMovesGoOnWithTheLevel)
{
    patch({{"items", bag({{gems, 100}})}});
    open();
    picture("out-of-moves");
    const auto& panel = *dynamic_cast<Clip*>(topWindow()->getContent().need<Clip>("panels").getChildAt(0));
    const DisplayObject& button = *panel.getChildAt(0);
    // The player holds 100 gems, so this refusal comes from the server's reply. The window has to
    // stay usable after it, because the same button is tapped again below.
    answer("itembuyuse", Value::record({{"error", "no money"}}));
    tap(button);
    play(1);
    EXPECT_FALSE(gone);
    answer("itembuyuse", Value::record());
    tap(button);
    play(1);
    ASSERT_TRUE(gone);
    EXPECT_EQ(gone->getType(), "addmoves");
    EXPECT_EQ(surrendered, 0);
    EXPECT_FALSE(GameTargetsFailWindow2::getInstance());
}

TEST_F(OutOfMoves, APackOfMovesIsBoughtForMoney)
{
    // The ids tie the records together: `map_lose` names pack 60 as `bank:60`, the pack sells item
    // 121, and the payment reply brings 121, which the callback must receive.
    const Value pack = Value::record({{"id", 60}, {"item", 121}, {"val", 1}, {"soc_val", 0.99}});
    patch({{"bank", Value::record({{"60", pack}})},
           {"bank_pos", Value::record({{"60", Value::record({{"tier", 1}})}})},
           {"map_lose", Value::record({{"lose1_item1", "bank:60"}})}});
    openStore();
    open();
    answer("payment", Value::record({{"payment", Value::record({{"121", 1}})},
                                     {"user", Value::record({{"tpay", NOW}})}}));
    tap($("play_na", Game::getUser()->getBank()->getById("60")->getLabel()));
    play(1);
    ASSERT_TRUE(gone);
    EXPECT_EQ(gone->getId(), 121);
}

TEST_F(OutOfMoves, WhoGivesUpHasLost)
{
    open(true);
    picture("out-of-time");
    tap("btn_close");
    play(1);
    EXPECT_EQ(surrendered, 1);
    EXPECT_FALSE(gone);
}

using OtherLands = WindowTest;

TEST_F(OtherLands, OpenOnesAreAWay)
{
    ChooseAreaWindow::of();
    look("lands");
    tap("Moon Vale");
    look("lands-vale");
    checkClosing([] { ChooseAreaWindow::of(); });
}

class BeatenDipling : public WindowTest {};

TEST_F(BeatenDipling, LeavesAPrize)
{
    Monster& monster = *Game::getStaticData()->getMonsters()->getAll().front();
    Item& boost = *Game::getStaticData()->getItems()->getBoostRow();
    const int before = Game::getUser()->getMoney1();
    // The reply holds the new total, not the gain, and must take effect only after the tap on
    // `btn_ok`. With 200 coins before, it says 250, and the player still has 200 while the window
    // is up.
    MonsterOutWindow2::of(monster, {make<ItemCount>(Ref(&boost), 2)},
                          Value::record({{"user", Value::record({{"items", bag({{coins, before + 50}})}})}}));
    waitForWindow();
    play(1);
    picture("dipling-prize");
    EXPECT_EQ(Game::getUser()->getMoney1(), before);
    tap("btn_ok");
    play(3);
    EXPECT_EQ(Game::getUser()->getMoney1(), before + 50);
}

}
}
