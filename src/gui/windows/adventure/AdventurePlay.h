#pragma once

#include "userData/quests/UserAdventure.h"

namespace quenbrook {

class Collection;
class MapMode;
class UserArea;
class UserQuestTask;

// Leads the player to where an adventure goes on: to what its next task asks for, else to its own place.
class AdventurePlay {
public:
    // `hide` closes the window in which the player asked.
    explicit AdventurePlay(UserAdventure& adventure, Callback<> hide = {});

    // Makes what the next task asks for, and all its parts are there; or none.
    Collection* getReadyCollection() const;
    void start() const;

private:
    void toTask() const;
    void toMonster() const;
    void toPhenomenon() const;
    void toNeededMap() const;
    void toAdventureMap() const;

    void enter(UserMap& userMap, MapMode* mode) const;
    void travelAndEnter(UserMap& userMap, MapMode* mode) const;
    void travel(UserArea* area, Callback<> onArrived) const;

    Ref<UserAdventure> adventure;
    Callback<> hide;
    // None when the quest has nothing left to do.
    Ref<UserQuestTask> userTask;
};

}
