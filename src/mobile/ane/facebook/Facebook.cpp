#include "mobile/ane/facebook/Facebook.h"

#include "platform/base/Run.h"

namespace quenbrook {

namespace {

PerRun<Ref<Facebook>> instance;

}

Ref<Facebook> Facebook::getInstance()
{
    if (!*instance)
        *instance = make<Facebook>();
    return *instance;
}

}
