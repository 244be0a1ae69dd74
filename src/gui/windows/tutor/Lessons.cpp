#include "gui/windows/tutor/Lessons.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/LevelObjects.h"
#include "staticData/mapMods/MapMods.h"

#include <algorithm>

namespace quenbrook {

namespace {

struct ShownMode {
    int mode;
    int object;
};
// A mode is told with the piece that it is about.
constexpr ShownMode objectsOfModes[] = {{2, 20},   {3, 1021},  {4, 1011},  {5, 121},
                                        {6, 1000}, {11, 1007}, {12, 1010}, {14, 40}};

}

Lessons::Lessons()
{
    groups.resize(1);
    for (const char* topic : {"tut_first_1", "tut_bombs"})
        groups.back().push_back(make<Lesson>(topic));
    addObjects({20,   121,  1021, 1007, 1009, 1000, 30,   2001, 1010, 40,  1011, 1006,
                90,   1003, 80,   2006, 1004, 111,  1121, 1014, 1020, 100, 1030, 2011,
                3003, 3005, 3006, 3007, 3008, 3010, 3009, 3020, 3021, 3022});
    for (const char* topic : {"tut_portal", "tut_wall"})
        groups.back().push_back(make<Lesson>(topic));

    groups.emplace_back();
    addObjects({10, 50, 60, 70, 1002});
    groups.emplace_back();
    addBoosts();
    groups.emplace_back();
    addModes({1, 2, 3, 4, 5, 6});
    groups.emplace_back();
    addModes({11, 12, 13, 14});
}

void Lessons::addObjects(std::initializer_list<int> ids)
{
    for (int id : ids)
        groups.back().push_back(make<Lesson>(Ref(Game::getStaticData()->getLevelObjects()->getById(id))));
}

void Lessons::addBoosts()
{
    const Items& items = *Game::getStaticData()->getItems();
    for (Item* boost :
         {items.getBoostOneObjectRemove(), items.getBoostColumn(), items.getBoostRow(),
          items.getBoostColorRemove(), items.getBoostDestroyAllBombs(), items.getBoostFiveObjectsRemove(),
          items.getBoostSwapper(), items.getBoostShuffle(), items.getBoostExtraBombMoves()})
        if (boost)
            groups.back().push_back(make<Lesson>(Ref(boost)));
}

void Lessons::addModes(std::initializer_list<int> ids)
{
    auto shownFor = [this](int id) -> Lesson* {
        if (id == MapMode::FIRST)
            return &getFirst();
        const auto* shown = std::ranges::find(objectsOfModes, id, &ShownMode::mode);
        if (shown == std::end(objectsOfModes))
            return nullptr;
        return find(Ref(Game::getStaticData()->getLevelObjects()->getById(shown->object)));
    };
    for (int id : ids)
        if (MapMode* mode = Game::getStaticData()->getMapModes()->getById(id))
            groups.back().push_back(make<Lesson>(Ref(mode), Ref(shownFor(id))));
}

template <typename Test>
Lesson* Lessons::findIf(Test test) const
{
    for (const Group& group : groups)
        for (const Ref<Lesson>& lesson : group)
            if (test(lesson->getSubject()))
                return lesson.get();
    return nullptr;
}

Lesson* Lessons::find(const Level::TutorObject& object) const
{
    // Pieces of one family share the id.
    if (const auto* piece = std::get_if<Ref<LevelObject>>(&object))
        return findIf([&](const Lesson::Subject& subject) {
            const auto* known = std::get_if<Ref<LevelObject>>(&subject);
            return known && (*known)->getId() == (*piece)->getId();
        });
    if (const auto* boost = std::get_if<Ref<Item>>(&object))
        return findIf([&](const Lesson::Subject& subject) { return subject == Lesson::Subject(*boost); });
    if (const auto* topic = std::get_if<std::string>(&object))
        return findIf([&](const Lesson::Subject& subject) { return subject == Lesson::Subject(*topic); });
    return nullptr;
}

}
