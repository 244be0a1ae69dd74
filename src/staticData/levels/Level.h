#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Level : public Disposable {
public:
    int getId() const;
};

}
