#include "platform/runtime/Runtime.h"

#include <stdexcept>

namespace quenbrook {

namespace {

Runtime* present = nullptr;

}

Runtime::Runtime(std::unique_ptr<Clock> clock)
    : outer(present),
      time(std::move(clock)),
      turns(std::make_unique<Loop>(*time)),
      run(std::make_unique<RunScope>())
{
    present = this;
}

Runtime::~Runtime()
{
    // What belongs to the run may still ask for the loop and the clock while it ends.
    turns->clear();
    run.reset();
    present = outer;
}

Runtime& Runtime::current()
{
    if (!present)
        throw std::logic_error("no runtime exists");
    return *present;
}

bool Runtime::exists()
{
    return present != nullptr;
}

}
