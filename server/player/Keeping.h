#pragma once

#include "platform/base/Value.h"

#include <cstdint>

namespace quenbrook::server {

class Store;

// Keeps a player's record. What others leave there, such as letters and presents, has room of its own, where
// the oldest gives way: nothing that others do may ever refuse what the player does himself.
//
// False when what he did himself has grown beyond all play: nothing is written then.
bool keepPlayer(Store& store, int64_t player, const Value& record);

}
