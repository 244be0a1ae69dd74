#include "art/tool/Fault.h"
#include "art/tool/SkeletalSet.h"
#include "art/tool/Sources.h"
#include "art/tool/SymbolPack.h"
#include "platform/skeleton/DataKeys.h"

#include <gtest/gtest.h>

#include <cmath>
#include <fstream>

namespace quenbrook::art {
namespace {

namespace fs = std::filesystem;

// A folder of art that a test writes.
class ArtTool : public testing::Test {
protected:
    void SetUp() override
    {
        folder = fs::temp_directory_path() /
                 ("art-" + std::string(testing::UnitTest::GetInstance()->current_test_info()->name()));
        fs::remove_all(folder);
        fs::create_directories(folder);
    }
    void TearDown() override { fs::remove_all(folder); }

    void write(const std::string& name, const std::string& text) { std::ofstream(folder / name) << text; }
    void writeSvg(const std::string& name, const std::string& inside, const std::string& attributes = "")
    {
        write(name, "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 100 100\" " + attributes + ">" +
                        inside + "</svg>");
    }

    fs::path folder;
};

Value recordNamed(const Value& records, const std::string& name)
{
    for (const Value& record : records.values())
        if (record["libraryName"].toText() == name)
            return record;
    return {};
}

TEST_F(ArtTool, ALayoutBecomesRecordsThatCodeCanReach)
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
    findSymbols({folder});
    SymbolPack pack(folder, 2);
    pack.read();

    Value items = recordNamed(pack.symbols(), "panel")["frames"][0]["items"];
    ASSERT_EQ(items.size(), 5u);
    EXPECT_EQ(items[0]["path"].toText(), "stretchy");
    EXPECT_EQ(items[0]["matrix"]["a"].toReal(), 3);
    EXPECT_EQ(items[0]["matrix"]["ty"].toReal(), 6);

    EXPECT_EQ(items[1]["name"].toText(), "title");
    EXPECT_EQ(items[1]["matrix"]["tx"].toReal(), 11);
    EXPECT_EQ(items[1]["fillColor"].toInt(), 0x00FF00);
    EXPECT_EQ(items[1]["filters"][0]["blurX"].toReal(), 2);

    EXPECT_EQ(items[2]["type"].toText(), "button");
    EXPECT_EQ(items[2]["alpha"].toReal(), 0.5);
    Value circle = recordNamed(pack.symbols(), items[2]["path"].toText())["frames"][0]["items"][0];
    // Cut outwards to whole units.
    EXPECT_EQ(circle["matrix"]["tx"].toReal(), -6);
    EXPECT_EQ(recordNamed(pack.symbols(), "panel/icon")["frames"][0]["items"].size(), 0u);

    // It shows nothing, but takes its room.
    EXPECT_EQ(items[4]["alpha"].toReal(), 0);
    EXPECT_EQ(items[4]["matrix"]["a"].toReal(), 30);
    EXPECT_EQ(recordNamed(pack.symbols(), "stretchy")["rect"]["width"].toInt(), 40);
}

TEST_F(ArtTool, AMotionBecomesBonesSlotsAndLabels)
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
    EXPECT_NEAR(body[Keys::X].toReal(), 50, 1e-6);
    EXPECT_NEAR(body[Keys::Y].toReal(), 50, 1e-6);
    EXPECT_NEAR(body[Keys::TURN].toReal(), std::acos(0), 1e-6);
    // The arm's place counts from the body's pivot.
    EXPECT_EQ(toy[Keys::BONES][2][Keys::X].toReal(), -10);
    EXPECT_EQ(toy[Keys::SLOTS].size(), 3u);
    EXPECT_EQ(toy[Keys::SLOTS][0][Keys::PICTURES][0][Keys::X].toReal(), 10);

    Value idle = toy[Keys::LABELS][0], hit = toy[Keys::LABELS][1];
    EXPECT_EQ(idle[Keys::PLAYS].toInt(), 0);
    EXPECT_EQ(idle[Keys::BONES][2][Keys::TURN][1][1].toText(), "backOut(3)");
    EXPECT_NEAR(idle[Keys::BONES][2][Keys::TURN][1][2].toReal(), std::acos(-1), 1e-6);
    EXPECT_EQ(hit[Keys::PLAYS].toInt(), 1);
    EXPECT_EQ(hit[Keys::BONES][0][Keys::SCALE][1][3].toReal(), 0.8);
}

TEST_F(ArtTool, FaultsNameTheFileAndWhatIsWrong)
{
    const struct {
        std::string motion;
        std::string message;
    } cases[] = {
        {"idle 1\n  leg turn 0:0\n", "there is no bone \"leg\""},
        {"idle 1\n  body turn 0:0 2:1\n", "line 2: 2:1 comes too late"},
        {"idle 1\n  body turn 0:0 1:1 swiftly\n", "unknown easing \"swiftly\""},
    };
    writeSvg("toy.svg", "<g data-name=\"body\"><rect width=\"9\" height=\"9\"/></g>");
    for (const auto& [motion, message] : cases) {
        write("toy.motion", motion);
        try {
            SkeletalSet(folder, 1).read();
            ADD_FAILURE() << "accepted: " << motion;
        } catch (const Fault& fault) {
            EXPECT_NE(std::string(fault.what()).find("toy.svg"), std::string::npos) << fault.what();
            EXPECT_NE(std::string(fault.what()).find(message), std::string::npos) << fault.what();
        }
    }
}

}
}
