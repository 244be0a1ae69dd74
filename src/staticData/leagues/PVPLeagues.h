#pragma once

#include "staticData/leagues/PVPLeague.h"

namespace quenbrook {

// The leagues of duels, the lowest first.
class PVPLeagues : public Counted {
public:
    explicit PVPLeagues(const Value& records);

    const std::vector<Ref<PVPLeague>>& getAll() const { return all; }
    PVPLeague* getById(int id) const;

private:
    std::vector<Ref<PVPLeague>> all;
};

}
