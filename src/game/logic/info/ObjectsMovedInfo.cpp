#include "game/logic/info/ObjectsMovedInfo.h"

#include "game/logic/info/ObjectsAddedInfo.h"

#include <algorithm>
#include <cstdlib>

namespace quenbrook {

void ObjectMoveInfo::add(GameCell& fromCell, GameCell& toCell)
{
    path.push_back({Ref(&fromCell), Ref(&toCell)});
    if (fromCell.getPortalType() == GameCell::PORTAL_IN) {
        ++pathLength;
        return;
    }
    const Position& from = fromCell.getPosition();
    const Position& to = toCell.getPosition();
    pathLength += std::abs(to.getGameX() - from.getGameX()) + std::abs(to.getGameY() - from.getGameY());
}

void ObjectsMovedInfo::addMoved(GameObject& object, GameCell& fromCell, GameCell& toCell)
{
    auto record = std::find_if(all.begin(), all.end(),
                               [&](const ObjectMoveInfo& info) { return info.getGameObject() == &object; });
    if (record == all.end())
        record = all.emplace(all.end(), Ref(&object));
    record->add(fromCell, toCell);
}

void ObjectsMovedInfo::addAdded(const ObjectsAddedInfo& added)
{
    for (const ObjectAddedInfo& info : added.getAll())
        if (info.fromCell && info.toCell && !exists(*info.gameObject))
            addMoved(*info.gameObject, *info.fromCell, *info.toCell);
}

void ObjectsMovedInfo::apply() const
{
    for (const ObjectMoveInfo& info : all)
        info.getPath().front().fromCell->moveObject(nullptr);
    for (const ObjectMoveInfo& info : all) {
        info.getMovedTo()->moveObject(Ref(info.getGameObject()));
        info.getGameObject()->setPosition(info.getMovedTo()->getPosition());
    }
}

const ObjectMoveInfo* ObjectsMovedInfo::getMoved(const GameObject& object) const
{
    for (const ObjectMoveInfo& info : all)
        if (info.getGameObject() == &object)
            return &info;
    return nullptr;
}

GameCell* ObjectsMovedInfo::getMovedTo(const GameObject& object) const
{
    const ObjectMoveInfo* info = getMoved(object);
    return info ? info->getMovedTo() : nullptr;
}

int ObjectsMovedInfo::getMovedPathLength(const GameObject& object) const
{
    const ObjectMoveInfo* info = getMoved(object);
    return info ? info->getPathLength() : 0;
}

}
