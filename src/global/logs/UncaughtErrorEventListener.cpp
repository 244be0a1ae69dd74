#include "global/logs/UncaughtErrorEventListener.h"

#include "global/logs/Log.h"
#include "otherutils/EventController.h"
#include "platform/base/Run.h"
#include "platform/runtime/NativeEvents.h"
#include "platform/runtime/NativeStage.h"
#include "platform/tween/DelayedCalls.h"

namespace quenbrook {

namespace {

// What still fails after the first error belongs into the report.
constexpr double CALLBACK_TIMEOUT = 3;

PerRun<bool> wasReported;

}

UncaughtErrorEventListener::UncaughtErrorEventListener(NativeStage& stage, Report onErrorCallback)
    : stage(stage), onErrorCallback(std::move(onErrorCallback))
{
}

void UncaughtErrorEventListener::onMade()
{
    Disposable::onMade();
    EventController::addEventListener(&stage, NativeStage::UNCAUGHT_ERROR,
                                      Callback(this, &UncaughtErrorEventListener::onUncaughtError));
}

void UncaughtErrorEventListener::onUncaughtError(UncaughtErrorEvent& event)
{
    event.preventDefault();
    log(event.message);
    if (event.isSecurityError || !onErrorCallback || std::exchange(*wasReported, true))
        return;
    std::string report = "Was uncaught error and we cant parse it " + event.message;
    after(CALLBACK_TIMEOUT, Callback(this, [this, report] { onErrorCallback(report); }));
}

}
