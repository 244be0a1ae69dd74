#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class UserMap;

class TutorController : public Disposable {
public:
    static void showWindow();
    void onGameStart();
    Promise<> checkPhenomenTutor(UserMap* userMap);
};

}
