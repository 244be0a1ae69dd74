#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

struct Call;

// What offers pay, and when. Each prize is paid once.

// Whatever waits in the offer: a prize, a chest, a spin of the wheel. Refused when nothing does.
void claim(Call& call, int offer);
// At the start: after a clock that was ahead.
void bringChestsToPresent(Call& call);
// Watched adverts bring some offers on. False for one that has no offer to pay.
bool payOfferAdvert(Call& call, int advert);
// With the first try of a hard level each day. It is paid if that is won.
void promiseForOneTry(Call& call, const Value& level);
void payForOneTry(Call& call);

}
