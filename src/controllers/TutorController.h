#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class TutorController : public Disposable {
public:
    void onGameStart();
};

}
