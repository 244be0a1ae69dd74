/*
 * Gives access to the one CustomKRV and turns the extension's news about the menu bar into events;
 * other news is ignored.
 */
#include "mobile/ane/custom/CustomKRV.h"

namespace quenbrook {

namespace {

const PerRun<Ref<CustomKRV>> instance;

}

Ref<CustomKRV> CustomKRV::getInstance()
{
    return instanceOf(instance);
}

void CustomKRV::init(AneHandler success, AneHandler error)
{
    // A lacking extension counts as success, so whoever waits for init can go on.
    if (!isConnected())
        return success(Value());
    ask("initCustom", {}, std::move(success), std::move(error), "init");
}

void CustomKRV::onNews(const std::string& code, const std::optional<std::string>& level)
{
    if (code == CustomKRVEvent::MENU_BAR_VISIBILITY_CHANGE)
        dispatchEvent(CustomKRVEvent(level));
}

}
