#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class MapMode;
class Value;

// One thing to do in a quest.
class UserQuestTask : public Disposable {
public:
    MapMode* getNeedMode() const;
    int getQuestGroupId() const;
    // Tells the server that a level is played for this task, and in which mode.
    void addToLevelStart(const Value& arguments) const;
};

}
