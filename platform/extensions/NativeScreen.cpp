#include "platform/extensions/NativeScreen.h"

#include "platform/display/Overlay.h"
#include "platform/extensions/NativePanel.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

const PerRun<int> openPanels;

}

void NativeScreen::ask(std::string text, std::vector<std::string> choices, Callback<int> onChoice)
{
    if (Runtime::current().facts().isHeadless || choices.empty()) {
        pass();
        return onChoice(0);
    }
    if (++*openPanels == 1)
        Runtime::current().nativeStage().deactivate();
    auto close = [onChoice](int choice) {
        if (--*openPanels == 0)
            Runtime::current().nativeStage().activate();
        onChoice(choice);
    };
    Overlay::current().addChild(make<NativePanel>(std::move(text), std::move(choices), Callback(close)));
}

void NativeScreen::pass()
{
    NativeStage& stage = Runtime::current().nativeStage();
    stage.deactivate();
    stage.activate();
}

}
