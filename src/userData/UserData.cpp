#include "userData/UserData.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserData::init(const Value& reply)
{
    notBuiltYet("UserData.init");
}

void UserData::free()
{
    notBuiltYet("UserData.free");
}

void UserData::onLoad()
{
    notBuiltYet("UserData.onLoad");
}

void UserData::resetSSK()
{
    notBuiltYet("UserData.resetSSK");
}

std::string UserData::getSSK() const
{
    notBuiltYet("UserData.getSSK");
    return {};
}

void UserData::changeUserDataFromServer(const Value& reply)
{
    notBuiltYet("UserData.changeUserDataFromServer");
}

void UserData::updateGlobal(const Value& global)
{
    notBuiltYet("UserData.updateGlobal");
}

bool UserData::isTester() const
{
    notBuiltYet("UserData.isTester");
    return false;
}

int UserData::getLevel() const
{
    notBuiltYet("UserData.getLevel");
    return 0;
}

int UserData::getEnergy() const
{
    notBuiltYet("UserData.getEnergy");
    return 0;
}

int UserData::getEnergyMax() const
{
    notBuiltYet("UserData.getEnergyMax");
    return 0;
}

int UserData::getGroup() const
{
    notBuiltYet("UserData.getGroup");
    return 1;
}

int UserData::getMoney1() const
{
    notBuiltYet("UserData.getMoney1");
    return 0;
}

int UserData::getMoney2() const
{
    notBuiltYet("UserData.getMoney2");
    return 0;
}

}
