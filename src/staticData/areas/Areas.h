/*
 * Owns the areas and finds them by id.
 */
#pragma once

#include "staticData/areas/Area.h"

namespace quenbrook {

// The lands, neighbours linked.
class Areas : public Counted {
public:
    explicit Areas(const Value& records);

    Area* getById(int id) const;
    const std::vector<Ref<Area>>& getAll() const { return all; }

private:
    // Keeps the areas alive, as they refer to each other weakly.
    std::vector<Ref<Area>> all;
};

}
