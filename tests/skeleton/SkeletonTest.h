#pragma once

#include "platform/skeleton/ArmatureFactory.h"
#include "tests/kit/ScreenTest.h"

namespace quenbrook {

// Armatures from small data written as JSON, and a log of what they report.
class SkeletonTest : public ScreenTest {
protected:
    // A set of armatures, each given as JSON, with an atlas of four pictures of 10 × 10: a, b, c, d.
    void parse(const std::string& set, const std::string& armatures);
    // One bone "body" with a slot of the same name that shows "a".
    void parseLabels(const std::string& labels);

    Ref<Armature> build(const std::string& name, double cacheFrameRate = 24);
    // Logs "NAME complete" and "NAME loop".
    void listen(Armature& armature, const std::string& name);
    std::vector<std::string> takeTold() { return std::exchange(told, {}); }

    ArmatureFactory factory;
    std::vector<std::string> told;
};

}
