#pragma once

#include <string>
#include <string_view>

namespace quenbrook::server {

// A key that nobody can guess.
std::string newSecret();
// One that people type within minutes: eight signs that can't be mistaken for each other, "ABCD-EFGH".
std::string newTypedSecret();
// What was typed, as it would have been made: the case, blanks and the dash don't count.
std::string asTypedSecret(std::string_view typed);
// How a key is kept: enough to recognise it, useless to who reads the database.
std::string hashOfSecret(std::string_view secret);

}
