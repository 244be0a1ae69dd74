#pragma once

#include "tests/buttons/Customer.h"

namespace quenbrook {

// In the window after the last move, of a level or a duel.
Deal buyMovesAndBoost(Customer& at);

// All buttons that take or give something, by where they are.
std::vector<Button> bankButtons();
std::vector<Button> boardButtons();
std::vector<Button> duelButtons();
std::vector<Button> guildButtons();
std::vector<Button> iosButtons();
std::vector<Button> levelButtons();
std::vector<Button> offerButtons();
std::vector<Button> questButtons();
std::vector<Button> raceButtons();
std::vector<Button> shopButtons();

}
