#pragma once

#include "platform/base/Value.h"
#include "staticData/levels/ObjectCount.h"

#include <array>
#include <vector>

namespace quenbrook {

class Level;

// What a level asks for, and its scores for one, two and three stars.
class LevelTargets {
public:
    using Stars = std::array<int, 3>;

    LevelTargets() = default;
    LevelTargets(const Level& level, const Value& record);

    // The list itself: the level editor changes it in place.
    std::vector<Ref<ObjectCount>>& getNeedObjects() { return needObjects; }
    const std::vector<Ref<ObjectCount>>& getNeedObjects() const { return needObjects; }
    ObjectCount* getNeedObjectById(int id) const;
    bool isObjectNeeded(int id) const { return getNeedObjectById(id) != nullptr; }
    bool isObjectsCountAchieved(int id, int count) const;

    const Stars& getStars() const { return stars; }
    void setStars(const Stars& value) { stars = value; }
    int getStarsByScore(int score) const;

private:
    Stars stars{};
    std::vector<Ref<ObjectCount>> needObjects;
};

}
