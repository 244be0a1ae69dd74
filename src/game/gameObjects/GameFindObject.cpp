#include "game/gameObjects/GameFindObject.h"

#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/PieceArt.h"
#include "staticData/monsters/Monster.h"
#include "swfParser/Builders.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

constexpr int ONE_CELL = 11;
constexpr int LARGE = 21;

// These pictures lie on their side.
bool isLying(int size)
{
    return size == 21 || size == 32;
}

}

GameFindObject::GameFindObject(int size) : GameCellObject(GameObjectType::FIND_OBJECT)
{
    state = size > 0 ? size : ONE_CELL;
}

Ref<Clip> GameFindObject::getIcon(int size)
{
    const std::string number = std::to_string(size > 0 ? size : ONE_CELL);
    if (!*curMonster)
        return PieceArt::playing("find_object_" + number, "cur");
    Ref<Clip> frame = $clip("find_object_mnstr_" + number);
    Ref<Clip> icon = (*curMonster)->getIcon(size > LARGE ? 2 : 1);
    icon->setAlpha(0.75);
    if (isLying(size))
        icon->setRotation(MathExt::getRadians(-90));
    if (auto* place = frame->find<DisplayObjectContainer>("icon"))
        place->addChild(icon);
    return frame;
}

}
