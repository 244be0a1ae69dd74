#include "userData/friends/Friends.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void Friends::onMade()
{
    notBuiltYet("Friends");
}

}
