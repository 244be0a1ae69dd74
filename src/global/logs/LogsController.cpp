#include "global/logs/LogsController.h"

#include "global/logs/GlobalSettings.h"
#include "otherutils/EventController.h"
#include "platform/base/Dates.h"
#include "platform/base/Text.h"
#include "platform/display/Overlay.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

// Day of the week and month count from 0.
std::string fileName()
{
    Clock& clock = Clock::current();
    LocalDate date = localDate(clock.wallTime() / 1000, clock.zoneOffset());
    std::vector<std::string> parts;
    for (int part : {date.weekday, date.month, date.year, date.hours, date.minutes, date.seconds})
        parts.push_back(std::to_string(part));
    return join(parts, "_") + "_logs.txt";
}

}

LogsController::LogsController() = default;

LogsController::~LogsController() = default;

void LogsController::onMade()
{
    Disposable::onMade();
    NativeStage& stage = Runtime::current().nativeStage();
    EventController::addEventListener(&stage, NativeStage::CONTEXT_MENU,
                                      Callback(this, &LogsController::showMenu));
    EventController::addEventListener(&stage, NativeStage::POINTER_DOWN,
                                      Callback(this, &LogsController::hideMenu));
}

void LogsController::showMenu(PointerEvent& event)
{
    hideMenu();
    menu = Overlay::current().addChild(
        make<OverlayButton>(160, 40, "Copy logs", Callback(this, &LogsController::copyLogs)));
    menu->moveTo(event.point);
}

void LogsController::hideMenu()
{
    if (Ref<OverlayButton> shown = std::exchange(menu, nullptr))
        shown->removeFromParent(true);
}

void LogsController::copyLogs()
{
    hideMenu();
    Runtime::current().files().storage().write("logs/" + fileName(), *GlobalSettings::log);
}

void LogsController::dispose()
{
    hideMenu();
    Disposable::dispose();
}

}
