#include "staticData/levels/ObjectCount.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"

namespace quenbrook {

ObjectCount::ObjectCount(int id, int count) : id(id), count(count)
{
    if (const LevelObject* object = Game::getStaticData()->getLevelObjects()->getById(id))
        this->id = object->getId();
}

}
