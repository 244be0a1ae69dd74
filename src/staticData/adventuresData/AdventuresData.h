#pragma once

#include "staticData/adventuresData/AdventureData.h"

namespace quenbrook {

// All adventures. Their ids count from 1 in the order of the records.
class AdventuresData : public Counted {
public:
    explicit AdventuresData(const Value& records);

    AdventureData* getById(int id) const;
    const std::vector<Ref<AdventureData>>& getAll() const { return all; }

private:
    std::vector<Ref<AdventureData>> all;
};

}
