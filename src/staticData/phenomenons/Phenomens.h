/*
 * Owns the guests by id; getList copies the references, so its result stays valid apart from the
 * map.
 */
#pragma once

#include "staticData/phenomenons/Phenomen.h"

#include <map>

namespace quenbrook {

// All guests of the places, by id.
class Phenomens : public Counted {
public:
    explicit Phenomens(const Value& records);

    Phenomen* getById(int id) const;
    const std::map<int, Ref<Phenomen>>& getAll() const { return all; }
    std::vector<Ref<Phenomen>> getList() const;

private:
    std::map<int, Ref<Phenomen>> all;
};

}
