#include "userData/community/UserCommunity.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserCommunity::updateUserCommunity(const Value&, bool)
{
    notBuiltYet("UserCommunity.updateUserCommunity");
}

}
