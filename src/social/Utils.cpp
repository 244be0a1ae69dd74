#include "social/Utils.h"

#include "platform/base/Text.h"
#include "platform/data/Digest.h"

#include <algorithm>

namespace quenbrook::social {

std::string Utils::generateSignature(const Value& variables, const std::string& key)
{
    std::vector<std::string> pairs;
    for (const auto& [name, value] : variables.entries())
        pairs.push_back(name + "=" + value.toText());
    // Whole pairs, not names: "t2=" stands before "t=".
    std::ranges::sort(pairs, [](const auto& a, const auto& b) { return compareUnits(a, b) < 0; });
    return Digest::md5OfUnits(join(pairs, "") + key);
}

}
