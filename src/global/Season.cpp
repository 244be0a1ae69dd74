#include "global/Season.h"

#include "global/logs/Log.h"
#include "platform/base/Run.h"

namespace quenbrook {

namespace {

constexpr int dropDownPiece = 1003;

PerRun<int> season;

std::string withPostfix(const char* prefix, int type)
{
    return prefix + std::to_string(type) + (Season::needReplaceObject(type) ? Season::getPostfix() : "");
}

}

void Season::init(const std::map<std::string, std::string>& params)
{
    auto given = params.find("season");
    if (given == params.end())
        return;
    setSeason(Value(given->second).toInt());
    log("[Season] current season " + getSeasonString());
}

void Season::setSeason(int type)
{
    *season = type;
}

int Season::getCurrentSeason()
{
    return *season;
}

bool Season::isNewYear()
{
    return *season == NEW_YEAR;
}

std::string Season::getSeasonString()
{
    return isNewYear() ? "new_year" : "normal";
}

std::string Season::getPostfix()
{
    return isNewYear() ? "_ny" : "";
}

bool Season::needReplaceObject(int type)
{
    return isNewYear() && type == dropDownPiece;
}

std::string Season::getChipAnimName(int type)
{
    return withPostfix("gameobject_", type);
}

std::string Season::getTutorAnimName(int id)
{
    return withPostfix("tut_gameobject_", id);
}

std::string Season::getChestAnim(int type)
{
    return (isNewYear() ? "chest_ny_" : "chest_") + std::to_string(type) + "_1";
}

}
