/*
 * Reads a level's goals and star scores from its record and checks progress against them. The
 * level's grid must be complete before construction, since targets may be counted on it.
 */
#include "staticData/levels/LevelTargets.h"

#include "platform/base/Text.h"
#include "staticData/levels/Level.h"

namespace quenbrook {

LevelTargets::LevelTargets(const Level& level, const Value& record)
{
    for (size_t i = 0; i < stars.size(); ++i)
        stars[i] = record["stars"][i].toInt();

    for (const Value& target : record["targets"].values()) {
        // "12:5" asks for five of id 12, while "12:-1" asks for as many as the grid holds now.
        std::vector<std::string> parts = split(target.toText(), ":");
        const int id = Value(parts[0]).toInt();
        const std::string count = parts.size() > 1 ? parts[1] : "";
        // As many as stand on the grid, counted by the id as it is written.
        const int number = count == "-1" ? level.getObjectsCount(id) : Value(count).toInt();
        needObjects.push_back(make<ObjectCount>(id, number));
    }
}

ObjectCount* LevelTargets::getNeedObjectById(int id) const
{
    for (const Ref<ObjectCount>& target : needObjects)
        if (target->getId() == id)
            return target.get();
    return nullptr;
}

bool LevelTargets::isObjectsCountAchieved(int id, int count) const
{
    const ObjectCount* target = getNeedObjectById(id);
    // An id that is not asked for counts as achieved.
    return !target || target->getCount() <= count;
}

int LevelTargets::getStarsByScore(int score) const
{
    // Goes from the highest threshold down: with 100, 200 and 300 a score of 250 gives 2. A score
    // equal to a threshold reaches it.
    for (int number = 3; number > 0; --number)
        if (score >= stars[static_cast<size_t>(number - 1)])
            return number;
    return 0;
}

}
