/*
 * Checks the display helpers by building small trees of sprites, calling a helper and reading back
 * positions, scales, filters and the order of children. The first tests compare a tree right after
 * the call; the later ones let time pass with play or step and compare the moments between, so
 * each reading depends on the sum of the times before it. Effects are measured against the state
 * the object had at the start, as they have to give it back exactly.
 */
#include "otherutils/SpriteUtils.h"
#include "customDisplayObjects/ClipAnim.h"
#include "localization/Localization.h"
#include "otherutils/AnimHelper.h"
#include "platform/display/Filter.h"
#include "platform/display/TextField.h"
#include "resources/MissingArt.h"
#include "swfParser/Builders.h"
#include "tests/toolkit/ToolkitTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;

namespace {

class SpriteUtilsTest : public ToolkitTest {
protected:
    // The position counts in the parent's own coordinates. The field starts empty, so words found
    // in it later were put there by the helper under test.
    Ref<TextField> addText(std::string name, Point place, DisplayObjectContainer& parent)
    {
        auto text = make<TextField>(50, 20, "", TextFormat{.font = "Fixed"});
        text->setName(std::move(name));
        text->moveTo(place);
        return parent.addChild(text);
    }
};

TEST_F(SpriteUtilsTest, PlaceholdersAreFilled)
{
    // Only "gem" is registered as a symbol, so the "ruby" placeholder below has nothing to show.
    // The two armatures share the beginning "bird" to test how the end of a name is read.
    addSymbol("gem", R"({"type": "symbol"})");
    addArmature("bird", R"({"name": "cur", "seconds": 1})");
    addArmature("bird_dark", R"({"name": "cur", "seconds": 1})");
    Ref<Sprite> layout = addSprite("layout");
    Ref<Sprite> inner = addSprite("inner", {}, layout.get());
    Ref<Sprite> gem = addSprite("$clip_gem", {}, inner.get());
    Ref<Sprite> smallGem = addSprite("$clip_gem$scale_50", {}, inner.get());
    Ref<Sprite> lostGem = addSprite("$clip_ruby", {}, inner.get());
    SpriteUtils::loadClips(*layout);
    // The art becomes child 0 of its placeholder. A name ending in "$scale_50" gives it the scale
    // 50 / 100 = 0.5, one without gives 1, and an unknown symbol leaves the placeholder empty.
    EXPECT_EQ(gem->getChildAt(0)->scale(), 1);
    EXPECT_EQ(smallGem->getChildAt(0)->scale(), 0.5);
    EXPECT_EQ(lostGem->numChildren(), 0);

    // "_d" at the end is a mark that makes the animation untouchable, while "_dark" belongs to the
    // armature's name. Reading the mark too early would turn "bird_dark" into "bird" and lose its
    // touches.
    Ref<Sprite> bird = addSprite("anim_bird_d", {3, 4}, inner.get());
    addSprite("anim_bird_dark", {}, inner.get());
    addSprite("anim_dodo", {}, inner.get());
    // The placeholder's scale must not pass to the animation: the matrix expected below has the
    // scale 1 and keeps only the shift by 3 and 4.
    bird->setScale(3);
    SpriteUtils::applyAnims(*layout);
    EXPECT_TRUE(bird->isDisposed());
    // The three clips hold the places 0 to 2, so the bird stood at 3. Its animation has to take
    // the same place, or the drawing order of the layout would change.
    auto* anim = dynamic_cast<ClipAnim*>(inner->getChildAt(3));
    ASSERT_NE(anim, nullptr);
    EXPECT_EQ(anim->name(), "anim_bird_d");
    EXPECT_EQ(anim->transformationMatrix(), (Matrix{1, 0, 0, 1, 3, 4}));
    EXPECT_FALSE(anim->touchable());
    EXPECT_TRUE(dynamic_cast<ClipAnim*>(inner->getChildAt(4))->touchable());
    // One line for the symbol "ruby" and one for the armature "dodo".
    EXPECT_EQ(MissingArt::lines().size(), 2u);
}

TEST_F(SpriteUtilsTest, TextsAreLiftedToWhereTheyStood)
{
    Ref<Sprite> top = addSprite("top", {100, 0});
    // As a window that is about to appear.
    top->setScale(0);
    Ref<Sprite> small = addSprite("small", {10, 10}, top.get());
    small->setScale(0.5);
    // Text and parent undo each other's scale: 2 × 0.5 = 1 once the text is lifted into top.
    Ref<TextField> text = addText("label_ok", {8, 0}, *small);
    text->setScale(2);
    addQuad("cover", {0, 0, 5, 5}, top.get());
    SpriteUtils::moveTextFieldsOnTop(*top);
    // Lifted over "small" at 0 and "cover" at 1.
    EXPECT_EQ(top->getChildAt(2), text.get());
    EXPECT_EQ(text->scale(), 1);
    // Measured inside top: 10 + 8 × 0.5 = 14 across and 10 + 0 × 0.5 = 10 down. Top's own place
    // and its scale of 0 must stay out of this, as a way through the stage would have to divide by
    // zero.
    EXPECT_EQ(Point(text->x(), text->y()), Point(14, 10));
    EXPECT_FALSE(text->touchable());

    // The field's name is also the key of its words. "title" has no entry, and has to stay as it
    // is rather than show its key.
    Localization::init(Value::record({{"label_ok", "Fine"}}));
    addText("title", {}, *top);
    SpriteUtils::applyAllLabels(*top);
    EXPECT_EQ(text->text(), "Fine");
    EXPECT_EQ(SpriteUtils::getTextField(top.get(), "title")->text(), "");
}

TEST_F(SpriteUtilsTest, CentringAndCropping)
{
    Ref<Sprite> parent = addSprite("parent");
    // The odd width tests the rounding: (301 − 100) / 2 = 100.5 becomes 101, while the height
    // gives (50 − 20) / 2 = 15 without a rest.
    addQuad("back", {0, 0, 301, 50}, parent.get());
    Ref<Quad> quad = addQuad("quad", {0, 0, 100, 20}, parent.get());
    SpriteUtils::alignCenterWidth(quad.get());
    SpriteUtils::alignCenterHeight(quad.get());
    EXPECT_EQ(Point(quad->x(), quad->y()), Point(101, 15));
    // With a second argument the quad is centred in that object instead of its parent.
    SpriteUtils::alignCenterWidth(quad.get(), &stage());
    EXPECT_EQ(quad->x(), 450);

    auto image = make<Image>(Texture::fromColor(200, 100, 0));
    // Takes 54 off the left and the right: 200 − 108 = 92 remain. The picture isn't squeezed into
    // them, as the texture is cut alike, from 54 / 200 = 0.27 to 1 − 0.27 = 0.73. Corner 0 is the
    // upper left one, corner 3 the lower right one.
    SpriteUtils::cropImage(image.get(), 54, 54, 0, 0);
    EXPECT_EQ(image->getBounds(nullptr), Rectangle(0, 0, 92, 100));
    EXPECT_EQ(image->texCoords(0), Point(0.27, 0));
    EXPECT_EQ(image->texCoords(3), Point(0.73, 1));
}

TEST_F(SpriteUtilsTest, ZoomsEndAtTheirStart)
{
    Ref<Quad> quad = addQuad("quad", {100, 100, 20, 20});
    SpriteUtils::zoomSprite(*quad, 2, 0.3);
    // Comes while the first zoom is running and must change nothing: the scale peaks at 2, not at
    // 5, and the return isn't put off.
    SpriteUtils::zoomSprite(*quad, 5, 1);
    play(0.3);
    EXPECT_NEAR(quad->scale(), 2, 0.01);
    // The zoom keeps the middle in place. At twice its width of 20 the quad reaches 10 further to
    // the left, from 100 to about 90.
    EXPECT_LT(quad->x(), 95);
    play(0.4);
    EXPECT_EQ(quad->scale(), 1);
    EXPECT_EQ(quad->x(), 100);

    SpriteUtils::startLoopZoom(*quad, 2, 0.2);
    // Starting twice must not leave a second loop behind, since a single stop has to end it.
    SpriteUtils::startLoopZoom(*quad, 2, 0.2);
    play(0.7);
    EXPECT_GT(quad->scale(), 1.5);
    SpriteUtils::stopLoopZoom(*quad);
    play(0.3);
    EXPECT_EQ(quad->scale(), 1);
    // A loop still alive would have enlarged the quad again by now.
    play(0.5);
    EXPECT_EQ(quad->scale(), 1);
}

TEST_F(SpriteUtilsTest, PulsesEndWhereTheyBegan)
{
    Ref<Quad> quad = addQuad("quad", {0, 0, 20, 20});
    SpriteUtils::setBlink(quad.get(), 0.1);
    play(0.5);
    EXPECT_NEAR(quad->scale(), 1.1, 0.01);
    // Again two starts against one end. The scale has to come back to exactly 1, not to the size
    // at which the second start found it.
    SpriteUtils::setBlink(quad.get(), 0.1);
    SpriteUtils::freeBlink(quad.get());
    play(0.3);
    EXPECT_EQ(quad->scale(), 1);

    SpriteUtils::blinkSpriteStart(*quad, 0.5, 0xFF0000, 0.8);
    // Held here so that the glow can be read over time. It rises to 0.8 in the first half second
    // and fades to 0 in the next.
    Ref<GlowFilter> glow(dynamic_cast<GlowFilter*>(quad->filter()));
    play(0.5);
    EXPECT_NEAR(glow->alpha(), 0.8, 0.01);
    play(0.5);
    EXPECT_NEAR(glow->alpha(), 0, 0.01);
    SpriteUtils::blinkSpriteStop(quad.get());
    EXPECT_EQ(quad->filter(), nullptr);

    // The quad is caught away from its place at 0.35 seconds and must be back at exactly 0, 0 by
    // 0.65.
    SpriteUtils::shake(quad.get(), 3);
    play(0.35);
    EXPECT_GT(quad->x(), 0);
    play(0.3);
    EXPECT_EQ(Point(quad->x(), quad->y()), Point());
}

TEST_F(SpriteUtilsTest, ATopBarDropsStretchesAndSettles)
{
    Ref<Quad> bar = addQuad("", {0, 100, 10, 10}), title = addQuad("", {0, 50, 10, 10});
    bool isOver = false;
    AnimHelper::showTop({bar, title}, 150).then(Callback([&isOver] { isOver = true; }));
    EXPECT_EQ(bar->alpha(), 0);
    // Each "after" counts from the moment before, so the rows stand at 0, 0.26, 0.36 and 0.49
    // seconds. The y is the distance from the resting place: in the third row the bar is at 100 −
    // 12 = 88 and the title at 50 − 12 = 38. Both move as one, though they rest at different
    // heights.
    const struct {
        double after, y, scaleY;
    } moments[] = {{0, -150, 1}, {0.26, 0, 1.1}, {0.1, -12, 1}, {0.13, 0, 1}};
    for (const auto& [after, y, scaleY] : moments) {
        // Asked before the step, so even at the last row the end isn't told yet. It comes with the
        // frame after the bar has settled.
        EXPECT_FALSE(isOver);
        step(after);
        EXPECT_NEAR(bar->y(), 100 + y, 0.01);
        EXPECT_NEAR(title->y(), 50 + y, 0.01);
        EXPECT_NEAR(title->scaleY(), scaleY, 0.001);
    }
    step();
    EXPECT_TRUE(isOver);
    EXPECT_EQ(bar->alpha(), 1);
}

TEST_F(SpriteUtilsTest, AnEffectPlaysOnceAndGoes)
{
    addArmature("puff", R"({"name": "cur", "seconds": 0.5, "plays": 1})");
    Ref<Sprite> board = addSprite("board");
    addQuad("tile", {0, 0, 1, 1}, board.get());
    Ref<ClipAnim> puff = $anim("puff");
    Ref<ClipAnim> told;
    auto tell = Callback([&](ClipAnim& clip) { told = Ref(&clip); });
    // The last argument puts the effect beneath the board's children, hence index 0 although the
    // tile was there first.
    EXPECT_EQ(SpriteUtils::playAndRemove(puff.get(), board.get(), {5, 5}, tell, true), puff.get());
    EXPECT_EQ(board->getChildIndex(puff.get()), 0);
    play(0.6);
    // The clip reaches the callback as the same object that was handed in. The Ref keeps it
    // readable after its disposal.
    EXPECT_EQ(told, puff);
    EXPECT_TRUE(puff->isDisposed());
    EXPECT_EQ(board->numChildren(), 1);

    Ref<ClipAnim> late = $anim("puff");
    board->dispose();
    // On a disposed board the clip is handed back without being added, so callers get their clip
    // in either case.
    EXPECT_EQ(SpriteUtils::playAndRemove(late.get(), board.get(), {}), late.get());
    EXPECT_EQ(late->parent(), nullptr);
}

}
