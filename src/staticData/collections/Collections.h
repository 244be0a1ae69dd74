#pragma once

#include "staticData/collections/Collection.h"

#include <map>

namespace quenbrook {

class Collections : public Counted {
public:
    explicit Collections(const Value& records);

    Collection* getById(int id) const;
    // A copy that the caller may change.
    std::map<int, Ref<Collection>> getAll() const { return all; }

private:
    std::map<int, Ref<Collection>> all;
};

}
