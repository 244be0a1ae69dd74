#include "gui/windows/NewsWindow2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<NewsWindow2> NewsWindow2::of()
{
    notBuiltYet("NewsWindow2.of");
    return nullptr;
}

}
