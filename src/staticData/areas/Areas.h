#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"
#include "staticData/areas/Area.h"

namespace quenbrook {

// The lands, neighbours linked.
class Areas : public Counted {
public:
    explicit Areas(const Value& records);

    Area* getById(int id) const;
};

}
