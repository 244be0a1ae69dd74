#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class MapMode;

// One thing to do in a quest.
class UserQuestTask : public Disposable {
public:
    MapMode* getNeedMode() const;
    int getQuestGroupId() const;
};

}
