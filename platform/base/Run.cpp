/*
 * Keeps a pointer to the innermost run and, in each run, the state that PerRun makes there. Scopes
 * nest: a new one remembers the one before it and brings it back when it ends, so they must end in
 * reverse order. Errors and log lines go to the current run's handlers, or to stderr without a run
 * or a handler.
 */
#include "platform/base/Run.h"

#include <cstdio>
#include <stdexcept>

namespace quenbrook {

namespace {

RunScope* present = nullptr;

std::string textOf(std::exception_ptr error)
{
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "unknown error";
    }
}

}

RunScope::RunScope() : outer(present)
{
    present = this;
}

RunScope::~RunScope()
{
    // One by one, since ending one may still ask for those made before it.
    while (!inOrder.empty()) {
        std::unique_ptr<Slot> last = std::move(inOrder.back());
        inOrder.pop_back();
        Slot* raw = last.get();
        last.reset();
        // Cleared after the destructor, so that code in it still finds its own slot. State asked
        // for again later is made anew, joins inOrder and is ended by this same loop.
        for (Slot*& entry : slots)
            if (entry == raw)
                entry = nullptr;
    }
    present = outer;
}

RunScope& RunScope::current()
{
    if (!present)
        throw std::logic_error("no run of the application exists");
    return *present;
}

bool RunScope::exists()
{
    return present != nullptr;
}

size_t RunScope::newSlotNumber()
{
    static size_t next = 0;
    return next++;
}

RunScope::Slot*& RunScope::slot(size_t number)
{
    // Slots are numbered across the process, so a run may meet a number past its end. Null means
    // not yet made.
    if (number >= slots.size())
        slots.resize(number + 1, nullptr);
    return slots[number];
}

void RunScope::own(std::unique_ptr<Slot> made)
{
    inOrder.push_back(std::move(made));
}

void reportError(std::exception_ptr error)
{
    if (RunScope::exists() && RunScope::current().onError)
        RunScope::current().onError(error);
    else
        std::fprintf(stderr, "uncaught error: %s\n", textOf(error).c_str());
}

void logLine(const std::string& line)
{
    if (RunScope::exists() && RunScope::current().onLogLine)
        RunScope::current().onLogLine(line);
    else
        std::fprintf(stderr, "%s\n", line.c_str());
}

}
