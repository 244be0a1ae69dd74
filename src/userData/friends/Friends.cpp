#include "userData/friends/Friends.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Friends::Friends(Callback<> done, Callback<> failed)
{
    notBuiltYet("Friends", std::move(done));
}

}
