#include "platform/data/Json.h"
#include "tests/skeleton/SkeletonTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

namespace {

std::string pictureOf(const std::string& name, const std::string& picture)
{
    return R"({"name": ")" + name + R"(", "bones": [{"name": "b"}],
               "slots": [{"name": "s", "bone": 0, "pictures": [)" +
           picture + R"(]}],
               "labels": [{"name": "cur", "seconds": 0.1, "plays": 1}]})";
}

class FactoryTest : public SkeletonTest {
protected:
    FactoryTest()
    {
        runtime->scope().onLogLine = [this](const std::string& line) { lines.push_back(line); };
    }

    std::vector<std::string> lines;
};

TEST_F(FactoryTest, NestedArmaturesMayComeLaterAndAdvanceWithTheirHost)
{
    parse("S_0", pictureOf("host", R"({"armature": "wheel"})"));
    EXPECT_NE(factory.buildArmature("host"), nullptr);
    EXPECT_THAT(lines, ElementsAre(HasSubstr("wheel")));

    parse("S_1", pictureOf("wheel", R"({"name": "b"})"));
    Ref<Armature> host = build("host");
    const SlotPicture& inner = host->slots()[0].displayList().at(0);
    EXPECT_EQ(host->slots()[0].display(), &inner.armature->display());
    listen(*host, "host");
    listen(*inner.armature, "wheel");
    host->animation().play("cur");
    host->advanceTime(0.2);
    EXPECT_THAT(told, UnorderedElementsAre("host complete", "wheel complete"));

    host->dispose();
    EXPECT_TRUE(inner.armature->isDisposed());
}

TEST_F(FactoryTest, DataStaysWithTheArmaturesThatWereBuiltFromIt)
{
    parse("S_0", pictureOf("bird", R"({"name": "a"})"));
    Ref<Armature> old = build("bird");
    factory.removeDataSet("S_0");
    factory.removeAtlas("S_0");
    EXPECT_EQ(factory.buildArmature("bird"), nullptr);
    EXPECT_EQ(factory.getArmatureData("bird"), nullptr);

    parse("S_0", pictureOf("bird", R"({"name": "b"}, {"name": "c"})"));
    old->animation().play("cur");
    old->advanceTime(0.05);
    EXPECT_EQ(old->slots()[0].displayList().size(), 1u);
    EXPECT_EQ(build("bird")->slots()[0].displayList().size(), 2u);
}

TEST_F(FactoryTest, BrokenDataIsLoggedAndLeftOut)
{
    factory.parse(Value());
    factory.parse("text");
    lines.clear();
    parse("S", pictureOf("whole", R"({"name": "a"})") + R"(,
        {"name": "orphan", "bones": [{"name": "b", "parent": 0}]},
        {"name": "homeless", "slots": [{"name": "s", "bone": 3}]},
        {"name": "odd", "bones": [{"name": "b"}], "labels": [{"name": "cur", "bones": {"0": {"move": [[0, "wobble", 1]]}}}]},
        {"name": "endless", "bones": [{"name": "b"}], "slots": [{"name": "s", "bone": 0, "pictures": [{"armature": "endless"}]}]})");
    EXPECT_THAT(lines, ElementsAre(HasSubstr("orphan"), HasSubstr("homeless"), HasSubstr("wobble")));
    EXPECT_NE(build("whole"), nullptr);
    EXPECT_EQ(build("endless")->slots()[0].display(), nullptr);
    EXPECT_EQ(factory.buildArmature("odd"), nullptr);
}

}
