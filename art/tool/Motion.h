#pragma once

#include "platform/base/Value.h"

#include <filesystem>
#include <string>
#include <vector>

namespace quenbrook::art {

// One line of a motion file: how a property of some bones changes.
struct MotionTrack {
    // A name, or a pattern with * for any letters.
    std::string bones;
    // "move", "turn", "scale", "alpha", "show" or "picture".
    std::string property;
    // As the game reads them: [seconds, easing, value …].
    Value keys;
};

struct MotionLabel {
    std::string name;
    double seconds = 0;
    // 0: endless
    int plays = 1;
    std::vector<MotionTrack> tracks;
};

std::vector<MotionLabel> readMotion(const std::filesystem::path& file);

// A pattern never means the whole, whose name is ".".
bool matches(const std::string& pattern, const std::string& bone);

}
