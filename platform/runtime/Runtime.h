#pragma once

#include "platform/base/Run.h"
#include "platform/runtime/Application.h"
#include "platform/runtime/Clock.h"
#include "platform/runtime/Facts.h"
#include "platform/runtime/Files.h"
#include "platform/runtime/Loop.h"
#include "platform/runtime/NativeStage.h"
#include "platform/runtime/Outside.h"
#include "platform/runtime/ProtectedStore.h"

#include <memory>
#include <stdexcept>

namespace quenbrook {

// Something was refused for safety, such as a certificate. The crash log tells it from other errors.
class SecurityError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// One run of the application on its machine. Higher modules hang on it through `PerRun` and the phases of its
// loop, so that a test can start the application twice.
class Runtime {
public:
    explicit Runtime(std::unique_ptr<Clock> clock, Facts facts = {});
    ~Runtime();
    Runtime(const Runtime&) = delete;
    Runtime& operator=(const Runtime&) = delete;

    static Runtime& current();
    static bool exists();

    // Until the application ends. Returns its exit code.
    int run();

    Facts& facts() { return about; }
    RunScope& scope() { return *part; }
    Clock& clock() { return *time; }
    Loop& loop() { return *turns; }
    Application& application() { return *life; }
    NativeStage& nativeStage() { return *stage; }
    const Files& files() const { return stored; }
    const ProtectedStore& protectedStore() const { return secrets; }
    Outside& outside() { return system; }

private:
    // Makes this one the present runtime as long as any part of it exists.
    struct Presence {
        explicit Presence(Runtime& runtime);
        ~Presence();
        Runtime* outer;
    };

    void onError(std::exception_ptr error);

    Presence presence{*this};
    Facts about;
    Files stored;
    ProtectedStore secrets;
    Outside system;
    std::unique_ptr<Clock> time;
    std::unique_ptr<Loop> turns;
    std::unique_ptr<RunScope> part;
    Ref<Application> life;
    Ref<NativeStage> stage;
    bool isReporting = false;
};

}
