/*
 * Turns one level record into a Level. read() creates the level and fills it in steps, and the
 * grid has to be first: the spawn cells of the mechanics, the count of drop-down pieces and
 * targets that ask for everything on the grid are all taken from it. Type codes are resolved
 * through the shared registry, and pieces with a state or weight from the record are copied before
 * they are changed. Unknown codes and model ids are left out and do not stop the reading.
 */
#include "staticData/levels/LevelReader.h"

#include "core/Game.h"
#include "game/gameObjects/GameObjectType.h"
#include "global/logs/Log.h"
#include "platform/base/Take.h"
#include "platform/base/Text.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/LevelObjects.h"

namespace quenbrook {

namespace {

LevelObject* registered(const Value& type)
{
    return Game::getStaticData()->getLevelObjects()->getById(type.toInt());
}

Ref<LevelColors> colorsOf(const Value& list)
{
    Ref<LevelColors> colors = make<LevelColors>();
    // An entry is a colour and its weight with a colon between: "3:40" is colour 3 with weight 40.
    for (const Value& entry : list.values()) {
        std::vector<std::string> parts = split(entry.toText(), ":");
        const Value probability = parts.size() > 1 ? Value(parts[1]) : Value();
        colors->add({Value(parts[0]).toInt(), probability.toReal()});
    }
    return colors;
}

// An own copy with the record's state, or none for an unknown type.
Ref<LevelObject> copyWithState(const Value& entry)
{
    const LevelObject* object = registered(entry["type"]);
    if (!object)
        return nullptr;
    Ref<LevelObject> own = object->copy();
    // A plain piece keeps its registered state when the value is 0, such as 4 for BUCKET_MASTER. A
    // group is set even to 0, so that its members agree with it.
    if (entry["value"].toInt() != 0 || dynamic_cast<LevelObjectGroup*>(own.get()))
        own->applyState(entry["value"].toInt());
    return own;
}

std::vector<Ref<Item>> boostsOf(const Value& modelIds)
{
    std::vector<Ref<Item>> boosts;
    for (const Value& modelId : modelIds.values()) {
        // Unknown ids are logged and skipped, so the result can be shorter than the record's list.
        if (Item* item = Game::getStaticData()->getItems()->getByModelId(modelId.toText()))
            boosts.push_back(Ref(item));
        else
            log("unknown booster " + modelId.toText());
    }
    return boosts;
}

}

Ref<Level> Level::ofServer(const Value& record)
{
    return LevelReader(record).read();
}

Ref<Level> LevelReader::read()
{
    level = make<Level>(record["id"].toInt());
    readGrid();
    readColors();
    readSpawnQueue();
    readMechanics();
    readSpawnGroups();
    readBoosts();
    readTutorial();
    if (level->getObjectsCount(GameObjectType::DROP_DOWN) > 0)
        level->type = LevelType::COLLECTION;
    // Needs the finished grid, because a target count of -1 is replaced by the number of such
    // pieces on it.
    level->targets = LevelTargets(*level, record);
    level->moves = record["moves"].toInt();
    take(record, "difficulty", level->difficulty);
    // Moves the only Ref out, so a reader is good for one read.
    return std::move(level);
}

void LevelReader::readGrid()
{
    // Stands in for a cell that the record does not have: any common chip may lie there.
    static const Value anyChip =
        Value::record({{"object", Value::record({{"type", GameObjectType::COMMON}})}});

    // Negative sizes become 0, which gives an empty grid.
    level->width = std::max(0, record["width"].toInt());
    level->height = std::max(0, record["height"].toInt());
    bool hasSpawner = false;
    std::vector<LevelCell*> candidates;
    for (int x = 0; x < level->width; ++x) {
        auto& column = level->matrix.emplace_back();
        const Value cells = record["matrix"][x];
        // Looks for the first cell of the column, from y = 0 on, that is not empty. If that one is
        // invisible the column gets no candidate, even when visible cells follow.
        bool isSearching = true;
        for (int y = 0; y < level->height; ++y) {
            const Value cellRecord = cells[y];
            column.push_back(make<LevelCell>(cellRecord.isPresent() ? cellRecord : anyChip, x, y));
            LevelCell& cell = *column.back();
            hasSpawner = hasSpawner || cell.isObjectGenerator();
            if (!isSearching || cell.isEmpty())
                continue;
            isSearching = false;
            // The plain pointer stays valid while the vectors grow, since they hold Refs and the
            // cells themselves do not move.
            if (!cell.isInvisible())
                candidates.push_back(&cell);
        }
    }
    // One generator anywhere in the record is enough to leave the whole grid as it is written.
    if (!hasSpawner)
        addSpawners(candidates);
}

void LevelReader::addSpawners(const std::vector<LevelCell*>& candidates)
{
    // A cell with a portal qualifies only when that portal is of type IN.
    for (LevelCell* cell : candidates)
        if (!cell->getPortal() || cell->getPortal()->getType() == LevelCellPortal::IN)
            cell->setObjectGenerator(true);
}

void LevelReader::readColors()
{
    const Value ease = record["objectsAvailableEase"];
    const Value main = record["objectsAvailable"];
    // Without a main list the ease list serves for both, as two separate objects.
    level->colors = colorsOf(main.size() > 0 ? main : ease);
    level->colorsEase = colorsOf(ease);
}

void LevelReader::readSpawnQueue()
{
    for (const Value& entry : record["fqueue"].values())
        if (Ref<LevelObject> object = copyWithState(entry))
            level->spawnQueue.push_back(std::move(object));
}

void LevelReader::readMechanics()
{
    const Value moveUp = record["moveUpObject"];
    // Without a positive maxCount the settings stay null, which is how the level shows that it
    // lacks the mechanic.
    if (moveUp["maxCount"].toInt() > 0) {
        // The settings keep a reference to the level. It outlasts read(), because handing on the
        // Ref does not move the level itself.
        level->moveUpSettings = std::make_unique<LevelMoveUpSettings>(*level);
        level->moveUpSettings->updateGenerateCells();
        level->moveUpSettings->updateByAmf(moveUp);
    }
    const Value dropDown = record["dropDown"];
    if (dropDown["maxCount"].toInt() > 0) {
        level->dropDownSettings = std::make_unique<LevelDropDownSettings>(*level);
        level->dropDownSettings->updateByAmf(dropDown);
        level->dropDownSettings->updateDropDownCollectors();
        level->dropDownSettings->updateGenerateCells();
    }
    level->beltData = record["belt"];
}

void LevelReader::readSpawnGroups()
{
    Ref<LevelObject> common(registered(GameObjectType::COMMON));
    const Value spawn = record["spawn"];
    if (spawn.size() == 0) {
        // This is the registry's own group, not a copy. Its id COMMON later tells the writer that
        // there is no spawn list, and additionObjects is not created here.
        level->availableObjects = common;
        return;
    }
    Ref<LevelObjectGroup> available = make<LevelObjectGroup>();
    available->addObject(common);
    level->additionObjects = make<LevelObjectGroup>();
    for (const Value& entry : spawn.values()) {
        Ref<LevelObject> object = copyWithState(entry);
        if (!object)
            continue;
        // Set on the copy, so the registry's weight stays as it is. Both groups then hold this
        // same object, and a later change of weight shows in both.
        object->setProbability(entry["prc"].toReal());
        level->additionObjects->addObject(object);
        available->addObject(object);
    }
    level->availableObjects = available;
}

void LevelReader::readBoosts()
{
    level->startBoosts = boostsOf(record["pregame_boosts"]);
    level->boostAvailable = boostsOf(record["ingame_boosts"]);
    if (record["sugBoost"].isPresent())
        level->suggestedBoost =
            Ref(Game::getStaticData()->getItems()->getByModelId(record["sugBoost"].toText()));
}

void LevelReader::readTutorial()
{
    if (!record["show_tutor"].isPresent())
        return;
    const std::string text = record["show_tutor"].toText();
    // "go_12" names the registered object 12. For "boost_" the whole text, prefix included, is the
    // model id, and "tut_" texts are kept as they are. Other texts leave the tutorial object
    // unset.
    if (text.starts_with("go_")) {
        if (LevelObject* object = registered(text.substr(3)))
            level->tutorObject = Ref(object);
    } else if (text.starts_with("boost_")) {
        if (Item* item = Game::getStaticData()->getItems()->getByModelId(text))
            level->tutorObject = Ref(item);
    } else if (text.starts_with("tut_")) {
        level->tutorObject = text;
    }
}

}
