#pragma once

#include <string>

namespace quenbrook {

// "" when it isn't set.
std::string environment(const char* name);
// Where programs keep what is this user's.
std::string userDataFolder();

}
