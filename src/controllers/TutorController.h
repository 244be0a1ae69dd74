#pragma once

#include "gui/windows/tutor/Lessons.h"
#include "platform/base/Disposable.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class AreaContainer;
class ClipAnim;
class DisplayObject;
class DisplayObjectContainer;
class Event;
class GameEnterWindow2;
class GameFieldController;
class GameWinWindow2;
class MapLockedWindow2;
class MonsterPlace;
class QuestIcon;
class TutorBlinds;
class UserMap;
struct Point;

// Decides when the game explains something: lessons at the start of levels, arrows that lead through the
// first three levels of the player, and cut-scenes for those who are new on the map. Where it leads is told
// by the player's level, the first quest and the first places; it keeps no steps of its own.
class TutorController : public Disposable {
public:
    TutorController();

    // The player is still led.
    static bool isTutor();

    const Lessons& getLessons() const { return lessons; }
    // The book of all lessons, or one of them. Only the very first one can't switch the others off.
    static void showWindow();
    static void showWindow(Lesson& lesson, bool firstTutor = false);

    // Called where the game goes on
    void onGameStart();
    void onLevelStart(GameFieldController& controller);
    void onRedrawQuestIcon(QuestIcon& icon);
    // Once the window's buttons stand.
    void onGameEnterWindowShow(GameEnterWindow2& window);
    void onMapLockedWindowShow(MapLockedWindow2& window);
    void onGameWinWindowTutor(GameWinWindow2& window, bool deleteArrowOnly = false);
    // The wheel that gives moves; whoever used it once there sees no arrow any more.
    void onGameTargetsFailWindowShow(DisplayObject& wheelAnim);
    void removeTutorArrow();

    // Cut-scenes, one after the other, once no window is open. Resolved when all are over.
    Promise<> checkMonsterTutor(AreaContainer& area);
    // Without a place, of all that the map shows.
    Promise<> checkPhenomenTutor(UserMap* userMap);

    void dispose() override;

protected:
    ~TutorController() override;

    void onMade() override;

private:
    void onToArea();
    void onToPVPArea();
    void onWindowShow(Event& event);
    void onWindowHide(Event& event);

    // The way of a beginner
    void leadToMap(int mapId);
    void leadToSecondPlace();
    void letGo();
    void addTargetArrow(DisplayObjectContainer& parent, Point point, double scale, double degrees = 0);
    // Over a part of a window.
    void addArrowAbove(DisplayObject& target, double height);

    Promise<> onMonsterCome(MonsterPlace& place);
    Promise<> onPhenomenCome(UserMap& userMap);
    Promise<> playMonsterScene(MonsterPlace& place);
    Promise<> playPhenomenScene(UserMap& userMap);
    Promise<> closeBlinds(double seconds);
    Promise<> openBlinds(double zoom);
    void endScene();
    void breakScene();

    Lessons lessons;
    // It belongs to what it points at.
    Weak<ClipAnim> targetArrow;
    // While a cut-scene runs.
    Ref<TutorBlinds> blinds;
};

}
