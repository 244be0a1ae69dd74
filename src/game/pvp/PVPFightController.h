#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Level;

// A fight over several levels against the result of another player.
class PVPFightController : public Disposable {
public:
    Level* getCurrentLevel() const;
};

}
