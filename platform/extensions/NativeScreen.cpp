#include "platform/extensions/NativeScreen.h"

#include "platform/runtime/Runtime.h"

namespace quenbrook {

void NativeScreen::ask(std::string text, std::vector<std::string> choices, Callback<int> onChoice)
{
    pass();
    onChoice(0);
}

void NativeScreen::pass()
{
    NativeStage& stage = Runtime::current().nativeStage();
    stage.deactivate();
    stage.activate();
}

}
