#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

#include <string>
#include <vector>

namespace quenbrook {

// A time in which races are run.
class RacingSchedule : public Counted {
public:
    RacingSchedule(std::string id, const Value& record);

    void update(const Value& record);

    const std::string& getId() const { return id; }
    // The discipline of the pets that counts in it.
    int getTypeId() const { return typeId; }
    uint32_t getStartTime() const { return stime; }
    uint32_t getEndTime() const { return etime; }
    bool isActive() const;
    // Seconds, never below 0.
    uint32_t getTimeLeft() const;
    uint32_t getTimeForStart() const;

private:
    std::string id;
    uint32_t stime = 0;
    uint32_t etime = 0;
    int typeId = 0;
};

// When races begin and end, as far as the server has told.
class RacingSchedules : public Disposable {
public:
    void update(const Value& global);

    RacingSchedule* getById(const std::string& id) const;
    // The next one that hasn't begun, or none.
    RacingSchedule* getNearestSchedule() const;
    // The one that runs now, or none.
    RacingSchedule* getFirstActiveSchedule() const;

private:
    // By start.
    std::vector<Ref<RacingSchedule>> all;
};

}
