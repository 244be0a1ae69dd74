/*
 * Tests the window of a won level: its chest, the strip of rewards and the cards of collections.
 * The fixture's `open` wraps the rewards in a server reply and counts how often the window reports
 * that it was closed. The tests set the player's level first, because it decides whether the chest
 * opens by itself, and then let time pass in steps to look at each stage of the animation.
 */
#include "gui/windows/gameWindows/GameWinWindow2.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "game/GameStats.h"
#include "gui/collectionItemsPanel/CollectionItems.h"
#include "gui/components/findItemsContainer/FindItemClip.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "platform/controls/List.h"
#include "platform/display/Stage.h"
#include "staticData/StaticData.h"
#include "staticData/collections/Collections.h"
#include "staticData/levels/Level.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/maps/UserMap.h"
#include "userData/maps/UserMaps.h"

namespace quenbrook {
namespace {

class WinWindows : public WindowTest {
protected:
    WinWindows() : WindowTest(1600, 740) {}
    void open(const std::vector<std::pair<Item*, int>>& rewards)
    {
        // `open({})` leads to a reply with an empty bag, which the window has to cope with as
        // well.
        const Value reply = Value::record({{"maprwrd", Value::record({{"item", bag(rewards)}})}});
        window = GameWinWindow2::of(*Game::getUser()->getMaps()->getById(1), *stats, reply,
                                    Callback([this] { ++timesClosed; }));
    }
    std::string text(const char* path) const { return window->getContent().need<ClipText>(path).text(); }
    int rewardsInStrip() const
    {
        // Counts the entries of the list's data, not the clips that happen to be drawn. The cast
        // to a reference throws if the first child is no `List`, which fails the test.
        const auto& holder = window->getContent().need<Clip>("find_items_container.list");
        return dynamic_cast<List&>(*holder.getChildAt(0)).data()->length();
    }

    Ref<GameStats> stats = make<GameStats>(*make<Level>(1));
    // A weak reference, so the test does not keep the window alive after it closes.
    Weak<GameWinWindow2> window;
    int timesClosed = 0;
};

TEST_F(WinWindows, TheChestGivesItsRewardsOneByOne)
{
    patch({{"level", 5}});
    open({{coins, 30}, {gems, 2}});
    // Not null as long as a chest is waiting to be opened. It is still there at the start and must
    // be gone after 2.4 in all, with no touch.
    EXPECT_TRUE(window->getNextFreeChest());
    play(1.2);
    picture("win-chest");
    EXPECT_GT(std::stoi(text("title.exp_prize")), 0);
    // It opens by itself.
    play(1.2);
    EXPECT_FALSE(window->getNextFreeChest());
    play(1.8);
    picture("win-rewards");
    play(4);
    // One entry for each kind of item: 30 coins and 2 gems make two, not 32.
    EXPECT_EQ(rewardsInStrip(), 2);
    picture("win-ready");
    tap("btn_ok");
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(timesClosed, 1);
}

TEST_F(WinWindows, BeginnersOpenItThemselvesAndItMayBeEmpty)
{
    patch({{"level", 1}});
    open({});
    play(4);
    // At level 1 the chest still waits after 4, by when it would have opened by itself at level 5.
    ASSERT_TRUE(window->getNextFreeChest());
    // On phones a touch anywhere will do.
    fingers.press(*window->getNextFreeChest());
    // Lets the press be handled in a step of its own before the finger is lifted.
    step();
    fingers.release();
    play(3);
    tap("btn_close");
    EXPECT_EQ(timesClosed, 1);
}

TEST_F(WinWindows, CardsOfCollectionsLeaveItsTitleFree)
{
    patch({{"level", 5}});
    std::vector<std::pair<Item*, int>> parts;
    // Takes the first item of up to four different collections, so that each part calls for a card
    // of its own.
    for (const auto& [id, collection] : Game::getStaticData()->getCollections()->getAll())
        if (parts.size() < 4)
            parts.emplace_back(collection->getItems().front()->getItem(), 1);
    patch({{"items", bag(parts)}});
    open(parts);
    MainContainer& screens = *Game::getMainContainer();
    const CollectionItems& cards = *screens.getCollectionItems();
    // As it stands once somebody has begun to play.
    screens.addChildAt(*screens.getWindowContainer(), screens.getChildIndex(&cards));
    // Waits in steps of 0.1, up to 8 in all, and stops as soon as the four cards are there, so
    // they are measured before they leave again.
    for (int i = 0; i < 80 && cards.numChildren() < 4; ++i)
        play(0.1);
    ASSERT_EQ(cards.numChildren(), 4);
    play(1.5);
    picture("win-collections");
    // Title and cards have different parents, so both are measured in the coordinates of the
    // stage.
    const Rectangle title = window->getContent().need<ClipText>("title.title").getBounds(Game::getStage());
    for (int i = 0; i < 4; ++i) {
        const Rectangle card = cards.getChildAt(i)->getBounds(Game::getStage());
        EXPECT_GE(card.y, title.bottom());
        EXPECT_LE(card.bottom(), Game::getStage()->stageHeight());
    }
    play(6);
    EXPECT_EQ(cards.numChildren(), 0);
}

TEST_F(WinWindows, MayBeClosedAtAnyMoment)
{
    patch({{"level", 5}});
    // At level 5 the chest opens untouched, so the window runs through its stages without help
    // while closing is tried.
    checkClosing([this] { open({{coins, 30}, {gems, 2}}); }, 7);
}

}
}
