#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class Friends : public Disposable {
public:
    Friends(Callback<> done, Callback<> failed);
};

}
