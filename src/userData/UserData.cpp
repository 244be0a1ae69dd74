#include "userData/UserData.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserData::onMade()
{
    notBuiltYet("UserData");
}

}
