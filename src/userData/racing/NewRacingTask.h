#pragma once

#include "userData/racing/RacingTask.h"

namespace quenbrook {

class Value;

// One of the twelve slots of a community's board, with the task that it offers.
class NewRacingTask : public RacingTask {
public:
    using RacingTask::RacingTask;

    // The race's data. True when the slot has another task or rests until another moment.
    bool update(const Value& race);

    // The lowest player level that may take it.
    int getLevel() const { return level; }
    bool isAvailableByLevel() const override;
    bool isAvailableByTime() const override { return getTimeLeftForAvailable() == 0; }
    uint32_t getTimeLeftForAvailable() const override;
    int getWeight() const override { return weight; }
    int index() const override { return ind; }
    void setIndex(int value) override { ind = value; }

private:
    uint32_t availableTime = 0;
    int weight = 0;
    int level = 0;
    int ind = 0;
};

}
