/*
 * Keeps a queue of callbacks per run and works it off under guarded, so one that throws doesn't
 * stop the rest.
 */
#include "platform/base/Turns.h"

#include "platform/base/Run.h"

#include <vector>

namespace quenbrook {

namespace {

PerRun<std::vector<Callback<>>> waiting;

}

void Turns::later(Callback<> work)
{
    waiting->push_back(std::move(work));
}

void Turns::run()
{
    // Swapped out first, since adding to the list during the loop could move the entry at hand.
    std::vector<Callback<>> due = std::exchange(*waiting, {});
    for (Callback<>& entry : due)
        guarded([&] { fireOnce(entry); });
}

bool Turns::isEmpty()
{
    return waiting->empty();
}

}
