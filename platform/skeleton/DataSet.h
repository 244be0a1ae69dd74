#pragma once

#include "platform/skeleton/ArmatureData.h"

#include <map>

namespace quenbrook {

class Value;

// Armatures that came in one file, or in one part of it.
class DataSet : public Counted {
public:
    // Whatever is broken is logged and left out.
    explicit DataSet(const Value& data);

    const std::string& name() const { return label; }
    const std::map<std::string, Ref<ArmatureData>, std::less<>>& armatures() const { return byName; }
    Ref<ArmatureData> find(std::string_view name) const;

private:
    std::string label;
    std::map<std::string, Ref<ArmatureData>, std::less<>> byName;
};

}
