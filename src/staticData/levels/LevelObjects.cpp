/*
 * Builds the table from type codes to shared pieces and groups, and answers questions about it in
 * both directions. The constructor fills the map bottom up, since a group can only take members
 * that are already registered. A key and an object's id are two things: several keys may lead to
 * objects of one id that differ in colour or state. Reading goes from key to object through
 * getById(), and getIndexByLevelObject() finds the key again by comparing id, colour and, where it
 * counts, state.
 */
#include "staticData/levels/LevelObjects.h"

#include "game/gameObjects/GameObjectType.h"

#include <algorithm>

namespace quenbrook {

namespace {

using Type = GameObjectType;

constexpr int COLORS = 6;

// Each base code stands for a group, and the six codes after it for its coloured pieces.
constexpr int FAMILIES[] = {Type::BOMB,        Type::RABBIT, Type::JELLY, Type::TIMERBOMB, Type::BOMB_ROW,
                            Type::BOMB_COLUMN, Type::BOMB_X, Type::HAT,   Type::BOX,       Type::CHEESECAKE};

constexpr int SINGLES[] = {
    Type::PUZZLE,
    Type::RAINBOW,
    Type::DROP_DOWN,
    Type::BROWNIE_PLATE_SLAVE,
    Type::COLOR_PIE_6,
    Type::FOG,
    Type::CAGE,
    Type::COLOR_CHANGER,
    Type::SPINNER_CLOCKWISE,
    Type::SPINNER_COUNTER_CLOCKWISE,
    Type::COLOR_PIE_5,
    Type::BUCKET_SLAVE,
    Type::MILK_GENERATOR,
    Type::SUN_MOON,
    Type::MARSHMALLOW_CARAMEL,
    Type::FIND_OBJECT,
    Type::SUGAR_COOKIE,
    Type::STONE_GENERATOR_SLAVE,
    Type::OBJECT_CELL_BREAKER,
    Type::DISPLAY_CASE,
    Type::STONE_CELL_GENERATOR,
    Type::DUAL_COLOR_OBJECT,
    Type::CAGE_GENERATOR,
    Type::COLOR_PIE_3,
    Type::OBJECT_BREAKER,
    Type::OBJECT_GENERATOR,
    Type::TOP_OBJECT_CHAIN,
    Type::OBJECT_CHAIN_GENERATOR_LINE,
    Type::BROWNIE_PLATE_RECT_SLAVE,
    Type::BAKED_ALASKA,
    Type::CHAIN_GENERATOR_CELL,
};

// Both the id that registered swappers carry and their coloured codes are listed, so the check
// holds for either.
constexpr int CELL_OBJECTS[] = {
    Type::STONE_CELL_GENERATOR, Type::CHAIN_GENERATOR_CELL, Type::PIECE_SWAPPER,
    Type::PIECE_SWAPPER_RED,    Type::PIECE_SWAPPER_YELLOW, Type::PIECE_SWAPPER_GREEN,
    Type::PIECE_SWAPPER_BLUE,   Type::PIECE_SWAPPER_ORANGE, Type::PIECE_SWAPPER_PURPLE,
    Type::COLOR_CHANGER,        Type::SPINNER_CLOCKWISE,    Type::SPINNER_COUNTER_CLOCKWISE,
    Type::STONE_CELL,           Type::OBJECT_CELL_BREAKER};

constexpr int TOP_OBJECTS[] = {Type::CAGE, Type::DISPLAY_CASE, Type::TOP_OBJECT_CHAIN};

// These carry their state in other fields of the cell record.
bool isWrittenWithoutState(int id)
{
    switch (id) {
    case Type::DUAL_COLOR_OBJECT:
    case Type::COLOR_PIE_3:
    case Type::OBJECT_GENERATOR:
    case Type::OBJECT_CHAIN_GENERATOR_LINE:
    case Type::BROWNIE_PLATE_RECT_MASTER:
    case Type::BAKED_ALASKA:
        return true;
    default:
        return Type::isTimerBomb(id) || Type::isCheeseCake(id);
    }
}

template <size_t N>
bool isIn(const int (&list)[N], int id)
{
    return std::find(std::begin(list), std::end(list), id) != std::end(list);
}

}

LevelObjects::LevelObjects()
{
    // For plain chips key, id and colour are the same number: chip 3 is add(3, 3, 3). They come
    // first because the groups below look them up.
    for (int color = 1; color <= COLORS; ++color)
        add(color, color, color);
    addGroup(Type::COMMON, {3, 6, 1, 5, 2, 4});

    for (int base : FAMILIES) {
        for (int color = 1; color <= COLORS; ++color)
            add(base + color, base + color, color);
        addGroup(base, {base + 1, base + 2, base + 3, base + 4, base + 5, base + 6});
    }
    // Its members are themselves groups from the loop above, so a pick first chooses the direction
    // and then the colour. The 0 is the weight of the whole group inside another one.
    addGroup(Type::BOMB_LINE, {Type::BOMB_COLUMN, Type::BOMB_ROW}, 0);

    for (int base : {Type::POTION, Type::FOOD_COLORING, Type::CHOCOLATE_KISS}) {
        for (int color = 1; color <= COLORS; ++color)
            add(base + color, base + color, color);
        addGroup(base, {1, 2, 3, 4, 5, 6});
    }

    // The levels share one id and differ by state: level 3 gets key STONE + 2, id STONE and state
    // 3.
    for (int level = 1; level <= 6; ++level)
        add(Type::STONE + level - 1, Type::STONE, 0, level);
    for (int level = 1; level <= 3; ++level)
        add(Type::LOCK + level - 1, Type::LOCK, 0, level);
    add(Type::STONE_CELL, Type::STONE_CELL, 0, 1);
    add(Type::STONE_CELL_2, Type::STONE_CELL, 0, 2);
    add(Type::STONE_CELL_3, Type::STONE_CELL, 0, 3);

    for (int color = 1; color <= COLORS; ++color)
        add(Type::PIECE_SWAPPER + color, Type::PIECE_SWAPPER, color);
    // The bare code leads to the very same object as the yellow one. The loop above must run
    // first, or operator[] would insert a null entry.
    all[Type::PIECE_SWAPPER] = all[Type::PIECE_SWAPPER_YELLOW];

    // The last argument is the state a piece starts with when a record gives none of its own.
    add(Type::BROWNIE_PLATE_MASTER, Type::BROWNIE_PLATE_MASTER, 0, 8);
    add(Type::BUCKET_MASTER, Type::BUCKET_MASTER, 0, 4);
    add(Type::STONE_GENERATOR_MASTER, Type::STONE_GENERATOR_MASTER, 0, 2);
    add(Type::BROWNIE_PLATE_RECT_MASTER, Type::BROWNIE_PLATE_RECT_MASTER, 0, 6);
    for (int id : SINGLES)
        add(id, id, 0);
}

void LevelObjects::add(int key, int id, int color, int state)
{
    Ref<LevelObject> object = make<LevelObject>(id, color);
    object->setState(state);
    // A key used twice keeps the later object.
    all[key] = std::move(object);
}

void LevelObjects::addGroup(int key, std::initializer_list<int> members, double probability)
{
    Ref<LevelObjectGroup> group = make<LevelObjectGroup>(key, probability);
    // at() throws for a member that is not registered yet, so a wrong order shows at once.
    for (int member : members)
        group->addObject(all.at(member));
    all[key] = group;
}

LevelObject* LevelObjects::getById(int id) const
{
    // These codes are read as locks and are not keys of their own, so a piece read through one is
    // found again under the lock's key.
    switch (id) {
    case Type::ZODIAK:
        id = Type::LOCK;
        break;
    case Type::ZODIAK_2:
        id = Type::LOCK_2;
        break;
    case Type::ZODIAK_3:
        id = Type::LOCK_3;
        break;
    default:
        break;
    }
    auto found = all.find(id);
    return found == all.end() ? nullptr : found->second.get();
}

bool LevelObjects::isCellObject(int id) const
{
    // Expects an object's id, not its key: STONE_CELL_2 is not listed because its object carries
    // the id STONE_CELL.
    return isIn(CELL_OBJECTS, id);
}

bool LevelObjects::isTopObject(int id) const
{
    return isIn(TOP_OBJECTS, id);
}

int LevelObjects::getIndexByLevelObject(const LevelObject& object) const
{
    // For these kinds the registered state would rarely match, so id and colour decide alone.
    const bool checkState = !isWrittenWithoutState(object.getId());
    // Keys are walked in ascending order and the lowest match wins. A STONE of state 3 gives STONE
    // + 2; one of state 7 matches nothing and gives -1.
    for (const auto& [key, registered] : all)
        if (registered->equal(object, checkState))
            return key;
    return -1;
}

int LevelObjects::getServerLogObjectId(int type)
{
    // Common types are numbered from one lower, so chip 3 is logged as 2; kinds without a number
    // of their own share 0.
    if (Type::isCommon(type))
        return type - 1;
    return type == Type::DROP_DOWN ? 9 : 0;
}

}
