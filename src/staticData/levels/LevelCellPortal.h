#pragma once

#include "platform/base/Value.h"

namespace quenbrook {

// One end of a pair: pieces fall into the entry and come out of the exit of the same id.
class LevelCellPortal {
public:
    static constexpr int IN = 1;
    static constexpr int OUT = 2;

    explicit LevelCellPortal(const Value& record);
    Value toServer() const;

    int getType() const { return type; }
    int getId() const { return id; }
    void setId(int value) { id = value; }

private:
    int type;
    int id;
};

}
