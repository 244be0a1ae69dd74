#pragma once

#include "platform/base/Geometry.h"

namespace quenbrook {

// A curve with a parameter from 0 to 1.
class Line {
public:
    virtual ~Line() = default;
    virtual Point get(double t) const = 0;
    virtual double getLength() const = 0;
};

}
