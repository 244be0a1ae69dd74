#include "game/logic/info/ObjectsAddedInfo.h"

namespace quenbrook {

void ObjectsAddedInfo::addAdded(GameObject& object, GameCell* fromCell, GameCell* toCell, GameObject* creator,
                                bool bezye)
{
    if (!exists(object))
        all.push_back({Ref(&object), Ref(fromCell), Ref(toCell), Ref(creator), bezye});
}

void ObjectsAddedInfo::addListAdded(const GameObjects& objects)
{
    for (const Ref<GameObject>& object : objects)
        addAdded(*object, nullptr, nullptr);
}

void ObjectsAddedInfo::delFromAdded(const GameObject& object)
{
    std::erase_if(all, [&](const ObjectAddedInfo& info) { return info.gameObject == &object; });
}

const ObjectAddedInfo* ObjectsAddedInfo::getAdded(const GameObject& object) const
{
    for (const ObjectAddedInfo& info : all)
        if (info.gameObject == &object)
            return &info;
    return nullptr;
}

}
