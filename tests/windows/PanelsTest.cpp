/*
 * Tests single parts of the interface on a bare stage: hints, the panel of found items, the scroll
 * view and the glass behind panels. Each test puts its part on the stage, drives it with fingers
 * or calls, compares positions with numbers worked out from the sizes given, and takes it off
 * again at the end.
 */
#include "core/Game.h"
#include "gui/components/BackGlass.h"
#include "gui/components/ScrollView.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/findItemsContainer/FindItemsContainer.h"
#include "gui/components/hint/Hint.h"
#include "platform/controls/List.h"
#include "platform/display/Quad.h"
#include "platform/display/Stage.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "tests/kit/WindowTest.h"

namespace quenbrook {
namespace {

class Panels : public WindowTest {
protected:
    static Stage& stage() { return *Game::getStage(); }
};

TEST_F(Panels, AHintStandsBesideTheFingerThatHoldsItsOwner)
{
    Ref<Quad> owner = stage().addChild(make<Quad>(60, 60, 0xFF8800));
    owner->moveTo({600, 300});
    Hint::textHint(owner.get(), "gone");
    Hint* hint = Hint::textHint(
        owner.get(), "A long text that tells in many words what this is good for, and then some more");
    // The finger lands in the middle of the owner, at 630, 330: 60 wide and high, it stands at
    // 600, 300.
    fingers.press(*owner);
    step();
    ASSERT_TRUE(hint->stage());
    // Above the finger and to the left; on the other side where there is no room.
    EXPECT_NEAR(hint->x() + hint->width(), 630 - 50, 1);
    EXPECT_NEAR(hint->y() + hint->height(), 330, 1);
    // At 20, 20 there is no room above or to the left, so the hint stands 50 to the right and 50
    // below: 20 + 50 = 70.
    fingers.moveTo({20, 20});
    step();
    EXPECT_EQ(hint->x(), 70);
    EXPECT_EQ(hint->y(), 70);
    play(0.4);
    picture("hint-text");
    fingers.release();
    step();
    EXPECT_FALSE(hint->stage());

    hint = Hint::headerTextHint(owner.get(), coins->getName(), coins->getDescription());
    fingers.press(*owner);
    play(0.4);
    picture("hint-header");
    EXPECT_TRUE(hint->stage());
    // A weak reference, to see that the hint goes with its owner. The finger is still down then,
    // and letting go must cope with a hint that is gone.
    const Weak<Hint> watched = hint;
    owner->removeFromParent(true);
    owner = nullptr;
    EXPECT_FALSE(watched);
    fingers.release();
    step();
    // Without an owner no hint is made.
    EXPECT_FALSE(Hint::textHint(nullptr, "nobody's"));
}

TEST_F(Panels, FoundItemsTurnByPages)
{
    // The panel works on a part of this clip, so the clip is kept until the end and disposed of
    // last.
    Ref<Clip> window = $clip("complete_level_content_new");
    const Ref<Clip> layout = stage().addChild(window->part<Clip>("find_items_container"));
    layout->setScale(0.5);
    layout->moveTo({300, 200});
    ItemCounts items;
    // Takes six items, with counts 0, 3, 6, 9, 12 and 15.
    for (const auto& [id, item] : Game::getStaticData()->getItems()->getAll())
        if (id > 0 && items.size() < 6)
            items.push_back(make<ItemCount>(item, int(items.size()) * 3));
    Ref<FindItemsContainer> panel = FindItemsContainer::ofNew(*layout, items, 600);
    panel->updateArrowPosition(200);
    auto isLocked = [&](const char* arrow) { return layout->need<ButtonClipOver>(arrow).isLocked(); };
    play(0.2);
    picture("found-items");
    // Three items fit on a page, so six make two pages. The seventh, added below, opens a third,
    // and the panel turns to its index 2.
    EXPECT_EQ(panel->getList().horizontalPageCount(), 2);
    EXPECT_TRUE(isLocked("btn_left"));
    tap(layout->need("btn_right"));
    play(0.3);
    EXPECT_EQ(panel->getList().horizontalPageIndex(), 1);
    EXPECT_FALSE(isLocked("btn_left"));
    EXPECT_TRUE(isLocked("btn_right"));

    // A new one comes into view.
    panel->addItem(make<ItemCount>(Ref(gems), 7));
    play(0.5);
    picture("found-items-added");
    EXPECT_EQ(panel->getItems().size(), 7u);
    EXPECT_EQ(panel->getList().horizontalPageIndex(), 2);
    // What a window hides stays hidden.
    panel->showHideArrows(false);
    panel->scrollToStart();
    EXPECT_FALSE(layout->need("btn_right").visible());
    panel->dispose();
    layout->removeFromParent(true);
    window->dispose();
}

TEST_F(Panels, AThumbMovesTheContentAndFollowsIt)
{
    auto contentOf = [](double height) {
        Ref<Clip> content = make<Clip>();
        content->addChild(make<Quad>(300, height, 0x336699));
        return content;
    };
    Ref<ScrollView> view =
        stage().addChild(make<ScrollView>(contentOf(1000), $clip("legends_scroll"), Point{400, 500}));
    step();
    auto& thumb = view->getScrollBar().need("scroll");
    // The way the thumb can go: the view's height less its own.
    const double way = 500 - thumb.height();
    // Content of 1000 in a view of 500 scrolls by up to 500, so 250 is half and puts the thumb
    // halfway.
    view->getScroll().setVerticalScrollPosition(250);
    EXPECT_NEAR(thumb.y(), way / 2, 2);
    fingers.press(thumb);
    step();
    // Far more than the way there is, so both thumb and content must stop at their ends.
    fingers.moveBy({0, 1000});
    step();
    EXPECT_NEAR(thumb.y(), way, 1);
    EXPECT_NEAR(view->getScroll().verticalScrollPosition(), 500, 1);
    fingers.release();
    step();
    view->removeFromParent(true);

    // The content is 10 higher than the view, which is too little for the bar to show.
    Ref<ScrollView> small = make<ScrollView>(contentOf(510), $clip("legends_scroll"), Point{400, 500});
    EXPECT_FALSE(small->getScrollBar().visible());
    small->dispose();
}

TEST_F(Panels, GlassLiesAlongTheSides)
{
    const double width = stage().stageWidth(), height = stage().stageHeight();
    Ref<Sprite> sheet = stage().addChild(make<Sprite>());
    sheet->addChild(make<Quad>(width, height, 0x4A8A7A));
    // At half scale the sheet needs twice the stage's size to cover it, hence the doubled lengths
    // below.
    sheet->setScale(0.5);
    Ref<BackGlass> left = sheet->addChild(make<BackGlass>(height * 2, 420, BackGlass::LEFT));
    Ref<BackGlass> right = sheet->addChild(make<BackGlass>(height * 2, 400, BackGlass::RIGHT));
    right->setX(width * 2 - 400);
    // The last number scales the depth: 400 * 0.5 gives the height of 200 checked below.
    Ref<BackGlass> top = sheet->addChild(make<BackGlass>(1000, 400, BackGlass::TOP, 0.5));
    top->moveTo({600, 100});
    picture("glass");
    EXPECT_NEAR(top->width(), 1000, 2);
    EXPECT_NEAR(top->height(), 200, 2);
    EXPECT_NEAR(left->width(), 420, 2);
    EXPECT_NEAR(left->height(), height * 2, 2);
    // The length runs along the side it lies on, so turning from left to top makes the former
    // height the width.
    left->setType(BackGlass::TOP);
    EXPECT_NEAR(left->width(), height * 2, 2);
    sheet->removeFromParent(true);
}

}
}
