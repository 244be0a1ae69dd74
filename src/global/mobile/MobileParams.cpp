#include "global/mobile/MobileParams.h"

#include <algorithm>

namespace quenbrook {

Value MobileParams::get(const std::string& name) const
{
    const auto found = dict.find(name);
    return found == dict.end() ? Value() : found->second;
}

bool MobileParams::check(std::initializer_list<std::string> names) const
{
    return std::ranges::all_of(names, [this](const std::string& name) { return get(name).isPresent(); });
}

}
