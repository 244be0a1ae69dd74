#pragma once

#include "platform/base/Value.h"

#include <string>

namespace quenbrook::server {

struct Call;

// Somebody whom the player knows from a network, as his friends see him; none for who doesn't play.
Value friendRecord(const Call& call, const std::string& uid);

}
