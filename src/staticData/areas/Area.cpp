/*
 * Derives the names and files of an area's art from its id, and keeps its links to maps and
 * neighbouring areas. The links are weak, so an area keeps neither its maps nor its neighbours
 * alive.
 */
#include "staticData/areas/Area.h"

#include "customDisplayObjects/Clip.h"
#include "localization/Localization.h"
#include "staticData/maps/Map.h"
#include "swfParser/Builders.h"

namespace quenbrook {

Area::Area(const Value& record) : id(record["id"].toInt()), monstersMaxCount(record["mnstrpnt"].toInt()) {}

Area::~Area() = default;

std::string Area::getName() const
{
    return $("loc_grp_" + std::to_string(id));
}

Ref<Clip> Area::getAreaClip() const
{
    return $clip("area_" + std::to_string(id));
}

std::string Area::getResourceName() const
{
    return "area_" + std::to_string(id);
}

std::string Area::getBackResouceName() const
{
    return getResourceName() + "_back";
}

std::string Area::getResourceAnimName() const
{
    return getResourceName() + "_anim";
}

std::vector<std::string> Area::getAnimNames() const
{
    return {getResourceAnimName()};
}

// For id 3 the layout begins with "areas/area_3/area_3" and the background with
// "areas/area_3_back/area_3_back". The background is a jpg, the layout a png.
std::vector<ResourceEntry> Area::getResourcesToLoad() const
{
    const std::string layout = "areas/" + getResourceName() + "/" + getResourceName();
    const std::string back = "areas/" + getBackResouceName() + "/" + getBackResouceName();
    std::vector<ResourceEntry> entries = {
        {layout + "_0.png"}, {layout + "_0.xml"}, {layout + "_symbols"},
        {back + "_0.jpg"},   {back + "_0.xml"},   {back + "_symbols"},
    };
    for (ResourceEntry& entry :
         ResourcesList::skeletalSet("areas/" + getResourceAnimName(), getResourceAnimName()))
        entries.push_back(std::move(entry));
    // Versions come last so that the skeletal files get them too.
    return ResourcesList::applyVersions(std::move(entries));
}

void Area::addMap(Map& map)
{
    maps.push_back(&map);
}

// Sets both directions at once, so one call for each pair of neighbours is enough.
void Area::setNextArea(Area& area)
{
    next = &area;
    area.previous = this;
}

}
