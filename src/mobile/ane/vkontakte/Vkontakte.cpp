#include "mobile/ane/vkontakte/Vkontakte.h"

#include "platform/base/Run.h"

namespace quenbrook {

namespace {

PerRun<Ref<Vkontakte>> instance;

}

Ref<Vkontakte> Vkontakte::getInstance()
{
    if (!*instance)
        *instance = make<Vkontakte>();
    return *instance;
}

}
