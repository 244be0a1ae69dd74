#include "userData/friends/UserWishes.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserWishes::update(const Value&)
{
    notBuiltYet("UserWishes.update");
}

bool UserWishes::canSendMoneyToFriend(const std::string&) const
{
    notBuiltYet("UserWishes.canSendMoneyToFriend");
    return false;
}

bool UserWishes::canGetMoneyForFriend(const std::string&) const
{
    notBuiltYet("UserWishes.canGetMoneyForFriend");
    return false;
}

}
