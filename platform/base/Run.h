#pragma once

#include <cstddef>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace quenbrook {

// Everything that belongs to one run of the application. A test can start the application twice in one
// process: the second run finds nothing of the first.
class RunScope {
public:
    RunScope();
    ~RunScope();
    RunScope(const RunScope&) = delete;
    RunScope& operator=(const RunScope&) = delete;

    static RunScope& current();
    static bool exists();

    // Where exceptions of guarded handlers go. Without one they are printed to the error output.
    std::function<void(std::exception_ptr)> onError;
    // Where the platform's own log lines go. Without one they are printed to the error output.
    std::function<void(const std::string&)> onLogLine;

private:
    template <typename T>
    friend class PerRun;

    struct Slot {
        virtual ~Slot() = default;
    };

    static size_t newSlotNumber();
    Slot*& slot(size_t number);
    void own(std::unique_ptr<Slot> made);

    RunScope* outer;
    std::vector<Slot*> slots;
    std::vector<std::unique_ptr<Slot>> inOrder;
};

// Class-wide state: made on first use in a run, ended with the run in reverse order.
template <typename T>
class PerRun {
public:
    PerRun() : PerRun([] { return T(); }) {}
    explicit PerRun(T (*initial)()) : initial(initial), number(RunScope::newSlotNumber()) {}

    T& get() const
    {
        RunScope& run = RunScope::current();
        if (RunScope::Slot* present = run.slot(number))
            return static_cast<Held*>(present)->value;
        auto held = std::make_unique<Held>(initial());
        Held* raw = held.get();
        run.slot(number) = raw;
        run.own(std::move(held));
        return raw->value;
    }
    T& operator*() const { return get(); }
    T* operator->() const { return &get(); }

private:
    struct Held : RunScope::Slot {
        explicit Held(T&& value) : value(std::move(value)) {}
        T value;
    };

    T (*initial)();
    size_t number;
};

// Runs a handler by itself: an exception ends this handler only and is reported.
template <typename Handler>
void guarded(Handler&& handler);
void reportError(std::exception_ptr error);

// A line of the platform's own (missing art, refused paths). The game routes them into its log.
void logLine(const std::string& line);

template <typename Handler>
void guarded(Handler&& handler)
{
    try {
        handler();
    } catch (...) {
        reportError(std::current_exception());
    }
}

}
