#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class ServerLogs : public Disposable {
protected:
    void onMade() override;
};

}
