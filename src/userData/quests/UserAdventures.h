#pragma once

#include "userData/quests/UserAdventure.h"

#include <vector>

namespace quenbrook {

// The player's adventures. Their news come among those of the quests.
class UserAdventures : public Disposable {
public:
    using List = std::vector<Ref<UserAdventure>>;

    UserAdventures();
    ~UserAdventures() override;

    void update(const Value& quests);

    UserAdventure* getById(int id) const;
    const List& getAll() const { return all; }
    // Those that the player sees: first the ones whose time runs.
    List getAllToShow() const;
    List getActiveAdventures() const;
    // Those whose time runs, with or without those whose prize waits.
    List getActiveTimeAdventures(bool withHavePrize = true) const;
    bool isAdventureQuest(const UserQuest& userQuest) const;
    // The first one whose chest waits, shown or not; or none.
    UserAdventure* takePrizeAdventure() const;

private:
    // "1,3"
    List listed(const Value& ids) const;
    void updateForced(const Value& id);

    List all;
    bool firstInit = true;
};

}
