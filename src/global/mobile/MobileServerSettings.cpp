#include "global/mobile/MobileServerSettings.h"

namespace quenbrook {

void MobileServerSettings::update(const Value& data)
{
    if (!data.isPresent())
        return;
    dataLoaded = true;
    if (data.has("ipng"))
        showPlusNewGame = data["ipng"]["val"].toInt() != 0;
}

}
