/*
 * Picks the picture for a board object from its id. The constructor first resolves the id through
 * the level objects, and the icon methods then work with the resolved one. The ribbon prefers a
 * symbol of its own and falls back to the general icon, which comes from a fixed choice by type,
 * from the wanted monster, or from the chip animation of the season.
 */
#include "staticData/levels/ObjectCount.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnimCached.h"
#include "game/gameObjects/GameDualColorObject.h"
#include "game/gameObjects/GameFindObject.h"
#include "game/gameObjects/GameObjectGenerator.h"
#include "game/gameObjects/GameObjectType.h"
#include "global/Season.h"
#include "platform/skeleton/ArmatureData.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr int monsterIconSize = 11;

Ref<Clip> animation(const std::string& name, const std::string& label = "cur")
{
    return $animCache(name, {}, label, false);
}

Ref<Clip> smaller(Ref<Clip> clip)
{
    // A missing clip passes through as null, so a caller can wrap a lookup without checking it
    // first.
    if (clip)
        clip->setScale(0.8);
    return clip;
}

// What a piece looks like, without the piece.
Ref<Clip> artOf(const Ref<GameObject>& piece)
{
    // The piece is redrawn before its content is taken. The clip is then detached from it, so that
    // it can be put under another parent, and the local reference keeps it alive when the
    // temporary piece goes.
    piece->redraw();
    Ref<Clip> art(piece->getContentClip());
    if (art)
        art->removeFromParent();
    return art;
}

Ref<Clip> iconOf(int id)
{
    using Type = GameObjectType;
    switch (id) {
    case Type::COLOR_PIE_5:
        return animation("gameobject_1006");
    case Type::MARSHMALLOW_CARAMEL:
        return animation("fog_puzzle", "idle");
    case Type::DISPLAY_CASE:
        return animation("gameobject_3006", "idle");
    // These three share one naming rule, with the id as the suffix of the animation name.
    case Type::STONE:
    case Type::LOCK:
    case Type::STONE_CELL:
        return smaller(animation("gameobject_" + std::to_string(id)));
    // Of these only the coloured ones have art.
    case Type::BOMB_ROW:
        return animation("bomb_h_1");
    case Type::BOMB_COLUMN:
        return animation("bomb_v_1");
    case Type::PIECE_SWAPPER:
        return animation("gameobject_1031");
    case Type::DUAL_COLOR_OBJECT:
        return artOf(make<GameDualColorObject>(0));
    case Type::OBJECT_GENERATOR:
        return artOf(make<GameObjectGenerator>(nullptr, nullptr));
    }
    // Ids that the switch doesn't handle get here. Without a current monster the find object takes
    // the chip name below like any other id.
    if (id == Type::FIND_OBJECT && *GameFindObject::curMonster)
        return GameFindObject::getIcon(monsterIconSize);
    std::string name = Season::getChipAnimName(id);
    // The data is checked before the animation is built; null tells getIcon to use an empty clip.
    return $animData(name) ? animation(name) : nullptr;
}

}

ObjectCount::ObjectCount(int id, int count) : id(id), count(count)
{
    // The parameter hides the member, hence this->id. An id that the level objects don't know
    // stays as it was given.
    if (const LevelObject* object = Game::getStaticData()->getLevelObjects()->getById(id))
        this->id = object->getId();
}

Ref<Clip> ObjectCount::getIcon() const
{
    Ref<Clip> icon = iconOf(id);
    return icon ? icon : make<Clip>();
}

Ref<Clip> ObjectCount::getIconForRibbon() const
{
    // Id 12 asks for the symbol gameobject_icon_12, and getIcon steps in when no such class
    // exists.
    std::string symbol = "gameobject_icon_" + std::to_string(id);
    return $class(symbol).isPresent() ? $clip(symbol) : getIcon();
}

}
