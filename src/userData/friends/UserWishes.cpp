#include "userData/friends/UserWishes.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserWishes::update(const Value&)
{
    notBuiltYet("UserWishes.update");
}

void UserWishes::updateGlobal(const Value&)
{
    notBuiltYet("UserWishes.updateGlobal");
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
