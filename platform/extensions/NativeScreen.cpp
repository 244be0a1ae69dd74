/*
 * Covers the game while a question stands open, and uncovers it before the answer is passed on.
 * Without a window, or without choices, both happen back to back and the answer is 0 at once, so
 * listeners of the stage still see the game leave and return.
 */
#include "platform/extensions/NativeScreen.h"

#include "platform/display/Overlay.h"
#include "platform/extensions/NativePanel.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

void NativeScreen::ask(std::string text, std::vector<std::string> choices, Callback<int> onChoice)
{
    if (Runtime::current().facts().isHeadless || choices.empty()) {
        pass();
        return onChoice(0);
    }
    Runtime::current().nativeStage().cover();
    auto close = [onChoice](int choice) {
        Runtime::current().nativeStage().uncover();
        onChoice(choice);
    };
    Overlay::current().addChild(make<NativePanel>(std::move(text), std::move(choices), Callback(close)));
}

void NativeScreen::pass()
{
    NativeStage& stage = Runtime::current().nativeStage();
    stage.cover();
    stage.uncover();
}

}
