#include "otherutils/ClipboardExt.h"

#include "platform/runtime/Runtime.h"

namespace quenbrook {

void ClipboardExt::setToClipboard(const std::string& text)
{
    Runtime::current().nativeStage().once(
        NativeStage::MOUSE_UP, Callback([text] { Runtime::current().outside().setClipboardText(text); }));
}

}
