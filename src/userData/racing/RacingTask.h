#pragma once

#include "platform/base/Ref.h"

#include <cstdint>
#include <string>
#include <vector>

namespace quenbrook {

class Clip;
class LevelObject;
class MapMode;
class Monster;

// Something to do for the community within some time: it pays stars, and more with a good pet. Either it is
// offered on the board (`NewRacingTask`), or a member has taken it (`ActiveRacingTask`).
class RacingTask : public Counted {
public:
    enum Type {
        TYPE_LEVEL_COMPLETE = 1,
        TYPE_COLLECT_STARS,
        TYPE_MONSTER,
        TYPE_COLLECT_GAME_OBJECT,
        TYPE_COLLECT_EXP
    };
    enum State { FAILED = -2, REMOVED, RUNNING, COMPLETE };

    // What the server is asked to do with one, see `GlobalRacing::taskAction`.
    static constexpr auto TASKS_INIT = "cmmnttskinit";
    static constexpr auto TASKS_DELETE = "cmmnttskdel";
    static constexpr auto TASKS_DELETE_GLOBAL = "cmmnttskgldel";
    static constexpr auto TASKS_SPEEDUP = "cmmnttskup";
    static constexpr auto TASKS_ADD_TASK_COUNT = "cmmnttskbuy";
    static constexpr auto TASKS_END = "cmmnttskend";

    explicit RacingTask(std::string id);
    ~RacingTask() override;

    // The number of its slot on the board, or among the tasks of the member who took it.
    const std::string& getId() const { return id; }
    int getType() const { return type; }
    // How many of its target are needed.
    int getCount() const { return count; }
    // Target and count as the server wrote them: "7:25". Only a task on the board has it.
    const std::string& getIts() const { return its; }
    std::string getTitle() const;
    std::string getDesc() const;
    Ref<Clip> getIcon(double scale = 1) const;

    // How many seconds it may take.
    uint32_t getTime() const { return time; }
    // In stars. The bonus of the pet comes on top.
    int getAward() const { return award; }
    virtual int getBonus() const;

    // On the board
    virtual bool isAvailableByTime() const { return false; }
    virtual bool isAvailableByLevel() const { return true; }
    virtual uint32_t getTimeLeftForAvailable() const { return 0; }
    virtual int getWeight() const { return 0; }
    virtual int index() const { return 0; }
    virtual void setIndex(int) {}

    // Taken
    virtual int state() const { return RUNNING; }
    virtual void setState(int) {}
    virtual int getProgress() const { return 0; }
    virtual uint32_t getTimeFinish() const { return 0; }
    // "" for nobody.
    virtual std::string getImplementerId() const { return {}; }

protected:
    // Looks the target up under the present type.
    void parseData(const std::vector<std::string>& parts);
    // Of the award, to the nearest star.
    int partOfAward(int percent) const;

    int type = 0;
    uint32_t time = 0;
    int award = 0;
    std::string its;

private:
    std::string id;
    int count = 0;
    Ref<MapMode> mapMode;
    Ref<Monster> monster;
    Ref<LevelObject> object;
};

}
