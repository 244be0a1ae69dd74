#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <string>
#include <vector>

namespace quenbrook {

class RacingLeague : public Counted {
public:
    explicit RacingLeague(const Value& record);

    int getId() const { return id; }
    const std::string& getName() const { return name; }

private:
    int id = 0;
    std::string name;
};

// The leagues of races between communities, the lowest first.
class RacingData : public Counted {
public:
    explicit RacingData(const Value& records);

    const std::vector<Ref<RacingLeague>>& getLeagues() const { return leagues; }
    RacingLeague* getLeagueById(int id) const;

private:
    std::vector<Ref<RacingLeague>> leagues;
};

}
