/*
 * Stores the received levels in a map by id and hands them out one by one or as an ordered list.
 * Records become Level objects through Level::ofServer, and a level stored under an id that is
 * already taken replaces the old one. The boost lists don't touch this state, but they need the
 * static data's items to be in place.
 */
#include "staticData/levels/Levels.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

namespace quenbrook {

Levels::Levels()
{
    // Colours 1 to 6 go into one list that is published through Level::ALL_COLORS, so building
    // another Levels replaces it.
    Ref<LevelColors> colors = make<LevelColors>();
    for (int color = 1; color <= 6; ++color)
        colors->add({color, 1});
    *Level::ALL_COLORS = colors;
}

void Levels::update(const Value& record)
{
    if (record.isPresent())
        setLevel(Level::ofServer(record));
}

void Levels::parseAmf(const Value& records)
{
    for (const auto& [key, record] : records.entries())
        all[Value(key).toInt()] = Level::ofServer(record);
}

void Levels::setLevel(Ref<Level> level)
{
    // The id is read before the move, because the moved reference can't be used to ask for it
    // afterwards.
    const int id = level->getId();
    all[id] = std::move(level);
}

void Levels::removeLevel(int id)
{
    all.erase(id);
}

Level* Levels::getById(int id) const
{
    // Looking up with find keeps an unknown id from adding an empty entry, as operator[] would.
    auto found = all.find(id);
    return found == all.end() ? nullptr : found->second.get();
}

std::vector<Ref<Level>> Levels::getAllSorted() const
{
    std::vector<Ref<Level>> result;
    // The map iterates by ascending key, so the list needs no sorting.
    for (const auto& [id, level] : all)
        result.push_back(level);
    return result;
}

std::vector<Ref<Item>> Levels::getStartBoosts()
{
    const Items* items = Game::getStaticData()->getItems();
    return {Ref(items->getBoostFiveMoves()), Ref(items->getBoostStartColorRemove()),
            Ref(items->getBoostStartBomb9())};
}

std::vector<Ref<Item>> Levels::getBoostsForAd()
{
    const Items* items = Game::getStaticData()->getItems();
    return {Ref(items->getBoostStartColorRemove()), Ref(items->getBoostStartBomb9())};
}

}
