#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class Quest : public Counted {};

}
