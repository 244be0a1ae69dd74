/*
 * Each method ignores its arguments and merely hands its own name to `notBuiltYet`.
 */
#include "userData/community/UserSockets.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserSockets::update(const Value&)
{
    notBuiltYet("UserSockets.update");
}

void UserSockets::free()
{
    notBuiltYet("UserSockets.free");
}

void UserSockets::initSocketServers(const Value&)
{
    notBuiltYet("UserSockets.initSocketServers");
}

}
