#pragma once

#include "platform/base/Bytes.h"

#include <map>
#include <string>
#include <string_view>

namespace quenbrook::server {

using Variables = std::map<std::string, std::string>;

struct Request {
    // Without the leading "/".
    std::string path;
    // As the client calls this server, with its port.
    std::string host;
    Variables query;
    Bytes body;

    // One of the query, "" where it wasn't sent.
    std::string variable(std::string_view name) const;
};

// Clients encode queries and forms differently: "+" stays "+" in the one and is a blank in the other.
Variables readQuery(std::string_view text);
Variables readForm(std::string_view text);

// Of all variables but `sig`.
std::string signatureOf(const Variables& query, std::string_view key);

}
