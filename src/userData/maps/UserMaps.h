#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class UserMap;
class Value;

class UserMaps : public Disposable {
public:
    void kickPhenomen(UserMap& userMap, Callback<> onComplete);
    void unlockMap(UserMap& userMap, int idcnt, Callback<> onComplete);
    void update(const Value& maps, const Value& modes);
    UserMap* getById(int mapId) const;
};

}
