#include "userData/UserSettings.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

bool UserSettings::isMusic() const
{
    notBuiltYet("UserSettings.isMusic");
    return true;
}

bool UserSettings::isSound() const
{
    notBuiltYet("UserSettings.isSound");
    return true;
}

int UserSettings::getLastAreaId() const
{
    notBuiltYet("UserSettings.getLastAreaId");
    return 1;
}

}
