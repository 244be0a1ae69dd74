#include "mobile/ane/SocialAne.h"

#include "platform/runtime/Runtime.h"

namespace quenbrook {

bool SocialAne::hasNetwork() const
{
    return Runtime::current().facts().hasNetwork();
}

}
