#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

struct Call;

// Places of adverts that pay a reward a second time.
constexpr int DOUBLE_WIN = 12;
constexpr int DOUBLE_QUEST = 16;
constexpr int DOUBLE_FIGHT = 18;
// This one's energy is drunk on the spot.
constexpr int FOR_ENERGY = 6;

// Each day brings new ones, the player's first none.
void renewAdverts(Call& call);
// It lasts until the first login 20 hours after the player came. Nothing is sold before.
bool isFirstDay(const Call& call);
// Those between levels end for who has paid.
void stopBreaks(Call& call);
// For what the player was just paid for: a place, a quest or a dipling. Only coins and experience double.
void offerDoubling(Call& call, int advert, int subject, const Value& prize);
// Pays for an advert that was watched. False when there is none left.
bool payAdvert(Call& call, int advert, int subject);

}
