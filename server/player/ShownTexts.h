#pragma once

#include <string>
#include <string_view>

namespace quenbrook::server {

// What players write for others to read: at most so many signs in one line. "" when nobody would see
// anything.
std::string lineOf(std::string_view text, size_t longest);

// Of a player
std::string nameOf(std::string_view text);
// An address. None when it is too long, since a part of it would lead elsewhere.
std::string pictureOf(std::string_view address);

}
