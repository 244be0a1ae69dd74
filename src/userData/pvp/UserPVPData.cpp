#include "userData/pvp/UserPVPData.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserPVPData::update(const Value&)
{
    notBuiltYet("UserPVPData.update");
}

bool UserPVPData::hasCoinsForPlay() const
{
    notBuiltYet("UserPVPData.hasCoinsForPlay");
    return false;
}

bool UserPVPData::isEnabledByLevel() const
{
    notBuiltYet("UserPVPData.isEnabledByLevel");
    return false;
}

int UserPVPData::getTimeLeft() const
{
    notBuiltYet("UserPVPData.getTimeLeft");
    return 0;
}

int UserPVPData::getTimeLeftForFreeGame() const
{
    notBuiltYet("UserPVPData.getTimeLeftForFreeGame");
    return 0;
}

int UserPVPData::getEnterItemCount() const
{
    notBuiltYet("UserPVPData.getEnterItemCount");
    return 0;
}

void UserPVPData::startPVPGame()
{
    notBuiltYet("UserPVPData.startPVPGame");
}

void UserPVPData::getReward(Callback<> onClose)
{
    notBuiltYet("UserPVPData.getReward");
}

void UserPVPData::joinRoom(Callback<> onJoined)
{
    notBuiltYet("UserPVPData.joinRoom", std::move(onJoined));
}

}
