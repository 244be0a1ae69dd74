#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class AreaContainer;
class GameFieldController;
class UserMap;

class TutorController : public Disposable {
public:
    static void showWindow();
    void onGameStart();
    void onLevelStart(GameFieldController& controller);
    Promise<> checkMonsterTutor(AreaContainer& area);
    Promise<> checkPhenomenTutor(UserMap* userMap);
};

}
