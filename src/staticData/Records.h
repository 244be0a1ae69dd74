#pragma once

#include "platform/base/Ref.h"

#include <vector>

namespace quenbrook {

// The first with this id, or none.
template <typename T>
T* firstById(const std::vector<Ref<T>>& records, int id)
{
    for (const Ref<T>& record : records)
        if (record->getId() == id)
            return record.get();
    return nullptr;
}

}
