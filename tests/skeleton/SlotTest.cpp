#include "platform/display/Image.h"
#include "platform/display/PictureChanges.h"
#include "tests/skeleton/SkeletonTest.h"

#include <gmock/gmock.h>

#include <numbers>

using namespace quenbrook;
using testing::ElementsAre;

namespace {

// "closed" hides the loot and shows the lid's picture a, "open" shows the loot and the lid's picture b.
const std::string CHEST = R"({"name": "chest",
    "bones": [{"name": "root", "x": 100}, {"name": "loot", "parent": 0, "y": 50, "turn": 1.5707963267948966},
              {"name": "lid", "parent": 0, "scaleX": 2, "alpha": 0.5}],
    "slots": [{"name": "loot", "bone": 1, "pictures": [{"name": "c", "x": 5, "y": 5}]},
              {"name": "lid", "bone": 2, "blend": "add", "pictures": [{"name": "a", "x": 3}, {"name": "b"}]}],
    "labels": [{"name": "closed", "seconds": 0.5, "plays": 0, "bones": {"1": {"shown": [[0, "linear", 0]]}}},
               {"name": "open", "seconds": 0.5, "plays": 1, "pictures": {"1": [[0, "linear", 1]]}}]})";

class SlotTest : public SkeletonTest {
protected:
    SlotTest()
    {
        parse("chests", CHEST);
        armature = build("chest");
        loot = armature->getSlot("loot");
        lid = armature->getSlot("lid");
    }

    Ref<Armature> armature;
    Slot* loot;
    Slot* lid;
};

TEST_F(SlotTest, PicturesFollowTheKeyFramesAndHangByTheirPivot)
{
    EXPECT_THAT(armature->bones(),
                ElementsAre(testing::Field(&Bone::name, "root"), testing::Field(&Bone::name, "loot"),
                            testing::Field(&Bone::name, "lid")));
    EXPECT_EQ(armature->getBone("loot")->slots, std::vector{loot});
    EXPECT_EQ(armature->getBone("hinge"), nullptr);
    EXPECT_EQ(armature->getSlot("hinge"), nullptr);

    armature->animation().play("closed");
    EXPECT_EQ(loot->display(), nullptr);
    EXPECT_EQ(armature->display().numChildren(), 1);
    EXPECT_EQ(lid->display()->getBounds(&armature->display()), Rectangle(94, 0, 20, 10));
    EXPECT_EQ(lid->display()->alpha(), 0.5);
    EXPECT_EQ(lid->display()->blendMode(), BlendMode::Add);

    DisplayObject* firstLid = lid->display();
    armature->animation().play("open");
    EXPECT_NE(lid->display(), firstLid);
    EXPECT_EQ(firstLid->parent(), nullptr);
    Rectangle lootBox = loot->display()->getBounds(&armature->display());
    EXPECT_NEAR(lootBox.center().x, 100, 1e-9);
    EXPECT_NEAR(lootBox.center().y, 50, 1e-9);
    EXPECT_NEAR(loot->rotation(), std::numbers::pi / 2, 1e-9);
    EXPECT_EQ(lid->scaleX(), 2);
    // Drawn in the order of the slots, whichever came last.
    EXPECT_EQ(armature->display().getChildIndex(loot->display()), 0);
}

TEST_F(SlotTest, ADisplaySetByCodeStaysWhileItIsHidden)
{
    armature->animation().play("closed");
    auto icon = make<Quad>(10, 10);
    loot->setDisplay(icon);
    EXPECT_EQ(loot->display(), icon.get());
    EXPECT_EQ(icon->parent(), nullptr);

    armature->animation().play("open");
    EXPECT_EQ(icon->parent(), &armature->display());
    EXPECT_EQ(icon->localToGlobal({0, 0}), Point(100, 50));
    EXPECT_EQ(armature->display().getChildIndex(icon.get()), 0);

    armature->animation().play("closed");
    EXPECT_EQ(icon->parent(), nullptr);
    EXPECT_EQ(loot->display(), icon.get());

    armature->animation().play("open");
    loot->setDisplay(nullptr);
    armature->advanceTime(0.3);
    EXPECT_EQ(loot->display(), nullptr);
    EXPECT_EQ(armature->display().numChildren(), 1);
}

TEST_F(SlotTest, APictureThatComesMayStartALabelWithoutIt)
{
    parseLabels(R"({"name": "on", "seconds": 1}, {"name": "off", "seconds": 1,
                     "pictures": {"0": [[0, "linear", -1]]}})");
    armature = build("piece", 0);
    armature->animation().play("off");
    stage().addChild(armature->display());
    Slot& body = armature->slots()[0];
    body.displayList()[0].display->addEventListener(DisplayObject::ADDED_TO_STAGE,
                                                    Callback([&] { armature->animation().play("off"); }));
    armature->animation().play("on");
    EXPECT_EQ(armature->animation().lastState()->name(), "off");
    EXPECT_EQ(body.display(), nullptr);
    EXPECT_EQ(armature->display().numChildren(), 0);
}

TEST_F(SlotTest, WhatTheGameSetsIsLeftAlone)
{
    armature->animation().play("open");
    auto& image = dynamic_cast<Image&>(*loot->display());
    image.setVisible(false);
    image.setTouchable(false);
    image.setColor(0x123456);
    Ref<Quad> sparks = armature->display().addChild(make<Quad>(1, 1));
    for (const char* label : {"closed", "open"}) {
        armature->animation().play(label);
        armature->advanceTime(0.1);
    }
    EXPECT_EQ(loot->display(), &image);
    EXPECT_FALSE(image.visible());
    EXPECT_FALSE(image.touchable());
    EXPECT_EQ(image.color(), 0x123456);
    EXPECT_EQ(armature->display().getChildIndex(sparks.get()), 2);
}

TEST_F(SlotTest, ArmaturesOfOneRecordDontDisturbEachOther)
{
    Ref<Armature> other = build("chest");
    Ref<Armature> paused = build("chest");
    for (Armature* each : {armature.get(), other.get(), paused.get()})
        each->animation().play("open");
    other->getSlot("loot")->setDisplay(make<Quad>(1, 1));
    paused->animation().stop();
    armature->animation().play("closed");
    for (Armature* each : {armature.get(), other.get(), paused.get()})
        each->advanceTime(0.1);
    EXPECT_EQ(loot->display(), nullptr);
    EXPECT_EQ(other->getSlot("loot")->display()->parent(), &other->display());
    EXPECT_TRUE(dynamic_cast<Image*>(paused->getSlot("loot")->display()));
    EXPECT_EQ(paused->animation().lastState()->currentTime(), 0);
}

TEST_F(SlotTest, AStandingPoseLeavesTheScreenAsItIs)
{
    parse("idle", R"({"name": "breath", "bones": [{"name": "b"}],
                      "slots": [{"name": "b", "bone": 0, "pictures": [{"name": "a"}]}],
                      "labels": [{"name": "cur", "seconds": 1, "plays": 0, "bones": {"0": {"scale":
                          [[0, "linear", 1], [0.5, "linear", 1], [1, "linear", 2]]}}}]})");
    Ref<Armature> breath = build("breath");
    breath->animation().play("cur");
    uint64_t before = PictureChanges::total();
    for (int i = 0; i < 10; ++i)
        breath->advanceTime(0.04);
    EXPECT_EQ(PictureChanges::total(), before);
    breath->advanceTime(0.4);
    EXPECT_NE(PictureChanges::total(), before);
}

}
