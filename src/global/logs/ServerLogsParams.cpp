#include "global/logs/ServerLogsParams.h"

#include "core/Game.h"
#include "game/area/AreaContainer.h"
#include "global/logs/ServerLogs.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "platform/base/Text.h"
#include "platform/runtime/Clock.h"
#include "staticData/items/Item.h"
#include "staticData/maps/Map.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/maps/UserMap.h"

namespace quenbrook {

Ref<ServerLogsParams> ServerLogsParams::ofWindow(const CommonWindow& window)
{
    auto made = make<ServerLogsParams>();
    made->add("win", window.getClassName());
    return made;
}

ServerLogsParams* ServerLogsParams::add(const char* name, const Value& value)
{
    params.set(name, value);
    return this;
}

ServerLogsParams* ServerLogsParams::addUserLevel()
{
    const UserData* user = Game::getUser();
    return user ? add("l", user->getLevel()) : this;
}

ServerLogsParams* ServerLogsParams::addLocalTime()
{
    return add("lt", Clock::current().zoneOffset());
}

ServerLogsParams* ServerLogsParams::addItemCount(const Item& item)
{
    std::string name = "itcnt_" + std::to_string(item.getId());
    return add(name.c_str(), Game::getUser()->getItems()->getCount(&item));
}

ServerLogsParams* ServerLogsParams::addItems(const std::vector<std::string>& ids)
{
    return add("its", join(ids, ":"));
}

ServerLogsParams* ServerLogsParams::addUserMapToParams(const UserMap& userMap)
{
    add("mapid", userMap.getMapId());
    int mode = userMap.getModeId();
    return mode > 0 ? add("mapmode", mode) : this;
}

ServerLogsParams* ServerLogsParams::addBankRef()
{
    if (!Game::getBankController())
        return this;
    if (const ServerLogsParams* last = ServerLogs::LAST_WINDOW_LOG->get())
        add("bk_ref", last->params["win"]);
    const MainContainer& screens = *Game::getMainContainer();
    if (std::string level = Game::getLevel(); !level.empty()) {
        add("bk_lvl", level);
        if (const UserMap* map = screens.getGameContainer()->getUserMap())
            add("bk_loc", map->getMap()->getAreaId());
    } else if (const AreaContainer* area = screens.getAreaContainer()) {
        add("bk_loc", area->getAreaId());
    }
    return this;
}

}
