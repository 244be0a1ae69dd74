#pragma once

#include "platform/display/BitmapFont.h"

#include <string_view>

namespace quenbrook {

// At size 10 each letter is 10 wide and each line 12 high; "i" is 4 wide.
Ref<BitmapFont> fixedFont(std::string_view missing = "");

}
