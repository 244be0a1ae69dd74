#include "gui/containers/WindowContainer.h"

#include "gui/MapPreloader.h"
#include "platform/base/Run.h"

#include <algorithm>

namespace quenbrook {

std::vector<Ref<CommonWindow>> WindowContainer::windows() const
{
    std::vector<Ref<CommonWindow>> open;
    for (int i = numChildren() - 1; i >= 0; --i)
        if (auto* window = dynamic_cast<CommonWindow*>(getChildAt(i)); window && !window->isOverlay())
            open.push_back(Ref(window));
    return open;
}

bool WindowContainer::isEmpty() const
{
    return !MapPreloader::getInstance() && windows().empty();
}

CommonWindow* WindowContainer::getTopWindow() const
{
    std::vector<Ref<CommonWindow>> open = windows();
    return open.empty() ? nullptr : open.front().get();
}

bool WindowContainer::isBlurWindowOnStage() const
{
    return std::ranges::any_of(windows(), [](const auto& window) { return window->isNeedBlur(); });
}

void WindowContainer::close()
{
    if (CommonWindow* top = getTopWindow())
        top->hide();
}

void WindowContainer::closeAll()
{
    closingAll = true;
    for (const Ref<CommonWindow>& window : windows())
        guarded([&] { window->hide(); });
    closingAll = false;
}

Promise<> WindowContainer::onPayWindowsClose()
{
    std::vector<Ref<CommonWindow>> open = windows();
    auto result = std::ranges::find(open, "PayInfoWindow", &CommonWindow::getClassName);
    if (result == open.end())
        return Promise<>::resolved();
    Deferred<> closed;
    (*result)->setOnCloseCallback(Callback(
        this, [this, closed] { onPayWindowsClose().then(Callback(this, [closed] { closed.resolve(); })); }));
    return closed.promise();
}

}
