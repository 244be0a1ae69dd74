#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <string>
#include <vector>

namespace quenbrook {

class CommonWindow;
class Item;
class UserMap;

// What goes along with a line of the server's statistics. Every operation gives the record itself.
class ServerLogsParams : public Counted {
public:
    static Ref<ServerLogsParams> ofWindow(const CommonWindow& window);

    ServerLogsParams* addUserLevel();
    ServerLogsParams* addLocalTime();
    ServerLogsParams* addUserOffer(int offerId) { return add("offer", offerId); }
    ServerLogsParams* addItem(int itemId) { return add("it", itemId); }
    ServerLogsParams* addItemCount(const Item& item);
    ServerLogsParams* addItems(const std::vector<std::string>& ids);
    ServerLogsParams* addMonster(int monsterId) { return add("mnstr", monsterId); }
    ServerLogsParams* addAchievement(int achievementId) { return add("achId", achievementId); }
    ServerLogsParams* addAreaToParams(int areaId) { return add("areaId", areaId); }
    ServerLogsParams* addMapToParams(int mapId) { return add("mapid", mapId); }
    ServerLogsParams* addUserMapToParams(const UserMap& userMap);
    ServerLogsParams* addUserLevelToParams(int levelId) { return add("lev", levelId); }
    ServerLogsParams* addValue(const std::string& value) { return add("val", value); }
    // From where the bank was opened.
    ServerLogsParams* addBankRef();
    ServerLogsParams* add(const char* name, const Value& value);

    const Value& getParams() const { return params; }

private:
    Value params = Value::namedList();
};

}
