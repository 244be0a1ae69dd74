/*
 * Keeps the enabled flag that getEnabled() reports, and logs both set-up calls under the partner's
 * name.
 */
#include "global/mobile/advertising/partners/AbstractMobileAdvertParnter.h"

#include "global/logs/Log.h"

namespace quenbrook {

void AbstractMobileAdvertParnter::init(bool enabled)
{
    log("Init partner: " + name());
    isEnabled = enabled;
}

void AbstractMobileAdvertParnter::setTargetParams(const Profile&)
{
    log("set target params: " + name());
}

}
