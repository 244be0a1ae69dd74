/*
 * Turns a Level back into a record, as the counterpart of LevelReader. Level::toAmf() creates a
 * writer for one call, and write() lets each part of the level add its keys to the shared record.
 * Optional parts are left out when the level does not have them, following the same conditions by
 * which the reader creates them. Whatever is changed in the form of an entry here has to be
 * changed in the reader too.
 */
#include "game/gameObjects/GameObjectType.h"
#include "staticData/items/Item.h"
#include "staticData/levels/Level.h"

namespace quenbrook {

// Writes one level record, keys in the order of the format.
class LevelWriter {
public:
    explicit LevelWriter(const Level& level) : level(level) {}

    Value write()
    {
        record.set("id", level.id);
        writeGrid();
        // If the record had no main list, the reader took the ease colours for both, and they are
        // then written under both keys.
        record.set("objectsAvailable", colorsToAmf(*level.colors));
        record.set("objectsAvailableEase", colorsToAmf(*level.colorsEase));
        writeMechanics();
        writeSpawnGroups();
        writeBoosts();
        writeTargets();
        writeTutorial();
        record.set("moves", level.moves);
        record.set("difficulty", level.difficulty);
        return record;
    }

private:
    static Value colorsToAmf(const LevelColors& colors)
    {
        Value list = Value::list();
        // The reader's colorsOf() splits these texts at the colon, colour first and weight second.
        for (const LevelObjectColor& entry : colors.getAll())
            list.add(std::to_string(entry.getColor()) + ":" + Value(entry.getProbability()).toText());
        return list;
    }

    static Value modelIds(const std::vector<Ref<Item>>& items)
    {
        Value list = Value::list();
        for (const Ref<Item>& item : items)
            list.add(item->getModelId());
        return list;
    }

    void writeGrid()
    {
        Value columns = Value::list();
        // The outer list runs over x and the inner one over y, which is how the reader indexes the
        // matrix.
        for (const auto& column : level.matrix) {
            Value cells = Value::list();
            for (const Ref<LevelCell>& cell : column)
                cells.add(cell->toAmf());
            columns.add(cells);
        }
        record.set("matrix", columns);
        // Taken from the fields, not from the lists above. The reader loops up to these sizes and
        // puts a common chip where a cell is absent, so they have to agree with the matrix.
        record.set("width", level.width);
        record.set("height", level.height);
    }

    void writeMechanics()
    {
        if (level.beltData.isSet())
            record.set("belt", level.beltData);
        if (!level.spawnQueue.empty()) {
            Value queue = Value::list();
            for (const Ref<LevelObject>& object : level.spawnQueue) {
                // The type is the object's id and not its registry key, so the state has to go
                // along: a STONE of state 3 is written as type STONE with value 3, and the reader
                // applies 3 to a copy of the registered STONE.
                Value entry = Value::record({{"type", object->getId()}});
                if (object->getState() != 0)
                    entry.set("value", object->getState());
                queue.add(entry);
            }
            record.set("fqueue", queue);
        }
        // The same bound as in the reader: settings whose maxCount was set to 0 are not written,
        // and reading the record back creates none.
        if (const LevelMoveUpSettings* settings = level.moveUpSettings.get();
            settings && settings->getMaxCount() > 0)
            record.set("moveUpObject",
                       Value::record({{"startCount", settings->getStartCount()},
                                      {"maxCount", settings->getMaxCount()},
                                      {"spawnAfterCollect", settings->getMovesSpawnAfterCollect()}}));
        if (const LevelDropDownSettings* settings = level.dropDownSettings.get();
            settings && settings->getMaxCount() > 0)
            record.set("dropDown",
                       Value::record({{"interval", settings->getInterval()},
                                      {"maxCount", settings->getMaxCount()},
                                      {"spawnAfterCollect", settings->getMovesSpawnAfterCollect()}}));
    }

    void writeSpawnGroups()
    {
        // A level read without a spawn list has the common group itself here and no
        // additionObjects, so this return must come before additionObjects is used below.
        if (level.availableObjects->getId() == GameObjectType::COMMON)
            return;
        Value spawn = Value::list();
        // The common chips that the reader puts into availableObjects are not in this group, which
        // holds just the entries of the record.
        for (const Ref<LevelObject>& object : level.additionObjects->getObjects()) {
            // Any chip comes in anyway.
            if (object->getId() == GameObjectType::COMMON)
                continue;
            Value entry = Value::record();
            if (object->getState() != 0)
                entry.set("value", object->getState());
            entry.set("type", object->getId());
            // The weight is written as it stands on the object, so a change made through either of
            // the level's two groups is kept.
            entry.set("prc", object->getProbability());
            spawn.add(entry);
        }
        // The list may be empty if only common chips were in it; the reader treats that like a
        // record without the key.
        record.set("spawn", spawn);
    }

    void writeBoosts()
    {
        record.set("pregame_boosts", modelIds(level.startBoosts));
        record.set("ingame_boosts", modelIds(level.boostAvailable));
        // The one booster key that may be absent; the two lists above are written even when empty.
        if (level.suggestedBoost)
            record.set("sugBoost", level.suggestedBoost->getModelId());
    }

    void writeTargets()
    {
        Value stars = Value::list();
        for (int threshold : level.targets.getStars())
            stars.add(threshold);
        record.set("stars", stars);
        Value targets = Value::list();
        // Counts are written as plain numbers: a target read as "12:-1" with seven such pieces on
        // the grid becomes "12:7".
        for (const Ref<ObjectCount>& target : level.targets.getNeedObjects())
            targets.add(std::to_string(target->getId()) + ":" + std::to_string(target->getCount()));
        record.set("targets", targets);
    }

    void writeTutorial()
    {
        // The kind of object held decides the form. Only a level object needs the prefix added,
        // since the reader looks items up by the whole text and keeps names complete. If none of
        // the three is held, the key is left out.
        if (auto* object = std::get_if<Ref<LevelObject>>(&level.tutorObject))
            record.set("show_tutor", "go_" + std::to_string((*object)->getId()));
        else if (auto* item = std::get_if<Ref<Item>>(&level.tutorObject))
            record.set("show_tutor", (*item)->getModelId());
        else if (auto* name = std::get_if<std::string>(&level.tutorObject))
            record.set("show_tutor", *name);
    }

    // Only referred to, so the level must live until write() is done.
    const Level& level;
    Value record = Value::record();
};

Value Level::toAmf() const
{
    // The writer is a temporary, so a fresh record is built on each call.
    return LevelWriter(*this).write();
}

}
