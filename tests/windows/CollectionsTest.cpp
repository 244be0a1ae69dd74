/*
 * Plays the collection windows as a player would and checks what opens and what is sent. A test
 * patches the user's items and portal, and where baking is expected it scripts the reply to
 * "colluse". Then it opens the book, taps and lets time pass. The outcome is read from the class
 * name of the top window and from the sent requests. The reply has to be set before the tap that
 * starts the baking, because it brings the baked item and the new level.
 */
#include "staticData/collections/Collections.h"
#include "controllers/CollectionsController.h"
#include "gui/components/CommonWindow.h"
#include "localization/Localization.h"
#include "staticData/items/Items.h"
#include "staticData/maps/Maps.h"
#include "tests/kit/WindowTest.h"
#include "userData/collections/UserCollections.h"
#include "userData/items/UserItems.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class CollectionWindows : public WindowTest {
protected:
    // Beginners learn with the first one. The last one has two charges and needs a portal of size 4.
    static constexpr int FIRST = 3, PLAIN = 1, GATED = 12;
    static constexpr double BAKING_TIME = 4;

    CollectionWindows() : WindowTest(1600, 720) {}

    static Collection& collection(int id) { return *Game::getStaticData()->getCollections()->getById(id); }
    static std::string topName() { return topWindow() ? topWindow()->getClassName() : ""; }
    static void open(int id = 0)
    {
        // Without an id the controller gets null, so the book opens with no collection chosen.
        Game::getCollectionsController()->showWindow(id > 0 ? &collection(id) : nullptr);
    }
    // All that so many of them take.
    static Value sets(int id, int count)
    {
        // With a count of 0 the items are still listed, each with 0. That is how own(id, 0) takes
        // the parts away again.
        std::vector<std::pair<Item*, int>> items;
        for (const ItemCounts& needed : {collection(id).getItems(), collection(id).getCharge()})
            for (const Ref<ItemCount>& entry : needed)
                items.emplace_back(entry->getItem(), entry->getCount() * count);
        return bag(items);
    }
    static void own(int id, int count = 1) { patch({{"items", sets(id, count)}}); }
    static void growPortal(int size) { patch({{"area", Value::record({{"prtl:1", size}})}}); }
    // The server bakes one and leaves so many sets. That brings a new level.
    void answerBaked(int id, int left = 0)
    {
        // What is left has to fit what the test gave: after own(FIRST, 2) one bake leaves 1 set.
        Value items = sets(id, left);
        items.set(collection(id).getResultItem()->getId(), 1);
        const Value levelUp = Value::record({{"2", bag({{coins, 5}})}});
        answer(
            "colluse",
            Value::record({{"user", Value::record({{"items", items}, {"level", 2}, {"levelup", levelUp}})}}));
    }
    // The new level was held back until then.
    void closeCelebration()
    {
        // The first button closes the celebration, and the level window needs a moment to follow.
        // The second button belongs to that window.
        tap("btn_ok");
        play(2);
        EXPECT_EQ(topName(), "LevelUpWindow");
        tap("btn_ok");
    }
};

TEST_F(CollectionWindows, ACompleteOneIsBakedOnceAndCelebrated)
{
    own(GATED);
    growPortal(4);
    answerBaked(GATED);
    open(GATED);
    tap($("chargeCollection"));
    play(BAKING_TIME);
    ASSERT_THAT(sent("colluse"), SizeIs(1));
    EXPECT_EQ(sent("colluse").front()["collid"], std::to_string(GATED));
    EXPECT_EQ(topName(), "ChargeCollectionWindow2");
    EXPECT_EQ(Game::getUser()->getCollections()->getCollectedCount(), 1);
    closeCelebration();
}

TEST_F(CollectionWindows, ARefusedOneIsNotCelebrated)
{
    own(FIRST);
    // The reply holds no items and no level, so nothing may be celebrated and the book stays on
    // top.
    answer("colluse", Value::record({{"error", "no"}}));
    open(FIRST);
    look("collections-first");
    tap($("chargeCollection"));
    play(BAKING_TIME);
    EXPECT_EQ(topName(), "CollectionsWindow");
    // Beginners are held at the button only while that helps.
    tap("btn_close");
    play(1);
    EXPECT_EQ(topName(), "");
    // Closing after the refusal must not send a second attempt.
    EXPECT_THAT(sent("colluse"), SizeIs(1));
}

