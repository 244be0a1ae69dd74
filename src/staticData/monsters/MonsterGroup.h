#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <string>
#include <vector>

namespace quenbrook {

class Area;

// A kind of monsters, at home in one land or in none.
class MonsterGroup : public Counted {
public:
    explicit MonsterGroup(const Value& record);
    ~MonsterGroup() override;

    int getId() const { return id; }
    std::string getName() const;
    std::string getDescription() const;
    const std::vector<Ref<Area>>& getMonsterAreas() const { return areas; }
    bool livesIn(const Area& area) const;

private:
    int id;
    std::vector<Ref<Area>> areas;
};

}
