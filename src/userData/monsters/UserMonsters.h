#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The monsters that visit the player now.
class UserMonsters : public Disposable {
public:
    void update(const Value& monsters, const Value& met);
    bool wasMonstersOnArea(int areaId) const;
    void addParamsToAddMonstersQuery(int areaId, const Value& arguments) const;
};

}
