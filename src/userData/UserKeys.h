#pragma once

#include "platform/base/Value.h"

namespace quenbrook {

// The player's state names its entries by id behind a colon: "prtl:1", "id:12".
inline int idInKey(const std::string& key)
{
    return Value(key.substr(key.find(':') + 1)).toInt();
}

}
