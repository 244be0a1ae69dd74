#pragma once

#include "platform/base/Value.h"

#include <string>

namespace quenbrook::server {

struct Call;

// Twelve different tasks, from which the members of a community take theirs. A slot is a task of `race_tasks`
// and the time `tm` from which it can be taken.

void layOutBoard(Call& call, const Value& community);
// Another task in the place of one that is gone. It rests first.
void renewSlot(Call& call, const Value& community, int league, const std::string& slot);
// At the start: after a clock that was ahead. False when nothing had to change.
bool bringBoardToPresent(Call& call, const Value& community, int league);
// In gems.
int priceToOpen(const Call& call, const Value& slot, int league);

}
