#pragma once

#include "platform/base/Value.h"

#include <string_view>

namespace quenbrook::server {

struct Call;

// The reminders that there are, as the player has chosen them.
void tellNotifications(Call& call, const Value& user);
// "3:1|5:0" by kind, and "10:21" for the hours. What makes no sense changes nothing.
void chooseNotifications(Call& call, std::string_view kinds, std::string_view hours);

}
