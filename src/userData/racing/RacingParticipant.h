#pragma once

#include "userData/racing/ActiveRacingTask.h"

#include <optional>

namespace quenbrook {

class Player;
class Value;

// A member of a community in its race: the pet that runs for them and the tasks they have taken.
class RacingParticipant : public Counted {
public:
    RacingParticipant(std::string uid, std::string cid);
    ~RacingParticipant() override;

    const std::string& getUid() const { return uid; }
    const std::string& getCid() const { return cid; }
    // None until the server has told of them.
    Player* getUserData() const { return userData.get(); }
    void setUserData(const Value& data);

    // The pet
    int getAnimalId() const { return aid; }
    int getAnimalLevel() const { return lid; }
    void setAnimal(int id, int level);
    // What it adds to an award in this race's discipline; none for an unknown pet or level.
    std::optional<int> getPetPercent() const;

    // Tasks, the newest first
    const std::vector<Ref<ActiveRacingTask>>& getAllTasks() const { return tasks; }
    int getTasksCount() const { return static_cast<int>(tasks.size()); }
    // Makes it when it isn't there. It keeps the bonus that the pet gives now.
    ActiveRacingTask& getTaskById(const std::string& id);
    // The one that is being done, or none.
    ActiveRacingTask* getActiveTask() const;
    // The stars of all that are done.
    int getScore() const;

private:
    std::string uid;
    std::string cid;
    int aid = 1;
    int lid = 1;
    int bonus = 0;
    Ref<Player> userData;
    std::vector<Ref<ActiveRacingTask>> tasks;
};

}
