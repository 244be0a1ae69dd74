#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class GameStats : public Disposable {
public:
    void setMovesCheat(int moves);
};

}
