#pragma once

#include "tests/buttons/Customer.h"

namespace quenbrook {

constexpr int BAKERY = 1;

// The window before a level: of a place, or of a dipling.
Clip& enterWindow(Customer& at, int place);
Clip& meetDipling(Customer& at);
// From there to the board. Answers what it said to cost.
Bag play(Customer& at);
// In the window after the last move, of a level or a duel, or after a bomb that wants more time.
Deal buyMovesAndBoost(Customer& at, bool isTime = false);
// These throw unless the board gets what an advert promised there.
void watchForMoves(Customer& at);
void expectBoost(Customer& at, const Item& boost);
// The start boost whose picture this part shows.
Item& boostOn(const DisplayObjectContainer& part);

// All buttons that take or give something, by where they are.
std::vector<Button> bankButtons();
std::vector<Button> boardButtons();
std::vector<Button> dailyButtons();
std::vector<Button> duelButtons();
std::vector<Button> guestButtons();
std::vector<Button> guildButtons();
std::vector<Button> helpButtons();
std::vector<Button> iosButtons();
std::vector<Button> levelButtons();
std::vector<Button> moneyButtons();
std::vector<Button> offerButtons();
std::vector<Button> questButtons();
std::vector<Button> raceButtons();
std::vector<Button> shopButtons();

}
