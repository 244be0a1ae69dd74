#pragma once

#include "platform/base/Value.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace quenbrook::server {

class Player;
class Content;
class Store;
struct Call;

// Some players are made up, so that nobody plays alone. They have no record and no device.
bool isMadeUp(const Call& call, int64_t player);

// What others see of a player: {uid, fn, ln, ava, level}. None for who has never played.
Value cardOf(Store& store, const Content& content, int64_t player);
Value cardOf(const Call& call, int64_t player);
// {uid: card}
Value cardsOf(Store& store, const Content& content, const std::vector<int64_t>& players);

// Changes a player, whoever it is. Who didn't ask for it is told at once.
void changePlayer(Call& call, int64_t player, const std::function<void(Player&, Value reply)>& change);

// By which a player is found, in six signs. 0 for a code that nobody can have.
std::string friendCodeOf(int64_t player);
int64_t playerOfCode(std::string_view code);

}
