#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <map>

namespace quenbrook {

class Level;

// How well somebody has played a level.
class UserLevel : public Counted {
public:
    explicit UserLevel(Ref<Level> level) : level(std::move(level)) {}

    // "stars:score"
    void update(const Value& result);
    void setTime(uint32_t end) { time = end; }

    Level* getLevel() const { return level.get(); }
    int getStars() const { return stars; }
    int getBestScrore() const { return bestScore; }
    bool isFinished() const { return stars > 0; }
    int getTimeLeft() const;

private:
    Ref<Level> level;
    int stars = 0;
    int bestScore = 0;
    uint32_t time = 0;
};

// The same for all levels.
class UserLevels : public Counted {
public:
    UserLevels();

    void update(const Value& record);

    // None for a level that there isn't.
    UserLevel* getById(int id) const;
    int getStars() const { return stars; }

private:
    std::map<int, Ref<UserLevel>> all;
    int stars = 0;
};

}
