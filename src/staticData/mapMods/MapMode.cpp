/*
 * Derives a mode's name and pictures from its id, so a new mode needs a text and symbols that
 * follow the same naming. The link to a phenomenon is set later, when that phenomenon is built.
 */
#include "staticData/mapMods/MapMode.h"

#include "customDisplayObjects/Clip.h"
#include "localization/Localization.h"
#include "staticData/phenomenons/Phenomen.h"
#include "swfParser/Builders.h"

namespace quenbrook {

const PerRun<Ref<MapMode>> MapMode::ALL_PHENOMS([] { return make<MapMode>(20, Value()); });

MapMode::MapMode(int id, const Value& record) : id(id), level(record["level"].toInt()) {}

MapMode::~MapMode() = default;

std::string MapMode::getName() const
{
    return $("lmode_" + std::to_string(id));
}

Ref<Clip> MapMode::clip(const char* prefix, double scale) const
{
    // Prefix and id form the symbol name: card_ with mode 13 gives card_13.
    Ref<Clip> made = $clip(prefix + std::to_string(id));
    made->setScale(scale);
    return made;
}

Ref<Clip> MapMode::getCard(double scale) const
{
    return clip("card_", scale);
}

Ref<Clip> MapMode::getQuestIcon(double scale) const
{
    return clip("quest_mode_", scale);
}

Ref<Clip> MapMode::getIcon(double scale) const
{
    return clip("map_mode_", scale);
}

void MapMode::setPhenomen(Phenomen& value)
{
    // The link is weak because the phenomenon holds its mode strongly; two strong references would
    // keep both alive forever.
    phenomenon = &value;
}

}
