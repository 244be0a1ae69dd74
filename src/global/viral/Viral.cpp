#include "global/viral/Viral.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void Viral::levelUp(Callback<> callback)
{
    notBuiltYet("Viral.levelUp", std::move(callback));
}

}
