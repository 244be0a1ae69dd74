#include "userData/areas/UserAreas.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Areas.h"
#include "userData/UserKeys.h"

namespace quenbrook {

UserAreas::UserAreas(UserData& user)
{
    for (const Ref<Area>& area : Game::getStaticData()->getAreas()->getAll())
        all[area->getId()] = make<UserArea>(area, user);
}

void UserAreas::update(const Value& area)
{
    for (const std::string& key : area.keys())
        if (key.find("prtl:") != std::string::npos)
            if (UserArea* userArea = getById(idInKey(key)))
                userArea->update(area);
}

UserArea* UserAreas::getById(int id) const
{
    auto found = all.find(id);
    return found == all.end() ? nullptr : found->second.get();
}

}
