#pragma once

#include "platform/base/Run.h"
#include "platform/runtime/Clock.h"
#include "platform/runtime/Loop.h"

#include <memory>

namespace quenbrook {

// One run of the application on its machine. Higher modules hang on it through `PerRun` and the phases of its
// loop, so that a test can start the application twice.
class Runtime {
public:
    explicit Runtime(std::unique_ptr<Clock> clock = std::make_unique<SystemClock>());
    ~Runtime();
    Runtime(const Runtime&) = delete;
    Runtime& operator=(const Runtime&) = delete;

    static Runtime& current();
    static bool exists();

    RunScope& scope() { return *run; }
    Clock& clock() { return *time; }
    Loop& loop() { return *turns; }

private:
    Runtime* outer;
    std::unique_ptr<Clock> time;
    std::unique_ptr<Loop> turns;
    std::unique_ptr<RunScope> run;
};

}
