/*
 * Feeds small SVG and motion sources to the readers and checks the records, bones and labels that
 * come out, then the messages for sources that are wrong. Layouts go through findSymbols and then
 * SymbolPack, toys through SkeletalSet alone; in both, read does the work and the result is looked
 * up afterwards. Expected numbers follow from the transforms and sizes written in the sources.
 */
#include "art/tool/Sources.h"
#include "art/tool/Fault.h"
#include "art/tool/SkeletalSet.h"
#include "art/tool/SymbolPack.h"
#include "platform/skeleton/DataKeys.h"
#include "tests/art/ArtTest.h"

#include <cmath>
#include <functional>

namespace quenbrook::art {
namespace {

// Searches in order and gives the first match. An unknown name gives an empty Value, so a missing
// record shows up as a failed comparison in the test.
Value recordNamed(const Value& records, const std::string& name)
{
    for (const Value& record : records.values())
        if (record["libraryName"].toText() == name)
            return record;
    return {};
}

TEST_F(ArtTest, ALayoutBecomesRecordsThatCodeCanReach)
{
    writeSvg("stretchy.svg", R"svg(<rect width="100" height="100" rx="20" fill="#f00"/>)svg",
             R"svg(data-scale9="30 30 40 40")svg");
    writeSvg("panel.svg", R"svg(
        <g data-use="stretchy" data-size="300 200" transform="translate(5 6)"/>
        <g fill="#00ff00" transform="translate(10 0)">
            <text data-name="title" data-box="1 2 80 30" font-size="20" stroke="#123456" stroke-width="4">x</text></g>
        <g data-name="ok" data-kind="button" transform="translate(50 60)" opacity=".5">
            <circle cx="5" cy="5" r="10.2" fill="#00f"/></g>
        <g data-name="icon" data-empty=""/>
        <rect x="3" y="4" width="60" height="20" opacity="0"/>)svg");
    // Comes before read, because panel.svg refers to stretchy by name.
    findSymbols({folder});
    SymbolPack pack(folder, 2);
    pack.read();

    Value items = recordNamed(pack.symbols(), "panel")["frames"][0]["items"];
    ASSERT_EQ(items.size(), 5u);
    EXPECT_EQ(items[0]["path"].toText(), "stretchy");
    // The symbol is 100 wide and is asked to be 300, so it is stretched by 300 / 100 = 3.
    EXPECT_EQ(items[0]["matrix"]["a"].toReal(), 3);
    EXPECT_EQ(items[0]["matrix"]["ty"].toReal(), 6);

    EXPECT_EQ(items[1]["name"].toText(), "title");
    // The group's shift of 10 and the box's left edge of 1 add up to 11. The colour below is
    // inherited from the same group.
    EXPECT_EQ(items[1]["matrix"]["tx"].toReal(), 11);
    EXPECT_EQ(items[1]["fillColor"].toInt(), 0x00FF00);
    // Half of the stroke width of 4, as a stroke lies half outside the outline.
    EXPECT_EQ(items[1]["filters"][0]["blurX"].toReal(), 2);

    EXPECT_EQ(items[2]["type"].toText(), "button");
    EXPECT_EQ(items[2]["alpha"].toReal(), 0.5);
    Value circle = recordNamed(pack.symbols(), items[2]["path"].toText())["frames"][0]["items"][0];
    // Cut outwards to whole units.
    EXPECT_EQ(circle["matrix"]["tx"].toReal(), -6);
    // A child marked with data-empty still gets a record of its own, named after its parent and
    // itself, so that code can find it.
    EXPECT_EQ(recordNamed(pack.symbols(), "panel/icon")["frames"][0]["items"].size(), 0u);

    // It shows nothing, but takes its room.
    EXPECT_EQ(items[4]["alpha"].toReal(), 0);
    EXPECT_EQ(items[4]["matrix"]["a"].toReal(), 30);
    // The third number of data-scale9 is the width of the middle part.
    EXPECT_EQ(recordNamed(pack.symbols(), "stretchy")["rect"]["width"].toInt(), 40);
}

TEST_F(ArtTest, AMotionBecomesBonesSlotsAndLabels)
{
    writeSvg("toy.svg", R"svg(
        <g data-name="body" transform="translate(50 40) rotate(90)" data-pivot="10 0">
            <rect width="20" height="10" fill="#f00"/>
            <g data-name="arm1"><rect width="4" height="4" fill="#0f0"/></g></g>
        <g data-name="face" data-empty=""/>)svg");
    write("toy.motion", "idle 1.5 loop\n"
                        "  arm*  turn 0:0 0.5:180 backOut(3)\n"
                        "hit 0.3\n"
                        "  .  scale 0:1 0.3:1.2,0.8\n");
    SkeletalSet set(folder, 1);
    set.read();

    using Keys = SkeletonKeys;
    Value toy = set.data()[Keys::ARMATURE][0];
    Value body = toy[Keys::BONES][1];
    // The bone sits at its pivot: (10, 0) turned by 90 degrees is (0, 10), and moved by (50, 40)
    // it is (50, 50).
    EXPECT_NEAR(body[Keys::X].toReal(), 50, 1e-6);
    EXPECT_NEAR(body[Keys::Y].toReal(), 50, 1e-6);
    EXPECT_NEAR(body[Keys::TURN].toReal(), std::acos(0), 1e-6);
    // The arm's place counts from the body's pivot.
    EXPECT_EQ(toy[Keys::BONES][2][Keys::X].toReal(), -10);
    EXPECT_EQ(toy[Keys::SLOTS].size(), 3u);
    EXPECT_EQ(toy[Keys::SLOTS][0][Keys::PICTURES][0][Keys::X].toReal(),
              10 + SkeletalSet::CLEAR_EDGE);

    Value idle = toy[Keys::LABELS][0], hit = toy[Keys::LABELS][1];
    // A label with loop has 0 plays, which stands for no end; one without it has 1.
    EXPECT_EQ(idle[Keys::PLAYS].toInt(), 0);
    // The pattern arm* has found arm1. The label's bones are numbered like those of the toy, so
    // its track is at 2 although no other bone moves. In a key, the easing is at 1 and the values
    // start at 2, angles in radians: 180 degrees become pi.
    EXPECT_EQ(idle[Keys::BONES][2][Keys::TURN][1][1].toText(), "backOut(3)");
    EXPECT_NEAR(idle[Keys::BONES][2][Keys::TURN][1][2].toReal(), std::acos(-1), 1e-6);
    EXPECT_EQ(hit[Keys::PLAYS].toInt(), 1);
    // The bone "." is the first one, and its scale has two values, 1.2 at 2 and 0.8 at 3.
    EXPECT_EQ(hit[Keys::BONES][0][Keys::SCALE][1][3].toReal(), 0.8);
}

// What is said about a source that can't be packed.
std::string faultOf(const std::function<void()>& work)
{
    // Catches Fault alone; an exception of another type goes on and fails the test.
    try {
        work();
    } catch (const Fault& fault) {
        return fault.what();
    }
    // Matches none of the expected messages, so a source that is wrongly accepted fails its case
    // and says so.
    return "nothing";
}

TEST_F(ArtTest, FaultsNameTheFileAndWhatIsWrong)
{
    const struct {
        std::string file;
        std::string content;
        std::string message;
    } cases[] = {
        {"toy.motion", "idle 1\n  leg turn 0:0\n", "toy.svg: idle: there is no bone \"leg\""},
        {"toy.motion", "idle 1\n  body turn 0:0 2:1\n", "toy.svg: toy.motion, line 2: 2:1 comes too late"},
        {"toy.motion", "idle 1\n  body turn 0:0 1:1 fast\n", "toy.motion, line 2: unknown easing \"fast\""},
        {"bag.svg", "<g data-name=\"x\"/>", "bag.svg: code can't reach a child called \"x\""},
        {"bag.svg", "<g data-nmae=\"icon\"/>", "bag.svg: the attribute data-nmae is unknown"},
        {"bag.svg", "<g data-use=\"gone\"/>", "bag.svg: there is no symbol \"gone\""},
        {"bag.svg", "<g data-anim=\"gone\"/>", "bag.svg: there is no animation \"gone\""},
        {"bag.svg", "<text data-box=\"0 0 9\">a</text>", "bag.svg: data-box=\"0 0 9\" should be 4 numbers"},
        {"bag.svg", "<image href=\"gone.svg\"/>", "gone.svg, which can't be read"},
        {"bag.svg", "<g", "bag.svg: it is no XML"},
    };
    // Written once for the toy cases, which replace just the motion beside it. Layouts live in
    // another folder, so that neither reader meets the other's sources.
    writeSvg("toys/toy.svg", "<g data-name=\"body\"><rect width=\"9\" height=\"9\"/></g>");
    for (const auto& [file, content, message] : cases) {
        std::string fault;
        if (file == "toy.motion") {
            write("toys/" + file, content);
            fault = faultOf([&] { SkeletalSet(folder / "toys", 1).read(); });
        } else {
            writeSvg("layouts/" + file, content);
            // Stands outside faultOf, so it has to get through even the broken sources, such as
            // the one that is no XML. The fault must come from read.
            findSymbols({folder / "layouts"});
            fault = faultOf([&] { SymbolPack(folder / "layouts", 1).read(); });
        }
        // Looks for the message anywhere in the text, since more may stand before or after it.
        EXPECT_NE(fault.find(message), std::string::npos) << content << " gives " << fault;
    }
}

}
}
