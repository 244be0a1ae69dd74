#pragma once

#include "platform/base/Value.h"

#include <string>

namespace quenbrook::server {

struct Call;

// By a part of the name, or one by "#" and its id; without a text those that suit the player. The best come
// first: {id: {nm, img, cnt, tp, ind, mLang, mCountry, mLevel}}.
Value findCommunities(Call& call, const std::string& text, const std::string& language);

}
