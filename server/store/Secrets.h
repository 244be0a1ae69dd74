#pragma once

#include <string>
#include <string_view>

namespace quenbrook::server {

// A key that nobody can guess.
std::string newSecret();
// How a key is kept: enough to recognise it, useless to who reads the database.
std::string hashOfSecret(std::string_view secret);

}
