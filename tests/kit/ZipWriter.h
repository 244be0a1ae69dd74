#pragma once

#include "platform/base/Bytes.h"

#include <map>
#include <string>

namespace quenbrook {

// An archive of these files by path.
Bytes zipOf(const std::map<std::string, std::string>& files);

}
