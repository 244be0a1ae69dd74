#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

// A quest that the player has.
class UserQuest : public Disposable {
public:
};

}
