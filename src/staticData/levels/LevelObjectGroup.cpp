/*
 * Picks one piece out of a set by weight. get() drops the excluded members, asks weightOf() about
 * the rest and lets the drawn member answer for itself, so nested groups are resolved by
 * recursion. Without a board the members count with their own probability; with one, the bounds,
 * the available colours and the level phase come in. Copying and applying a state reach the
 * members as well.
 */
#include "staticData/levels/LevelObjectGroup.h"

#include "game/GameFieldController.h"
#include "game/cells/GameFieldMatrix.h"
#include "game/gameObjects/GameObjectType.h"
#include "platform/base/Random.h"
#include "staticData/levels/LevelColors.h"

#include <algorithm>
#include <limits>

namespace quenbrook {

namespace {

bool isGroup(const Ref<LevelObject>& object)
{
    return dynamic_cast<const LevelObjectGroup*>(object.get()) != nullptr;
}

}

LevelObjectGroup::LevelObjectGroup(int id, double probability) : LevelObject(id, 0, probability) {}

LevelObject* LevelObjectGroup::get(const LevelColors& colors, const Objects* excluded,
                                   const GameFieldMatrix* board)
{
    // Excluded members count here too, so the way of weighing does not change with the exclusions.
    const bool hasGroups = std::any_of(objects.begin(), objects.end(), isGroup);
    std::vector<LevelObject*> candidates;
    std::vector<double> weights;
    for (const Ref<LevelObject>& member : objects) {
        if (excluded && std::find(excluded->begin(), excluded->end(), member) != excluded->end())
            continue;
        candidates.push_back(member.get());
        weights.push_back(weightOf(*member, colors, board, hasGroups));
    }
    if (candidates.empty())
        return nullptr;
    return candidates[Random::current().weighted(weights)]->get(colors, excluded, board);
}

double LevelObjectGroup::weightOf(const LevelObject& member, const LevelColors& colors,
                                  const GameFieldMatrix* board, bool hasGroups) const
{
    if (!board)
        return member.getProbability();
    // Tested before min, so a member that has reached its max is out whatever its other settings
    // say.
    if (member.getMax() > 0 && board->getObjectsCountById(member.getId()) >= member.getMax())
        return 0;
    if (!colors.isColorAvailable(member.getColor()))
        return 0;
    if (GameObjectType::isCheeseCake(member.getId()) &&
        board->getController().getPhase() == LevelPhase::BLAST)
        return 0;
    // In a group of plain pieces the level's colour weights replace the member's own, and min is
    // not looked at.
    if (member.getColor() != 0 && !hasGroups)
        return colors.getColorProbability(member.getColor());
    // With min 3 and 2 on the board the member gets the largest double, which dwarfs ordinary
    // weights; from 3 on its own probability counts.
    if (member.getMin() > 0 && board->getObjectsCountById(member.getId()) < member.getMin())
        return std::numeric_limits<double>::max();
    return member.getProbability();
}

Ref<LevelObject> LevelObjectGroup::copy() const
{
    Ref<LevelObjectGroup> result = make<LevelObjectGroup>(getId(), getProbability());
    result->setState(getState());
    // Members are copied too, so a state or weight set in the copy leaves the shared pieces alone.
    for (const Ref<LevelObject>& member : objects)
        result->objects.push_back(member->copy());
    return result;
}

void LevelObjectGroup::applyState(int value)
{
    // Changes members in place, so a shared group has to be copied first, as copyWithState does.
    setState(value);
    for (const Ref<LevelObject>& member : objects)
        member->setState(value);
}

void LevelObjectGroup::addObject(Ref<LevelObject> object)
{
    if (std::find(objects.begin(), objects.end(), object) == objects.end())
        objects.push_back(std::move(object));
}

void LevelObjectGroup::removeObject(const LevelObject& object)
{
    std::erase_if(objects, [&](const Ref<LevelObject>& member) { return member == &object; });
}

LevelObject* LevelObjectGroup::getObjectIfExist(const LevelObject& object) const
{
    for (const Ref<LevelObject>& member : objects) {
        // Colour is not compared, and a nested group can match itself before its members are
        // searched.
        if (member->getId() == object.getId() && member->getState() == object.getState())
            return member.get();
        if (auto* group = dynamic_cast<const LevelObjectGroup*>(member.get()))
            if (LevelObject* found = group->getObjectIfExist(object))
                return found;
    }
    return nullptr;
}

}
