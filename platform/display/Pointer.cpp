#include "platform/display/Pointer.h"

#include "platform/runtime/Facts.h"
#include "platform/runtime/NativeStage.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

bool Pointer::hasMouse()
{
    return Runtime::current().facts().hasMouse;
}

void Pointer::show()
{
    Runtime::current().nativeStage().setPointerShown(true);
}

void Pointer::hide()
{
    Runtime::current().nativeStage().setPointerShown(false);
}

void Pointer::setHand(bool value)
{
    Runtime::current().nativeStage().setHandPointer(value);
}

}
