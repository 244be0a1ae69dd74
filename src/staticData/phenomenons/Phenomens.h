#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"
#include "staticData/phenomenons/Phenomen.h"

#include <map>
#include <vector>

namespace quenbrook {

// All guests of the places, by id.
class Phenomens : public Counted {
public:
    explicit Phenomens(const Value& records);

    const std::map<int, Ref<Phenomen>>& getAll() const { return all; }
    std::vector<Ref<Phenomen>> getList() const;

private:
    std::map<int, Ref<Phenomen>> all;
};

}
