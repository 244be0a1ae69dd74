#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

class ServerLogsParams : public Disposable {
public:
    Value getParams() const;
};

}
