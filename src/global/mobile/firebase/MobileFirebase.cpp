#include "global/mobile/firebase/MobileFirebase.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

std::string MobileFirebase::advertisingId() const
{
    notBuiltYet("MobileFirebase.advertisingId");
    return {};
}

void MobileFirebase::onLevelup(int)
{
    notBuiltYet("MobileFirebase.onLevelup");
}

void MobileFirebase::onChangeMapStartCount(int)
{
    notBuiltYet("MobileFirebase.onChangeMapStartCount");
}

void MobileFirebase::invite()
{
    notBuiltYet("MobileFirebase.invite");
}

void MobileFirebase::sendCustomEvent(const std::string&, const Value&)
{
    notBuiltYet("MobileFirebase.sendCustomEvent");
}

}
