#include "otherutils/Fullscreen.h"

#include "platform/runtime/Runtime.h"

namespace quenbrook {

void Fullscreen::listenMouseUp()
{
    NativeStage& stage = Runtime::current().nativeStage();
    stage.once(NativeStage::MOUSE_UP, Callback(&stage, [&stage] {
                   stage.setDisplayState(stage.displayState() == "normal" ? "fullScreenInteractive"
                                                                          : "normal");
               }));
}

void Fullscreen::leave()
{
    NativeStage& stage = Runtime::current().nativeStage();
    if (stage.displayState() != "normal")
        stage.setDisplayState("normal");
}

}
