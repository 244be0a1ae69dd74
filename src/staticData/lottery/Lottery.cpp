#include "staticData/lottery/Lottery.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Lottery::Lottery(const Value&)
{
    notBuiltYet("Lottery");
}

}
