#include "platform/controls/Device.h"

#include "platform/runtime/Facts.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

bool isPhone()
{
    return Runtime::exists() && Runtime::current().facts().isPhone();
}

}
