#pragma once

#include "server/store/Database.h"

#include <filesystem>

namespace quenbrook::server {

// Brings all that can still be read in a damaged file into a new database, whose own file is `whole`.
void rescue(const std::filesystem::path& damaged, Database& database, const std::filesystem::path& whole);

}
