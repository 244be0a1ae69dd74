/*
 * Reads a cell from a server record and writes it back in the same form. Levels are copied by this
 * round trip, so whatever play needs has to pass through both the constructor and toAmf. Objects
 * start as the registry's shared ones and are copied before they get a state of their own. The
 * data that some kinds carry sits in that state or in idObjectGenerate, so readMainObject and
 * mainObjectToAmf must treat the same kinds alike.
 */
#include "staticData/levels/LevelCell.h"

#include "core/Game.h"
#include "game/gameObjects/GameObjectType.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"

#include <algorithm>

namespace quenbrook {

namespace {

using Type = GameObjectType;

// Clockwise from up; the place in the list is the state.
constexpr std::string_view CHEESECAKE_DIRECTIONS[] = {"", "u", "ur", "r", "dr", "d", "dl", "l", "ul"};

LevelObject* registered(const Value& type)
{
    return Game::getStaticData()->getLevelObjects()->getById(type.toInt());
}

// This key is written as the type of an object, and registered looks that type up when the record
// is read back.
int keyOf(const LevelObject& object)
{
    return Game::getStaticData()->getLevelObjects()->getIndexByLevelObject(object);
}

// The index in the list becomes the state, so "r" gives 3. Text that is not listed gives 0.
int directionState(const std::string& text)
{
    auto found = std::find(std::begin(CHEESECAKE_DIRECTIONS), std::end(CHEESECAKE_DIRECTIONS), text);
    return found == std::end(CHEESECAKE_DIRECTIONS) ? 0 : static_cast<int>(found - CHEESECAKE_DIRECTIONS);
}

// "0:3" is 3 and back, with as many digits as the kind has colours.
int stateOfColors(const Value& colors)
{
    // Once the separators are gone, "0:3" is "03" and then 3. Each colour must therefore be a
    // single digit, or the parts could not be told apart again.
    return Value(replaceAll(colors.toText(), ":", "")).toInt();
}

std::string colorsOfState(int state, size_t count)
{
    std::string digits = std::to_string(state);
    // Puts back the zeros that the number lost: state 3 with two colours becomes "03" and then
    // "0:3". The min keeps the unsigned subtraction from wrapping when there are more digits than
    // count.
    digits.insert(0, count - std::min(count, digits.size()), '0');
    std::vector<std::string> colors;
    for (char digit : digits)
        colors.emplace_back(1, digit);
    return join(colors, ":");
}

}

LevelCell::LevelCell(const Value& record, int x, int y) : x(x), y(y)
{
    if (record["object"].isPresent())
        readMainObject(record["object"]);
    // Must come after the main object: both may set idObjectGenerate, and a display case on top
    // then overrides a bucket's value.
    if (record["topObject"].isPresent())
        readTopObject(record["topObject"]);
    if (record["portal"].isPresent())
        portal.emplace(record["portal"]);
    if (record["walls"].isPresent())
        walls.emplace(record["walls"]);
    if (record["belt"].isSet())
        beltType = record["belt"].toText();

    findObject = record["findObject"].toInt();
    // toAmf writes these four flags even when they are false, so a copy depends on isSet taking a
    // stored false as not set.
    dropDownCollector = record["collector"].isSet();
    objectGenerator = record["spawner"].isSet();
    invisible = record["invisible"].isSet();
    empty = record["empty"].isSet();

    if (record["cellObject"].isPresent())
        levelCellObject = Ref(registered(record["cellObject"]["type"]));
}

void LevelCell::readMainObject(const Value& record)
{
    colorIndexInObject = record["colorIndex"].toInt();
    levelObject = Ref(registered(record["type"]));
    // A type that the registry doesn't know leaves the cell without a main object, and the rest
    // needs its id.
    if (!levelObject)
        return;

    const int id = levelObject->getId();
    const Value value = record["value"];
    // The written record has no field for this flag: a copy derives it again from the object that
    // the cell holds when it is written.
    if (id == Type::DROP_DOWN)
        dropDownGenerator = true;
    else if (id == Type::BUCKET_MASTER)
        idObjectGenerate = value.toInt();
    else if (id == Type::DUAL_COLOR_OBJECT || id == Type::COLOR_PIE_3)
        setOwnState(stateOfColors(record["color"]));
    else if (Type::isCheeseCake(id))
        setOwnState(directionState(value.toText()));
    else if (id == Type::OBJECT_GENERATOR || id == Type::BAKED_ALASKA ||
             id == Type::BROWNIE_PLATE_RECT_MASTER || id == Type::OBJECT_CHAIN_GENERATOR_LINE ||
             Type::isTimerBomb(id))
        setOwnState(value.toInt());
}

void LevelCell::setOwnState(int state)
{
    // The copy must come first, or the state would be applied to the registry's object and show in
    // every cell that shares it.
    levelObject = levelObject->copy();
    levelObject->applyState(state);
}

void LevelCell::readTopObject(const Value& record)
{
    levelTopObject = Ref(registered(record["type"]));
    if (record["type"].toInt() != Type::DISPLAY_CASE)
        return;
    idObjectGenerate = record["data"].toInt();
    // A display case whose data is 0 produces BOMB_LINE, and toAmf then writes that id in place of
    // the 0.
    if (idObjectGenerate == 0)
        idObjectGenerate = Type::BOMB_LINE;
}

bool LevelCell::isMonsterGenerator() const
{
    // Follows the present object, unlike the drop-down flag, which is fixed when the record is
    // read.
    return levelObject && Type::isMonster(levelObject->getId());
}

Value LevelCell::toAmf() const
{
    Value record = Value::record();
    if (levelObject)
        record.set("object", mainObjectToAmf());
    if (levelCellObject)
        record.set("cellObject", Value::record({{"type", keyOf(*levelCellObject)}}));
    if (levelTopObject) {
        const int key = keyOf(*levelTopObject);
        Value top = Value::record({{"type", key}});
        if (key == Type::DISPLAY_CASE)
            top.set("data", idObjectGenerate);
        record.set("topObject", top);
    }
    record.set("collector", dropDownCollector);
    record.set("spawner", objectGenerator);
    record.set("invisible", invisible);
    record.set("empty", empty);
    if (findObject > 0)
        record.set("findObject", findObject);
    if (!beltType.empty())
        record.set("belt", beltType);
    if (portal)
        record.set("portal", portal->toServer());
    // A cell whose walls have all been deleted is written without the field, so its copy has no
    // walls object at all.
    if (walls && !walls->isEmpty())
        record.set("walls", walls->toServer());
    return record;
}

Value LevelCell::mainObjectToAmf() const
{
    const int id = levelObject->getId();
    const int state = levelObject->getState();
    Value record = Value::record({{"type", keyOf(*levelObject)}});
    if (colorIndexInObject != 0)
        record.set("colorIndex", colorIndexInObject);

    // The state alone doesn't tell how many colours there are, so the kind gives the count: state
    // 12 of a COLOR_PIE_3 is written as "0:1:2".
    if (id == Type::DUAL_COLOR_OBJECT)
        record.set("color", colorsOfState(state, 2));
    else if (id == Type::COLOR_PIE_3)
        record.set("color", colorsOfState(state, 3));
    else if (Type::isCheeseCake(id)) {
        // Keeps the index inside the list and leaves out 0, which is no direction. State 5 is
        // written as "d".
        if (state >= 1 && state <= 8)
            record.set("value", CHEESECAKE_DIRECTIONS[state]);
    } else if (id == Type::BUCKET_MASTER) {
        if (idObjectGenerate > 0)
            record.set("value", idObjectGenerate);
    } else if (id == Type::OBJECT_GENERATOR || id == Type::BAKED_ALASKA ||
               id == Type::BROWNIE_PLATE_RECT_MASTER || id == Type::OBJECT_CHAIN_GENERATOR_LINE ||
               Type::isTimerBomb(id))
        record.set("value", state);
    return record;
}

}
