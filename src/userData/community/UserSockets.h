#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The channels on which the server tells news without being asked.
class UserSockets : public Disposable {
public:
    void update(const Value& user);
    void free();
    // Once a run.
    static void initSocketServers(const Value& servers);
};

}
