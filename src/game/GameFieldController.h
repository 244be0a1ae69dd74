#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Level;

class GameFieldController : public Disposable {
public:
    Level* getLevel() const;
    void onExit();
    void testWin(bool needSb);
    void testLose();
};

}
