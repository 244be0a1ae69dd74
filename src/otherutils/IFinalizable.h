#pragma once

namespace quenbrook {

// Holds listeners or resources and is released explicitly. Afterwards it isn't used again.
class IFinalizable {
public:
    virtual void free() = 0;

protected:
    ~IFinalizable() = default;
};

}
