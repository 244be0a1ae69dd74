#pragma once

#include "userData/racing/RacingTask.h"

namespace quenbrook {

class Value;

// A task that a member has taken, whatever has become of it.
class ActiveRacingTask : public RacingTask {
public:
    // The bonus of the member's pet, in percent.
    ActiveRacingTask(std::string id, int extra);

    // The tasks of a community, with keys such as "tsk:prg:7:2" for player 7 and task 2.
    void update(const std::string& userId, const Value& tasks, const std::string& taskId);

    int getBonus() const override { return partOfAward(extra); }
    // Whether its time has begun.
    bool isActive() const { return timeFinish > 0; }
    uint32_t getTimeFinish() const override { return timeFinish; }
    uint32_t getTimeLeft() const;
    int getProgress() const override { return progress; }
    bool isFulfilled() const { return progress >= getCount(); }
    std::string getImplementerId() const override { return implementerId; }
    bool isAvailableByTime() const override { return true; }

    // It fails by itself when its time runs out.
    int state() const override;
    // Marks it as complete, removed or failed; no mark goes again by this.
    void setState(int value) override;
    void setFailed() { setState(FAILED); }

    // For whoever has shown what became of it.
    bool isOld() const { return old; }
    void setOld() { old = true; }

private:
    bool isTimeOver() const;

    int extra;
    std::string implementerId;
    uint32_t timeFinish = 0;
    int progress = 0;
    bool isSuccess = false;
    bool isRemoved = false;
    bool isFailed = false;
    bool old = false;
};

}
