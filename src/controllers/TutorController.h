#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class GameEnterWindow2;
class AreaContainer;
class GameFieldController;
class GameWinWindow2;
class MapLockedWindow2;
class QuestIcon;
class UserMap;

class TutorController : public Disposable {
public:
    static bool isTutor();
    void onGameEnterWindowShow(GameEnterWindow2& window);
    static void showWindow();
    void onGameStart();
    void onLevelStart(GameFieldController& controller);
    Promise<> checkMonsterTutor(AreaContainer& area);
    Promise<> checkPhenomenTutor(UserMap* userMap);
    void onMapLockedWindowShow(MapLockedWindow2& window);
    void removeTutorArrow();
    // Points at what a beginner touches next, until it is told to hide.
    void onGameWinWindowTutor(GameWinWindow2& window, bool isHidden = false);
    // Points at the first quest of all.
    void onRedrawQuestIcon(QuestIcon& icon);
};

}
