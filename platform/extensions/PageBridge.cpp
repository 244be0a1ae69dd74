/*
 * Keeps one bridge for each run, at first the plain one that does nothing. Installing another
 * destroys the earlier one, so a reference from `current` mustn't be held across it.
 */
#include "platform/extensions/PageBridge.h"

#include "platform/base/Run.h"

namespace quenbrook {

namespace {

const PerRun<std::unique_ptr<PageBridge>> present([] { return std::make_unique<PageBridge>(); });

}

PageBridge& PageBridge::current()
{
    return **present;
}

void PageBridge::install(std::unique_ptr<PageBridge> bridge)
{
    *present = std::move(bridge);
}

}