TEST_F(CollectionWindows, BeginnersBakeInsteadOfLeavingButOnlyOnce)
{
    // Two sets, and the reply leaves one. A second bake would thus be possible, which gives the
    // single request below its meaning.
    own(FIRST, 2);
    answerBaked(FIRST, 1);
    open();
    play(1);
    // This tap starts the baking, though it is on the button for closing.
    tap("btn_close");
    play(BAKING_TIME);
    EXPECT_EQ(topName(), "ChargeCollectionWindow2");
    EXPECT_THAT(sent("colluse"), SizeIs(1));
    closeCelebration();
}

// As a restart does.
TEST_F(CollectionWindows, ABookThatIsClosedWhileItBakesHoldsNoLevelBack)
{
    own(PLAIN);
    answerBaked(PLAIN);
    open(PLAIN);
    tap($("chargeCollection"));
    closeWindows();
    play(1);
    EXPECT_EQ(topName(), "");
    // A new level that comes after the book is gone. If the closed book still held levels back, no
    // window would appear.
    patch({{"level", 3}, {"levelup", Value::record({{"3", Value::record()}})}});
    play(1);
    EXPECT_EQ(topName(), "LevelUpWindow");
}

TEST_F(CollectionWindows, APortalThatIsTooSmallKeepsNobodyInTheBook)
{
    own(GATED);
    // One less than the collection needs, so the tap brings an explanation and no request.
    growPortal(3);
    open(GATED);
    tap($("chargeCollection"));
    play(1);
    EXPECT_EQ(topName(), "InfoWindow");
    tap($("ok"));
    play(1);
    EXPECT_EQ(topName(), "CollectionsWindow");
    tap("btn_close");
    play(1);
    EXPECT_EQ(topName(), "");
    EXPECT_THAT(sent("colluse"), IsEmpty());
}

TEST_F(CollectionWindows, AllPartsOfOneThatWasBakedBeforeAreNews)
{
    // Nothing was baked yet, so a full set is no news.
    own(PLAIN);
    play(1);
    EXPECT_EQ(topName(), "");
    // The set is taken away and the result given. The next own() then turns an incomplete
    // collection, baked before, into a complete one.
    own(PLAIN, 0);
    patch({{"items", bag({{collection(PLAIN).getResultItem(), 1}})}});
    own(PLAIN);
    play(1);
    ASSERT_EQ(topName(), "FullCollectionWindow");
    picture("collection-full");
    // Further parts are none.
    tap("btn_close");
    play(1);
    own(PLAIN, 2);
    play(1);
    EXPECT_EQ(topName(), "");
    // Going down to none and back to a full set is news again, unlike going from one set to two.
    own(PLAIN, 0);
    own(PLAIN);
    play(1);
    ASSERT_EQ(topName(), "FullCollectionWindow");
    // The button leads into the book but bakes nothing by itself.
    tap($("createArtifact"));
    play(1);
    EXPECT_EQ(topName(), "CollectionsWindow");
    EXPECT_THAT(sent("colluse"), IsEmpty());
}

TEST_F(CollectionWindows, CanBeClosedAtAnyMoment)
{
    checkClosing([] { open(); });
}

// The tour sees the bookmarks on other devices.
TEST_F(CollectionWindows, LookFinishedOnAWidePhone)
{
    own(2);
    own(GATED);
    growPortal(4);
    // Some were baked, and some recipes found.
    std::vector<std::pair<Item*, int>> had;
    for (int id : {1, 2, 5, 14})
        had.emplace_back(collection(id).getResultItem(), 0);
    had.emplace_back(Game::getStaticData()->getMaps()->getById(13)->getTrophyItem(), 1);
    patch({{"items", bag(had)}});
    answerBaked(GATED);

    open();
    play(1);
    // The finger stays down until the picture is taken, as the hint is to be seen while it
    // presses.
    fingers.press(topWindow()->getContent().need("items.item_3"));
    play(0.5);
    picture("collections-hint");
    fingers.release();
    tap($("coll_bookmark_2"));
    fingers.press({800, 300});
    step();
    // Taken in the middle of the drag, before the release lets the page settle.
    fingers.moveBy({-100, 0});
    picture("collections-moved");
    fingers.release();
    tap($("coll_bookmark_3"));
    look("collections-recipes");

    tap($("coll_bookmark_1"));
    tap($("chargeCollection"));
    // Early in the baking, to catch the flash. The rest of the time follows below.
    play(0.3);
    picture("collections-flash");
    play(BAKING_TIME);
    picture("collections-baked");
    closeCelebration();
}

}
}
