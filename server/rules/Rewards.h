#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

struct Call;

// Gives items that the client shows at once.
void giveShown(Call& call, const Value& items);
void giveBundle(Call& call, int bundle);
// What comes by itself flies in from the middle of the screen, whatever stands there.
void giveUnasked(Call& call, const Value& items);
// The client shows them in the window that asked, if the request names one.
void giveWhereAsked(Call& call, const Value& items);
// {item: count} of "1:240|101:1".
Value itemsIn(const Value& text);

// What lies in a chest, 1 to 3: {item: count}. It is not given yet.
Value openChest(Call& call, int chest);

}
