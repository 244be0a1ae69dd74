#pragma once

#include <string>

namespace quenbrook {

// Whether a numeric address, IPv4 or IPv6, lies on this machine, in its own network or nowhere at all.
bool isPrivateAddress(const std::string& address);

}
