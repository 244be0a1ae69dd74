#include "tests/skeleton/SkeletonTest.h"

#include "platform/data/Json.h"

namespace quenbrook {

void SkeletonTest::parse(const std::string& set, const std::string& armatures)
{
    factory.parse(*Json::parse(R"({"name": ")" + set + R"(", "armature": [)" + armatures + "]}"));
    factory.addAtlas(factory.parseAtlas(*Json::parse(R"({"name": "sheet", "SubTexture": [
                         {"name": "a", "x": 0, "y": 0, "width": 10, "height": 10},
                         {"name": "b", "x": 10, "y": 0, "width": 10, "height": 10},
                         {"name": "c", "x": 20, "y": 0, "width": 10, "height": 10},
                         {"name": "d", "x": 30, "y": 0, "width": 10, "height": 10}]})"),
                                        Texture::fromColor(40, 10, 0xFF0000)),
                     set);
}

void SkeletonTest::parseLabels(const std::string& labels)
{
    parse("test", R"({"name": "piece", "bones": [{"name": "body"}],
                      "slots": [{"name": "body", "bone": 0, "pictures": [{"name": "a"}, {"name": "b"}]}],
                      "labels": [)" +
                      labels + "]}");
}

Ref<Armature> SkeletonTest::build(const std::string& name, double cacheFrameRate)
{
    Ref<Armature> armature = factory.buildArmature(name);
    armature->setCacheFrameRate(cacheFrameRate);
    return armature;
}

void SkeletonTest::listen(Armature& armature, const std::string& name)
{
    for (auto [type, word] :
         {std::pair(Animation::COMPLETE, " complete"), {Animation::LOOP_COMPLETE, " loop"}})
        armature.display().addEventListener(type,
                                            Callback([this, line = name + word] { told.push_back(line); }));
}

}
