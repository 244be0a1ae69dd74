#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class QuestsController : public Disposable {
public:
    Promise<> autoCompleteQuests(bool needLevelUpCheck = true);
};

}
