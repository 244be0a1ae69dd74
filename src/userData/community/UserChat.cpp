#include "userData/community/UserChat.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserChat::update(const Value&)
{
    notBuiltYet("UserChat.update");
}

void UserChat::updateNotices(const Value&)
{
    notBuiltYet("UserChat.updateNotices");
}

bool UserChat::haveNewInvitesRequests() const
{
    notBuiltYet("UserChat.haveNewInvitesRequests");
    return false;
}

}
