#include "platform/runtime/Runtime.h"

#include "platform/base/Random.h"

#include <malloc.h>

namespace quenbrook {

namespace {

constexpr int pictureBytes = 256 << 10;

Runtime* present = nullptr;

// Pictures of megabytes come and go all the time, some decoded beside the loop. On a common heap the room they
// leave is soon built on, and an hour of play takes three times the memory that is in use.
void keepPicturesOffTheHeap()
{
    mallopt(M_ARENA_MAX, 2);
    mallopt(M_MMAP_THRESHOLD, pictureBytes);
}

}

Runtime::Presence::Presence(Runtime& runtime) : outer(std::exchange(present, &runtime)) {}

Runtime::Presence::~Presence()
{
    present = outer;
}

Runtime::Runtime(std::unique_ptr<Clock> clock, Facts facts)
    : about(std::move(facts)),
      stored(about),
      secrets(stored.storage()),
      system(about.isHeadless),
      time(std::move(clock)),
      turns(std::make_unique<Loop>(*time)),
      part(std::make_unique<RunScope>())
{
    keepPicturesOffTheHeap();
    part->onError = [this](std::exception_ptr error) { onError(error); };
    Random::general() = Random(about.seed);
    life = make<Application>();
    stage = make<NativeStage>(about);
}

Runtime::~Runtime()
{
    // What belongs to the run may still ask for the rest while it ends. The window goes last: the graphics
    // context stands on it.
    turns->clear();
    part = nullptr;
    life->dispose();
    stage->dispose();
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

int Runtime::run()
{
    turns->run();
    return life->exitCode();
}

// Listeners may prevent the line on the console.
void Runtime::onError(std::exception_ptr error)
{
    std::string message = "unknown error";
    bool isSecurityError = false;
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        message = known.what();
        isSecurityError = dynamic_cast<const SecurityError*>(&known);
    } catch (...) {
    }

    UncaughtErrorEvent event(NativeStage::UNCAUGHT_ERROR, message, isSecurityError);
    // An error of those who listen to errors must not come back to them.
    if (!std::exchange(isReporting, true)) {
        stage->dispatchEvent(event);
        isReporting = false;
    }
    if (!event.isDefaultPrevented())
        writeToConsole("uncaught error: " + message);
}

}
