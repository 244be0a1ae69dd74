#include "global/mobile/firebase/MobileFirebase.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MobileFirebase::sendCustomEvent(const std::string& name, const Value& data)
{
    notBuiltYet("MobileFirebase.sendCustomEvent");
}

}
